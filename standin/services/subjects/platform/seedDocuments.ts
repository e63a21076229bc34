/*
 * Builds small Word, Excel and PDF files in memory, without a library for any of the formats. The
 * two office formats are zip archives of XML parts, put together by shared helpers; the PDF is
 * written out as text with its table of offsets. The finished buffers are kept by file name for
 * the seeding of files to write out.
 */
import { zip } from '../../files/zip'

const xml = (text: string) => `<?xml version="1.0" encoding="UTF-8" standalone="yes"?>${text}`
const archive = (files: Record<string, string>) =>
  zip(Object.entries(files).map(([name, text]) => ({ name, bytes: Buffer.from(xml(text)), mode: 0o644 })))

const types = 'http://schemas.openxmlformats.org/package/2006/content-types'
const relations = 'http://schemas.openxmlformats.org/package/2006/relationships'
const office = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships'
const format = 'application/vnd.openxmlformats-officedocument'

/**
 * The id is fixed, as each of these parts holds a single relation; the workbook's sheet refers to
 * it as rId1.
 */
const relation = (kind: string, target: string) =>
  `<Relationships xmlns="${relations}"><Relationship Id="rId1" Type="${office}/${kind}" Target="${target}"/></Relationships>`
const contents = (parts: Record<string, string>) =>
  `<Types xmlns="${types}"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Default Extension="xml" ContentType="application/xml"/>${Object.entries(
    parts,
  )
    .map(([part, type]) => `<Override PartName="${part}" ContentType="${format}.${type}+xml"/>`)
    .join('')}</Types>`

/**
 * Lines go into the XML as they are, so they must not contain `<` or `&`.
 */
function textDocument(lines: string[]) {
  const paragraphs = lines.map((line) => `<w:p><w:r><w:t>${line}</w:t></w:r></w:p>`).join('')
  // Sizes are in twentieths of a point: 11906 by 16838 is A4.
  const a4 =
    '<w:sectPr><w:pgSz w:w="11906" w:h="16838"/><w:pgMar w:top="1440" w:right="1800" w:bottom="1440" w:left="1800"/></w:sectPr>'
  return archive({
    '[Content_Types].xml': contents({ '/word/document.xml': 'wordprocessingml.document.main' }),
    '_rels/.rels': relation('officeDocument', 'word/document.xml'),
    'word/document.xml': `<w:document xmlns:w="http://schemas.openxmlformats.org/wordprocessingml/2006/main"><w:body>${paragraphs}${a4}</w:body></w:document>`,
  })
}

function workbook(rows: (string | number)[][]) {
  // Inline strings spare the workbook a part for shared strings; numbers stay numbers, so they can
  // be calculated with.
  const cell = (value: string | number) =>
    typeof value === 'number' ? `<c><v>${value}</v></c>` : `<c t="inlineStr"><is><t>${value}</t></is></c>`
  const space = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main'
  return archive({
    '[Content_Types].xml': contents({
      '/xl/workbook.xml': 'spreadsheetml.sheet.main',
      '/xl/worksheets/sheet1.xml': 'spreadsheetml.worksheet',
    }),
    '_rels/.rels': relation('officeDocument', 'xl/workbook.xml'),
    'xl/workbook.xml': `<workbook xmlns="${space}" xmlns:r="${office}"><sheets><sheet name="价目表" sheetId="1" r:id="rId1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': relation('worksheet', 'worksheets/sheet1.xml'),
    'xl/worksheets/sheet1.xml': `<worksheet xmlns="${space}"><sheetData>${rows
      .map((row) => `<row>${row.map(cell).join('')}</row>`)
      .join('')}</sheetData></worksheet>`,
  })
}

/** A drawing with a line of text: its fonts hold no Chinese. */
export function page(title: string) {
  // The title stands between parentheses as a PDF string, so a backslash or an unpaired
  // parenthesis in it would break the drawing.
  const drawing = `0.02 0.79 0.65 rg 72 640 200 90 re f 0.5 0.6 0.7 rg 300 640 200 90 re f 0 g BT /F1 24 Tf 72 580 Td (${title}) Tj ET 72 540 m 500 540 l S`
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${drawing.length}>>stream\n${drawing}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ]
  let text = '%PDF-1.4\n'
  // Each object's offset is taken just before it is appended, so the order matters: the first lies
  // at 9, after the header, the second at 52. Lengths count characters, which equal bytes only
  // while the text is ASCII. Each entry must be exactly 20 bytes, hence the space before the line
  // break.
  const places = objects.map((object, index) => {
    const place = text.length
    text += `${index + 1} 0 obj${object}endobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  // Counts one more than the objects, for the free entry 0. The table directly follows `text`, so
  // the length of `text` is the `startxref` offset.
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`
  return Buffer.from(
    `${text}${table}trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${text.length}\n%%EOF`,
  )
}

/** Documents as brands attach them, small but real: whoever opens one sees a page. */
export const documentFiles: Record<string, Buffer> = {
  '产品目录.docx': textDocument([
    '产品目录',
    '本目录收录全部在售系列，尺寸单位为毫米。',
    '沙发、茶几、餐桌、床具、柜架、灯具。',
  ]),
  '价目表.xlsx': workbook([
    ['型号', '名称', '零售价'],
    ['MY 3120', '三人位沙发', 4299],
    ['MY 1240', '岩板茶几', 1599],
    ['GY 0860', '黄铜吊灯', 1299],
  ]),
  '安装说明.pdf': page('Installation in four steps'),
  '产品清单填写要求.docx': textDocument([
    '产品清单填写要求',
    '第一行为表头：产品名称、品牌、规格、供货价、建议零售价、供货周期、长、宽、高。',
    '一行一款产品，尺寸以厘米为单位，价格以元为单位，不要合并单元格。',
  ]),
}
