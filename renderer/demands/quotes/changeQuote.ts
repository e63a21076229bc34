import type { QuotedProduct } from '#contract/records/quote'
import { inTurn } from '@/core/forms/inTurn'
import type { ApiResponse } from '@/core/response'

/** Changes a quote as others have left it by then, after whatever is being saved of it. */
export const changeQuote = <T>(
  id: number,
  read: () => Promise<QuotedProduct>,
  change: (latest: QuotedProduct) => Promise<ApiResponse<T> | undefined>,
) => inTurn(`quote ${id}`, async () => change(await read()))
