// Guilds and their wars, the mines, and what players hold of them.
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { banner } from '../interface/honours.ts';
import { skins } from '../interface/kit.ts';
import { bright, heading, words } from '../interface/lettering.ts';
import { flat, oval, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { button, plated, verdict } from './parts.ts';

/** The jobs in the order of the guild's skills: attack, assassins, control, guards, priests. */
const jobs = ['attack', 'assassin', 'control', 'guard', 'priest'];
/**
 * n is a place in jobs, from 0 to 4; a higher one would ask for job-undefined. Each job is drawn
 * at 64 and again at 160 under another name, and the numbers in the ghjn names do not follow the
 * order of jobs: ghjn1 is job 1, but ghjn4 is job 2.
 */
const job = (n: number, size: number) => () => skin(size, size, null, put(`job-${jobs[n]}`, { w: size }));

/**
 * A flag's place here is the last digit of its name, so red is img_qi10 and gold img_qi14. Another
 * colour added here would push the two flags with signs up by one number.
 */
const flags = ['red', 'blue', 'green', 'violet', 'gold'];

/** Two more, with a sign of the city on the cloth. */
const moreFlags = [
  ['#39405f', 'raven'],
  ['#c65a90', 'lantern-flame'],
] as const;

/** A country's flag. */
const flag = (i: number) => () => {
  // For the first five flags the index is negative, from -5 to -1, and gives undefined, which
  // leads to the plain banner. Flags 5 and 6 give 0 and 1, the raven and the lantern.
  const more = moreFlags[i - flags.length];
  if (!more) return skin(100, 132, null, put(`banner-${flags[i]}`));
  const [cloth, sign] = more;
  // The sign comes after the banner so that it lies on the cloth.
  return skin(100, 132, null, put(banner([cloth, ''])), solid(sign, '#fff0c4', { x: 50, y: 62, size: 56 }));
};

/** A mark that a guild sets on a city for its own people. */
const signal =
  ([sign, colour]: [sign: string, colour: string]) =>
  () =>
    skin(
      64,
      64,
      null,
      flat(oval(32, 32, 30), '#0d1022'),
      flat(oval(32, 32, 28), '#fff6da'),
      flat(oval(32, 32, 25), colour),
      solid(sign, '#fff6da', { x: 32, y: 32, size: 36 }),
    );
/**
 * The place in this list, counted from 1, becomes the number in the button's name: the swords are
 * "sbtn_anniu (1)" and the check mark is "sbtn_anniu (6)". Moving a row therefore changes which
 * picture a name shows.
 */
const signals: [sign: string, colour: string][] = [
  ['crossed-swords', '#ee5a50'],
  ['shield', '#5aa7f0'],
  ['flag-objective', '#f4a13e'],
  ['on-target', '#e2548f'],
  ['hourglass', '#b975ea'],
  ['check-mark', '#58cc8c'],
];

/** The ring around a member's level of activity. */
const gauge = (colour: string) => () =>
  skin(160, 160, null, `<circle cx="80" cy="80" r="72" fill="none" stroke="${colour}" stroke-width="12"/>`);

/** A node of the guild's skills, by the attribute that it raises. */
const node = (sign: string, colour: string) => () =>
  skin(
    104,
    104,
    null,
    `<circle cx="52" cy="52" r="49" fill="#1b2040" stroke="#dec580" stroke-width="4"/>`,
    flat(oval(52, 52, 46), round(0.5, 0.5, 0.5, [0.3, colour, 0.9], [1, colour, 0.15])),
    solid(sign, '#fff6da', { x: 52, y: 52, size: 60 }),
  );
/**
 * Here the attribute itself makes the name, so 13 gives jn13. Rows may be moved freely and the
 * numbers may have gaps, but a repeated attribute would replace the earlier picture.
 */
const nodes: [attribute: number, sign: string, colour: string][] = [
  [13, 'hearts', '#ee5a70'],
  [14, 'broadsword', '#f4a13e'],
  [15, 'shield', '#5aa7f0'],
  [16, 'wingfoot', '#58cc8c'],
  [21, 'flame', '#ee5a50'],
  [22, 'bordered-shield', '#7cc4ff'],
  [23, 'on-target', '#e2548f'],
  [24, 'breastplate', '#8f9bd8'],
  [25, 'crossed-swords', '#b975ea'],
  [33, 'healing', '#6fdca0'],
  [41, 'hourglass', '#b975ea'],
];
/**
 * Each word gets the same ending, and its place counted from 1 gives its name: 加蛋红包 is hongbao1
 * and 勤快红包 is hongbao8.
 */
const packets = ['加蛋', '请客', '满街', '添灯', '长明', '热心', '庆功', '勤快'].map((name) => `${name}红包`);

/**
 * The written-out 0 to 6 must match the flags and moreFlags together, five and two. A number 7
 * would find no entry in either and ask for banner-undefined.
 */
export default {
  'ui/guild': {
    gauge: gauge('#10142a'),
    'gauge-on': gauge('#ffc94d'),
    ...Object.fromEntries(nodes.map(([attribute, ...look]) => [`jn${attribute}`, node(...look)])),
    ...Object.fromEntries(
      packets.map((name, i) => [`hongbao${i + 1}`, () => plated(name, { w: 128, fill: '#ffe7a8' })]),
    ),
    // Three characters need a wider plate than the two of the next label, hence 88 against 72.
    biaoqian1: () => plated('副会长', { w: 88, fill: '#9fd8ff' }),
    biaoqian2: () => plated('会长', { w: 72, fill: '#ffe7a8' }),
    qianggong: job(0, 64),
    cike: job(1, 64),
    kongzhi: job(2, 64),
    fashi: job(3, 64),
    fuzhu: job(4, 64),
    ghjn5: job(0, 160),
    ghjn1: job(1, 160),
    ghjn4: job(2, 160),
    ghjn2: job(3, 160),
    ghjn3: job(4, 160),
    // The gold buttons pass a dark colour for their lettering; the blue one passes none and takes
    // the default of button.
    sbtn_jihuo: () => button('button-gold', '激活', 160, '#201a16'),
    sbtn_jh: () => button('button-blue', '再次激活', 180),
    sbtn_shengji: () => button('button-gold', '提升', 160, '#201a16'),
  },
  'ui/guildPK': {
    ...Object.fromEntries([0, 1, 2, 3, 4, 5, 6].map((i) => [`img_qi1${i}`, flag(i)])),
    ...Object.fromEntries(signals.map((one, i) => [`sbtn_anniu (${i + 1})`, signal(one)])),
    img_moreng: skins['banner-blue'],
    img_win: () => verdict('verdict-won', '胜'),
    img_lose: () => verdict('verdict-lost', '败'),
    title_hyph: () => heading('活跃排行'),
    title_jfph: () => heading('积分排行'),
    title_zlph: () => heading('占领排行'),
  },
  'ui/longmai': {
    BgName: skins['holder-other'],
    BgName1: skins['holder-free'],
    BgName2: skins['holder-own'],
    BgName3: skins['holder-foe'],
    'img_tisheng (1)': () => bright('产量提升', 20, '#6fce6c'),
    'img_tisheng (2)': () => bright('产量提升', 20, '#ffd985'),
  },
  'ui/juewei': {
    img_jh0: skins.socket,
    img_jh1: skins['socket-divine'],
    sbtn_mrjl: () => skin(96, 96, null, put('go-gift')),
    // The same gift as sbtn_mrjl, faded to half. The word is drawn separately and afterwards, so
    // it keeps its full strength, and its dark edge sets it off from the picture.
    sbtn_ylq: () =>
      skin(
        96,
        96,
        null,
        put('go-gift', { opacity: 0.5 }),
        words('已领', { x: 48, y: 48, size: 24, fill: '#6fce6c', edges: [['#0c0e1d', 4]] }),
      ),
  },
  'ui/huodong': { img_jh1: skins['star-gold'], img_jh2: skins['star-empty'] },
} satisfies Shelf;
