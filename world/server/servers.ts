import { SrvState } from '#game/kyr/login/SrvState';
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

const NAMES = (
  '白塔旧约 霜降长桥 晚钟回廊 半城烟雨 鹿鸣山野 星河渡口 风起云阶 铜鸦望北 一盏归人 雨巷深灯 云上茶馆 猫眼石街 ' +
  '夜市不打烊 琉璃瓦上 借灯还灯 纸鸢过岭 七点半 老锚码头 椒姐面馆 雪落无声 萤火驿站 山雨欲来 长街短梦 灯市初上'
).split(' ');
const { REC, HOT, MAINTAIN, OFF } = SrvState;
const DAY = 86_400_000;

export const isZone = (id: number): boolean => NAMES[id - 1] !== undefined;

export const nameOfZone = (id: number): string => `${id}服 ${NAMES[id - 1]}`;

/** How many days before the world a zone opened: there has been a new one each week, and the newest came with the world. */
export const headStartOf = (id: number): number => (NAMES.length - id) * 7;

/** They can be changed in place: `serversOf(world.store).at(-1)!.state = SrvState.MAINTAIN`. */
export function serversOf(store: Store): GameServerInfo[] {
  return store.get('servers', () =>
    NAMES.map((_, i) => {
      const age = NAMES.length - 1 - i;
      const opened = new Date(store.find<number>('opened')! * 1000 - headStartOf(i + 1) * DAY);
      const state = { 0: REC, 1: REC, 9: MAINTAIN, 20: OFF }[age] ?? (age % 3 ? HOT : 0);
      const startdate = `${opened.getMonth() + 1}月${opened.getDate()}日`;
      return { id: i + 1, name: nameOfZone(i + 1), state, startdate, full: age === 5 };
    }),
  );
}
