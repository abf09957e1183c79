// What is seen before the city: the first picture, its signs, the story that opens the game.
import type { Shelf } from '../drawing.ts';
import { put, whole } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { lettering, words } from '../interface/lettering.ts';
import { flat, plate } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield, login, logo } from '../places/places.ts';

/** Two pages of the story, a picture a line. */
const story = [
  [
    '云上有一座城，叫栖鸦城。',
    '塔尖站着一只铜鸦，从不落地。',
    '哪里天要黑了，它就转向哪里。',
    '三百年前的一个傍晚，它停住了。',
    '从那天起，城外的灯一盏一盏地灭。',
    '不是风吹的。每盏灯下都留着一张收据。',
    '上面写着：借灯一盏。落款：沉夜。',
    '可是它借走的，从来没有还过。',
  ],
  [
    '灯灭了的地方，名字也会被忘掉。',
    '我昨天就忘了……忘了什么来着？',
    '哭什么！去把灯要回来！',
    '数到三，就出发。一，二。',
    '路费我出。记账上。',
    '点灯司缺一位掌灯人，已经缺了很久。',
    '找到啦！就是正在看这行字的你！',
    '铜鸦动了一下。它转向了你。',
  ],
];

const lines = story.flatMap((page, p) =>
  page.map((line, i) => [
    `img_kcwz${p + 1}-${i + 1}`,
    () => lettering(line, { size: 30, fill: '#f4efe0', edges: [['#0c0e1d', 6]] }),
  ]),
);

/** The age for which the game is meant. */
const age = () =>
  skin(
    80,
    80,
    null,
    put('glass', { w: 80, h: 80 }),
    words('12+', { x: 40, y: 29, size: 28, fill: '#ffe7a8' }),
    words('适龄提示', { x: 40, y: 58, size: 15, fill: '#f4f4f4', family: 'text' }),
  );

/** How busy a server is: its lamp and the word for it. */
const server = (lamp: string, word: string, colour: string) => () =>
  skin(76, 28, null, put(lamp), words(word, { x: 52, y: 14, size: 18, fill: colour, family: 'text' }));

const rights = () =>
  skin(
    640,
    52,
    null,
    words('栖鸦城点灯司出品　健康上网　适度游戏', { x: 320, y: 26, size: 18, fill: '#bebebe', family: 'text' }),
  );

const field = (region: RegionName, time?: Hour) => () => whole(battlefield({ region, time }));

export default {
  'ui/common': {
    'dl_di2.jpg': () => whole(login()),
    img_year: age,
    ...Object.fromEntries(lines),
    // behind the heroes of a camp
    '1001.jpg': field('ice', 'day'),
    '1002.jpg': field('lava'),
    '1003.jpg': field('meadow'),
    '1004.jpg': field('city', 'night'),
    '1005.jpg': field('sky'),
    '1006.jpg': field('abyss'),
    'bg_zf.jpg': field('city', 'dusk'),
    'bg_kdmz.jpg': field('ice', 'night'),
    img_maskdi: () => skin(16, 16, null, flat(plate(0, 0, 16, 16), '#0a0c1a', 0.62)),
    img_ghpm: () => lettering('公会拍卖', { size: 36, fill: '#dec580' }),
    img_kfpm: () => lettering('跨服拍卖', { size: 36, fill: '#dec580' }),
  },
  'ui/denglu': {
    logo: () => whole(logo()),
    art_fu1: server('server-smooth', '流畅', '#6fce6c'),
    art_fu2: server('server-busy', '繁忙', '#ff9a3c'),
    art_fu3: server('server-mend', '维护', '#b4b9cc'),
    art_fu4: server('server-closed', '关闭', '#ec7f72'),
    img_jindudi1: skins.groove,
    jiazaitiao2: skins['fill-gold'],
    img_jindudi1$bar: skins['fill-gold'],
    tx_tishi01: rights,
    // the loading screen can't wait for the kit
    glass: skins.glass,
    spark: skins.spark,
    // what the two who may become the player stand on
    'podium-on': skins['podium-1'],
    podium: skins['podium-2'],
  },
} satisfies Shelf;
