import { isDeveloper } from '../accounts.ts';
import { give, take } from './bag.ts';
import { reach } from './campaign.ts';
import type { Feature } from './Feature.ts';
import type { Player } from './Player.ts';
import { earn, setLevel, setVip } from './role.ts';

interface Wish {
  name: string;
  notice?: string;
  /** Groups have nothing to grant. The numbers are those that the developer has typed. */
  grant?(player: Player, ...numbers: number[]): void;
}

const DAY = 86_400;

/** What a developer may change while the game runs, by numbers that make a tree: 21 belongs to 2. */
const WISHES: Record<number, Wish> = {
  2: { name: '道具' },
  21: {
    name: '获得道具',
    notice: '道具编号 数量，例如 320001 10',
    grant: (player, id = 0, count = 1) => give(player, id, count),
  },
  22: { name: '失去道具', notice: '道具编号 数量', grant: (player, id = 0, count = 1) => take(player, id, count) },
  23: {
    name: '货币',
    notice: '货币编号 增减，例如 1 50000',
    grant: (player, type = 1, change = 0) => earn(player, type, change),
  },
  3: { name: '角色' },
  31: { name: '等级', notice: '新的等级', grant: (player, level = 1) => setLevel(player, level) },
  32: { name: 'VIP', notice: '新的VIP等级', grant: (player, level = 0) => setVip(player, level) },
  33: { name: '通关', notice: '已通关的关卡序号', grant: (player, stage = 0) => reach(player, stage) },
  4: { name: '时间' },
  41: { name: '过几天', notice: '天数', grant: ({ game }, days = 1) => game.clock.skip(days * DAY) },
};

export const GMTool: Feature = {
  enter(player) {
    if (!isDeveloper(player.role.account)) return;
    const info = Object.entries(WISHES).map(([nIndex, { name, notice }]) => {
      return { nIndex: Number(nIndex), OperatName: name, notice };
    });
    player.send('9.8', { info });
  },
  requests: {
    '9.9'(player, { nIndex, szinput }) {
      if (!isDeveloper(player.role.account)) return;
      WISHES[nIndex]?.grant?.(player, ...(szinput.match(/-?\d+/g) ?? []).map(Number));
    },
  },
};
