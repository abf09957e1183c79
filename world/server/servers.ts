import { SrvState } from '#game/kyr/login/SrvState';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import type { GameServer } from './game/index.ts';
import type { Store } from './Store.ts';

/** One of the servers that players choose from. They are all this one process; each has roles of its own. */
export interface GameServerInfo {
  id: number;
  name: string;
  state: number;
  startdate: string;
  /** Nobody new gets in. */
  full: boolean;
}

/** Those that were there when the world began, the newest of them since that very day. */
const NAMES = (
  '白塔旧约 霜降长桥 晚钟回廊 半城烟雨 鹿鸣山野 星河渡口 风起云阶 铜鸦望北 一盏归人 雨巷深灯 云上茶馆 猫眼石街 ' +
  '夜市不打烊 琉璃瓦上 借灯还灯 纸鸢过岭 七点半 老锚码头 椒姐面馆 雪落无声 萤火驿站 山雨欲来 长街短梦 灯市初上'
).split(' ');
/** Of what the later ones are called. The lists have no common factor, so it takes four years until a name comes back. */
const [FIRST, SECOND] = [
  '霜降 晚钟 半城 鹿鸣 星河 风起 雨巷 云上 猫眼 萤火 山雨 长街 灯市 琉璃 纸鸢 雪落'.split(' '),
  '书院 戏台 小院 人家 灯楼 石桥 水岸 客栈 花市 钟楼 古道 暖阁 渔火'.split(' '),
];
const WEEK = 7;
const { REC, HOT, MAINTAIN, OFF } = SrvState;
/** Some that nobody gets into, so that the login can show how it says so. */
const [CLOSED, MENDED, FULL] = [4, 15, 19];

export function nameOfZone(id: number): string {
  const later = id - NAMES.length - 1;
  return `${id}服 ${NAMES[id - 1] ?? `${FIRST[later % FIRST.length]}${SECOND[later % SECOND.length]}`}`;
}

/** How many days before the world a zone opened, or after it, if less than 0: there is a new one each week. */
export const headStartOf = (id: number): number => (NAMES.length - id) * WEEK;

/** The newest zone on a day of the world's life. */
export const newestOn = (day: number): number => NAMES.length + Math.floor(day / WEEK);

/** What is otherwise than usual, by id: `exceptionsIn(world.store)[24] = { state: SrvState.MAINTAIN }`. */
export const exceptionsIn = (store: Store) =>
  store.get('servers.exceptions', (): Record<number, Partial<GameServerInfo>> => ({}));

export function serversOf(game: GameServer): GameServerInfo[] {
  const exceptions = exceptionsIn(game.world.store);
  const newest = newestOn(game.clock.today);
  return Array.from({ length: newest }, (_, i) => {
    const id = i + 1;
    const usual = id > newest - 2 ? REC : id % 3 ? HOT : 0;
    const state = { [CLOSED]: OFF, [MENDED]: MAINTAIN }[id] ?? usual;
    const startdate = formatByMiniSec('[momo]月[dd]日', game.zone(id).opened * 1000);
    return { id, name: nameOfZone(id), state, startdate, full: id === FULL, ...exceptions[id] };
  });
}
