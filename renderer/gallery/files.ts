/*
 * Builds a Word document, a workbook, a PDF and a text that is no document, all in memory, and
 * hands each out as an object URL. The Word file is a zip of XML strings, the workbook comes from
 * a library, and the PDF is put together as text. Each call makes a new blob through `address`,
 * and its memory stays taken until the URL is revoked or the page goes.
 */
import { CFB } from '@e965/xlsx'
import { writeXlsx } from 'hucre'

/** Small files as users attach them, made when they are wanted. Each gives its address. */
const address = (parts: BlobPart[]) => URL.createObjectURL(new Blob(parts))

/**
 * `mode` takes a whole attribute, such as TargetMode="External" for a target outside the package;
 * parts inside it need none.
 */
const relation = (id: string, type: string, target: string, mode = '') =>
  `<Relationship Id="${id}" Type="http://schemas.openxmlformats.org/officeDocument/2006/relationships/${type}" Target="${target}" ${mode}/>`
const relations = (...list: string[]) =>
  `<Relationships xmlns="http://schemas.openxmlformats.org/package/2006/relationships">${list.join('')}</Relationships>`
const paragraph = (text: string) => `<w:p><w:r><w:t>${text}</w:t></w:r></w:p>`

/** A long Word document with a note, that also carries a page with a script and a link that runs one. */
export function wordFile() {
  // Keys are the paths of the parts within the zip, and targets in the document's relations are
  // relative to the word folder. The ids must agree across parts: r1 and r2 in the document name
  // entries of its relations, and footnote 2 is looked up in the footnotes part by that number.
  const parts = {
    '[Content_Types].xml': `<Types xmlns="http://schemas.openxmlformats.org/package/2006/content-types">
      <Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>
      <Default Extension="htm" ContentType="text/html"/>
      <Override PartName="/word/document.xml" ContentType="application/vnd.openxmlformats-officedocument.wordprocessingml.document.main+xml"/></Types>`,
    '_rels/.rels': relations(relation('r1', 'officeDocument', 'word/document.xml')),
    'word/_rels/document.xml.rels': relations(
      relation('r1', 'aFChunk', 'page.htm'),
      relation('r2', 'hyperlink', 'javascript:document.title=1', 'TargetMode="External"'),
      relation('r3', 'footnotes', 'footnotes.xml'),
    ),
    'word/footnotes.xml': `<w:footnotes xmlns:w="http://schemas.openxmlformats.org/wordprocessingml/2006/main">
      <w:footnote w:id="2">${paragraph('以现场实测尺寸为准。')}</w:footnote></w:footnotes>`,
    'word/page.htm': '<script>parent.document.title = "run"</script>',
    'word/document.xml': `<w:document xmlns:w="http://schemas.openxmlformats.org/wordprocessingml/2006/main"
      xmlns:r="http://schemas.openxmlformats.org/officeDocument/2006/relationships"><w:body>
      ${paragraph('装修施工说明')}${paragraph('一、客厅地面铺设 750×1500 瓷砖，留缝 2 毫米。')}
      <w:altChunk r:id="r1"/>
      <w:p><w:hyperlink r:id="r2"><w:r><w:t>查看图纸</w:t></w:r></w:hyperlink><w:r><w:footnoteReference w:id="2"/></w:r></w:p>
      ${Array.from({ length: 2000 }, (_, day) => paragraph(`第 ${day + 1} 天的施工记录`)).join('')}
      <w:sectPr><w:pgSz w:w="11906" w:h="16838"/><w:pgMar w:top="1440" w:right="1440" w:bottom="1440" w:left="1440"/></w:sectPr></w:body></w:document>`,
  }
  const zip = CFB.utils.cfb_new()
  // Parts are encoded as UTF-8 bytes, since the texts hold Chinese characters.
  for (const [name, text] of Object.entries(parts)) CFB.utils.cfb_add(zip, `/${name}`, new TextEncoder().encode(text))
  // The file type has to be given: by default CFB writes its compound binary format instead of a
  // zip.
  return address([new Uint8Array(CFB.write(zip, { fileType: 'zip', type: 'array' }) as ArrayBuffer)])
}

export async function sheetFile() {
  // Fetching a data address turns the base64 text into bytes without a request to a server.
  const picture = await fetch(
    'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  )
  const data = new Uint8Array(await picture.arrayBuffer())
  const bold = { font: { bold: true } }
  // Rows and columns count from 0, also in the keys of `cells`: '3,2' is the price in the fourth
  // row, and 3650.5 shows as 3,650.50. The merge spreads the title over all three columns. In the
  // second sheet, `Date.UTC` carries days beyond the month over, so row 32 holds the first of
  // February, and no time zone shifts the dates.
  const bytes = await writeXlsx({
    sheets: [
      {
        name: '报价清单',
        columns: [{ width: 24 }, { width: 12 }, { width: 14 }],
        rows: [['客厅物料报价'], ['名称', '数量', '单价'], ['意式三人沙发', 1, 12800], ['大理石茶几', 2, 3650.5]],
        merges: [{ startRow: 0, startCol: 0, endRow: 0, endCol: 2 }],
        cells: new Map([
          ['0,0', { style: { ...bold, alignment: { horizontal: 'center' } } }],
          ['2,2', { style: { numFmt: '#,##0.00' } }],
          ['3,2', { style: { numFmt: '#,##0.00' } }],
        ]),
        // The second one lies beside the filled cells.
        images: [0, 4].map((col) => ({ data, type: 'png', anchor: { from: { row: 2, col } }, width: 40, height: 40 })),
      },
      {
        name: '进场记录',
        columns: [{ width: 6 }, { width: 6 }],
        rows: Array.from({ length: 5000 }, (_, day) => [day + 1, new Date(Date.UTC(2026, 0, day + 1))]),
      },
    ],
  })
  return address([new Uint8Array(bytes)])
}

export function pdfFile() {
  const content = 'BT /F1 24 Tf 60 700 Td (Floor plan A1) Tj ET'
  // An object's number is its place in this list plus one, and references such as 3 0 R rely on
  // it. Inserting an object means renumbering the references, and also the trailer's Size, which
  // is the five objects plus the reserved object 0.
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${content.length}>>stream\n${content}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ]
  const body = objects.map((object, index) => `${index + 1} 0 obj${object}endobj\n`).join('')
  return address([`%PDF-1.4\n${body}trailer<</Root 1 0 R/Size 6>>\n%%EOF`])
}

/**
 * Plain text without the signature of a zip or a PDF, so a reader of documents has nothing to
 * recognise.
 */
export const brokenFile = () => address(['这不是一个文档'])
