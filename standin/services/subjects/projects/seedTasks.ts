import { drawn } from '../../http/addresses'
import type { World } from '../../world'
import type { ProjectRecord } from './records'

const topics: [name: string, state: number, lines: string[]][] = [
  ['确认平面布局', 0, ['<p>主卧门往北移 <b>30 厘米</b>，衣帽间就放得下。</p>', 'rooms/12']],
  ['客厅沙发三选一', 0, ['rooms/21', '<p>业主更喜欢浅色的那款，周五前定下来。</p>']],
  ['补拍阳台照片', 0, ['<p>下午光线好的时候拍，连同空调外机位一起。</p>']],
  [
    '提交水电图',
    1,
    ['<p>厨房多留两个插座：<ul><li>净水器</li><li>洗碗机</li></ul></p>', 'rooms/7', '<p>已经改好，请复核。</p>'],
  ],
  ['样板间灯光调整', 1, ['<p>色温统一到 3000K。</p>']],
  ['量房', 2, ['<p>全屋尺寸已经录入。</p>', 'rooms/3']],
]

/** What designer and client still have to do, in words and pictures. */
export function seedTasks({ tasks }: World, { id: projectId, createTime }: ProjectRecord, people: string[]) {
  for (const [Name, State, lines] of topics) {
    const Detail = lines.map((line, index) => {
      const isText = line.startsWith('<')
      const UserName = people[index % people.length] ?? ''
      return { UserName, Time: createTime, Type: isText ? 'Text' : 'Img', Value: isText ? line : drawn(line) }
    })
    tasks.add({ projectId, Name, State, Detail })
  }
}
