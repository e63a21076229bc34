import { toast } from '@/core/prompts'
import { houseList } from '@/services/buildCompanyApi'
import { useAccount } from '@/session/account'

/** Refuses a name that another estate of the business circle has. An estate may keep its own. */
export function freeName(own?: string) {
  const { role } = useAccount()
  return async (_: unknown, name: string) => {
    if (!name || name === own?.trim()) return
    const question = { approveStatus: '', districtId: role?.districtId, limit: 20, page: 1, keywords: name }
    const answer = await houseList(question).catch(() => undefined)
    // The services look at it again when the estate is saved.
    if (answer?.code !== 200) toast('warning', '楼盘数据查询异常')
    else if (answer.data?.list.some((estate) => estate.name === name)) throw new Error('楼盘名称已存在')
  }
}
