/*
 * Takes goods from record to form and back to the body of a save, to show that nothing is lost or
 * made up on the way.
 */
import { expect, test } from 'vitest'
import type { MaterialGoodsRecord } from '#contract/records/goods'
import { blank, toBody, toPublication } from './publication'

const record = {
  id: '7',
  goodsName: '云朵沙发',
  categoryPath: '1,11,111',
  categoryName: ['单品', '家具', '沙发'],
  publicLibrary: 1,
  originalLibrary: 1,
  brandId: '3',
  brandName: '木语',
  brandTagList: [{ id: 312, name: '秋季新品' }],
  tagList: [{ id: 101, name: '奶油风' }],
  customTag: '软包,布艺',
  goodsGalleryList: ['a.png', 'b.jpg', 'c.jpg'],
  goodsVideo: 'film.mp4',
  versionUrl: 'x/%E8%AF%81%E6%98%8E.pdf',
  saleId: '21,22',
  price: 0,
  isSyncUpdate: 1,
  skuList: [],
  sellingPoint: '轻',
} as unknown as MaterialGoodsRecord

test('goods are sent back as they came, also when nothing could be looked up for them', () => {
  // The empty object stands for lookups that brought nothing. Class 312 then becomes the way
  // [312], and toBody finds its name in the record's own brandTagList.
  const publication = { ...blank, ...toPublication(record, {}) }
  expect(publication).toMatchObject({
    goodsImgCover: [{ url: 'a.png', type: 'image/png' }, { url: 'b.jpg' }],
    goodsImgList: [{ url: 'c.jpg' }],
    versionUrlList: [{ name: '证明.pdf' }],
    priceRadio: 3,
  })
  // The record has no salesModel, so RETAIL comes from blank, while its own sellingPoint replaces
  // the default '1'.
  expect(toBody(publication, record.brandTagList, true)).toMatchObject({
    goodsName: '云朵沙发',
    categoryPath: '1,11,111',
    categoryName: ['单品', '家具', '沙发'],
    publicLibrary: 1,
    brandLibrary: 0,
    brandId: '3',
    brandName: '木语',
    brandGoodsTag: [{ tagId: 312, tagName: '秋季新品', type: 2 }],
    goodsTagList: [{ tagId: 101 }],
    customTag: '软包,布艺',
    goodsGalleryList: ['a.png', 'b.jpg', 'c.jpg'],
    goodsVideo: 'film.mp4',
    versionUrl: 'x/%E8%AF%81%E6%98%8E.pdf',
    saleId: '21,22',
    price: 0,
    isSyncUpdate: 1,
    sellingPoint: '轻',
    salesModel: 'RETAIL',
    draft: true,
  })
})

test('goods without anything chosen hold no empty entries', () => {
  const empty = {
    ...blank,
    ...toPublication({ goodsName: '', categoryPath: '', saleId: '' } as MaterialGoodsRecord, {}),
  }
  expect(toBody(empty, [], false)).toMatchObject({ categoryPath: '', saleId: '', versionUrl: '', goodsVideo: '' })
  // The body alone can't prove this: a list holding one empty text would be joined to '' just like
  // an empty list. So the form's lists are compared themselves.
  expect([empty.categoryPath, empty.linked, empty.customTag]).toEqual([[], [], []])
})
