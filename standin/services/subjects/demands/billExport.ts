/*
 * Turns a project's needs into a workbook and hands it out through a task that is asked for
 * afterwards. The first route checks that the caller may see the project, keeps the finished file
 * and stores its address with the time from which the task counts as done. The second finds the
 * task by its id, lets only the user who started it read it, and holds the result back until that
 * time.
 */
import { materialSize } from '#contract/materials'
import { keepWorkbook } from '../../files/workbook'
import { allowed } from '../../http/allowed'
import { get, post } from '../../http/routes'
import type { World } from '../../world'
import { projectSeenBy } from '../projects/overseenProjects'
import { billFilter, needsMatching } from './bill'

/** Bills of materials as workbooks. They are written at once, and take their time all the same. */
export default function billExport(world: World) {
  const { exportTasks, dictionary, files } = world
  const categoryOf = (category?: string) => dictionary.find(({ value }) => value === category)?.label ?? ''

  return [
    post('/codesign/materials/exportMaterials', billFilter, async ({ me, body }) => {
      const project = projectSeenBy(world, me, body.projectId)
      // Cells stand in the order of the head below, so a column is added or moved in both. A price
      // of 0 is left blank, while a purchase quantity of 0 is written as 0.
      const rows = needsMatching(world, body, me).map((need) => [
        need.space ?? '',
        categoryOf(need.productCategory),
        need.productName ?? '',
        need.attr ?? '',
        materialSize(need),
        need.brand ?? '',
        need.materials ?? '',
        need.price || '',
        need.purchaseQuantity ?? '',
        need.unit ?? '',
        need.productDemand ?? '',
        need.remark ?? '',
      ])
      const head = '空间 品类 物料名称 参考规格 物料尺寸 意向品牌 面料/材质 意向价格 采购数量 单位 需求说明 备注'.split(
        ' ',
      )
      const useTime = 3
      // `useTime` is in seconds and `doneAt` in milliseconds: a task added at 10 000 is done from
      // 13 000 on.
      const task = exportTasks.add({
        userId: me.id,
        doneAt: Date.now() + useTime * 1000,
        result: await keepWorkbook(files, `${project.name}物料清单`, [head, ...rows]),
      })
      return { taskId: String(task.id), useTime }
    }),
    get('/codesign/report/task/queryByTaskId/:id', (call) => {
      const task = allowed(exportTasks.get(call.id()), { what: '导出任务', by: ({ userId }) => userId === call.me.id })
      return Date.now() < task.doneAt ? { taskStatus: 1 } : { taskStatus: 2, result: task.result }
    }),
  ]
}
