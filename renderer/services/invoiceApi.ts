// Front API: invoices and vouchers with their files. Admin service: workbooks of them.
import type { AxiosProgressEvent } from 'axios'
import type { InvoiceApplication, InvoiceOrder } from '#contract/records/invoice'
import type { Rows } from '#contract/records/rows'
import type { Id } from '@/core/operation'
import { admin, front } from './platform'

export const invoicePageList = front.get<Rows<InvoiceApplication>>('/api/front/invoice/pageList')
export const getInvoiceDetail = front.get<InvoiceApplication, [id: Id]>('/api/front/invoice/getInvoiceDetail/{id}')
/** The orders that an invoice covers. */
export const getOrderPageList = front.get<Rows<InvoiceOrder>>('/api/front/invoice/getOrderPageList')
/** Decides on an invoice, or names its files. */
export const updateInvoice = front.post('/api/front/invoice/updateInvoice', { isNoError: true })
/** Names the invoice of a withdrawal, or the voucher that completes it. */
export const withdrawalUpdate = front.post('/api/front/user/withdrawal/update', { isNoError: true })

type UploadArgs = [id: Id, form: FormData, onProgress?: (event: AxiosProgressEvent) => void]
type UploadedFiles = { fileName: string; url: string }[]

/** The form's one part is `multipart`. */
const upload = {
  takes: (...[id, form, onUploadProgress]: UploadArgs) => ({ values: { id }, body: form, onUploadProgress }),
}
export const uploadInvoice = front.post<UploadedFiles, UploadArgs>(
  '/api/front/invoice/uploadInvoice?id={id}&model=maintain&pid=1543',
  upload,
)
export const withdrawalUploadInvoice = front.post<UploadedFiles, UploadArgs>(
  '/api/front/user/withdrawal/uploadInvoice?id={id}&model=maintain&pid=1543',
  upload,
)
export const uploadSettleVoucher = front.post<UploadedFiles, UploadArgs>(
  '/api/front/user/withdrawal/uploadSettleVoucher?id={id}&model=maintain&pid=1543',
  upload,
)

/** Write workbooks and answer with their path below the admin service. */
export const exportInvoice = admin.get<{ fileName: string }, [query: { ids: string; status: Id }]>(
  '/api/admin/export/excel/exportInvoice',
)
export const exportInvoiceOrder = admin.get<{ fileName: string }, [id: Id]>(
  '/api/admin/export/excel/exportInvoiceOrder?id={id}',
)
