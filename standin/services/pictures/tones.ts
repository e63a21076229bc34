/** Colours in which goods are drawn, with the word that finds them. */
export interface Tone {
  name: string
  hex: string
  colour: (typeof colours)[number]
}

/**
 * The order matters: tones refer to these words by position, so a new word belongs at the end.
 */
export const colours = ['白色', '米色', '灰色', '黑色', '棕色', '木色', '绿色', '蓝色', '橙红', '黄色'] as const

const read = (text: string): Tone[] =>
  text.split(' ').map((tone) => {
    // `米白:ece5d8:1` becomes the name 米白, the hex `#ece5d8` and the colour at position 1, 米色. A
    // position that doesn't exist falls back to the first word.
    const [name = '', hex = '', colour] = tone.split(':')
    return { name, hex: `#${hex}`, colour: colours[Number(colour)] ?? colours[0] }
  })

const cloth = read(
  '米白:ece5d8:1 燕麦:d9cbb4:1 奶咖:bfa58a:4 焦糖:a9683c:4 暖灰:b5afa6:2 石墨:55585c:2 雾蓝:8ea6b8:7 藏青:34485f:7 墨绿:3f5f52:6 豆绿:9bb08d:6 赤陶:b9694a:8 藕粉:d8b4aa:8 姜黄:cf9c3f:9 炭黑:33322f:3',
)
const wood = read(
  '原木色:d6b083:5 白橡色:e2cda9:5 胡桃色:7a5238:4 黑胡桃色:4b3529:4 樱桃色:a5603c:4 烟熏色:8b7460:2 奶白色:efe9dd:0 炭黑色:3a3836:3',
)
const stone = read(
  '鱼肚白:eeece6:0 米黄:e4d6bb:1 浅灰:cfcdc8:2 暖灰:b0a99f:2 深灰:6d6c6a:2 劳伦黑:37353a:3 莫兰迪绿:9fae9c:6 砂岩:cda981:5',
)

const enamel = read('云白:f4f3ef:0 雅黑:3a393a:3 银灰:c9cbcb:2')

/** Drawings that are not made of cloth. */
const made = new Map<string, Tone[]>()
/**
 * Every drawing in a list shares the same array, which `isWooden` relies on: it compares arrays by
 * identity, not by content.
 */
const of = (tones: Tone[], drawings: string) => drawings.split(' ').forEach((drawing) => made.set(drawing, tones))
of(
  wood,
  'coffeeTable sideTable diningSet desk dresser sideCabinet cabinet wardrobe shelf sideboard shoeCabinet drawers',
)
of(wood, 'rack stool clock door slidingDoor planks herringbone kitchen')
of(stone, 'marble concrete pattern mosaic terrazzo paint plaster wallpaper metal glass washstand sculpture')
of(enamel, 'bathtub toilet sink television fridge washer airConditioner oven')

// An empty list is not the same as no entry: these drawings have no tones, while a drawing without
// an entry gets those of cloth.
of([], 'plant tree bouquet room skyline landscape garden')

export const isWooden = (drawing: string) => made.get(drawing) === wood

export const tonesOf = (drawing: string) => made.get(drawing) ?? cloth
