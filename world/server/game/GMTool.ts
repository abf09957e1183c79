import { GMCmd } from '#features/GMTool/GMCmd';
import { isDeveloper } from '../accounts.ts';
import { LATEST } from './Clock.ts';
import type { Wish } from './Feature.ts';
import { DAY, type Feature, HOUR, need, needCount, type Player, refuse } from './kit/index.ts';
import { Refusal } from './kit/refusals.ts';
import { tellBase } from './role.ts';

const GRANTED = 0;
const FIRST_BRANCH = 100;
const MOST_DAYS = 3650;
/** What most fields of messages hold at most. */
const HIGHEST = 2 ** 31 - 1;

/** The wishes of all features, by numbers of which the client makes a tree: 10102 hangs on 101. */
function treeOf({ game }: Player): Map<number, { name: string; wish?: Wish }> {
  const wishes = game.features.having('wishes').flatMap(({ wishes }) => Object.entries<Wish>(wishes));
  const branches = new Set(wishes.map(([path]) => path.split('/')[0]!));
  const tree = new Map<number, { name: string; wish?: Wish }>();
  [...branches].forEach((name, i) => {
    const branch = FIRST_BRANCH + i;
    tree.set(branch, { name });
    wishes
      .filter(([path]) => path.startsWith(`${name}/`))
      .forEach(([path, wish], leaf) => {
        tree.set(branch * 100 + leaf, { name: path.slice(name.length + 1), wish });
      });
  });
  return tree;
}

const skip = (unit: number, hint: string): Wish => ({
  hint,
  grant({ game }, count = 1) {
    needCount(count, (MOST_DAYS * DAY) / unit);
    skipTime(game, count * unit);
  },
});

/** Lets seconds pass at once, and sets the clocks of all who are there. */
export function skipTime(game: Player['game'], seconds: number): void {
  need(game.clock.seconds + seconds <= LATEST);
  game.clock.skip(seconds);
  for (const player of game.players.values()) tellBase(player);
}

/** What a developer may change while the game runs. */
export const GMTool: Feature = {
  enter(player) {
    if (!isDeveloper(player.role.account)) return;
    const info = [...treeOf(player)].map(([nIndex, { name, wish }]) => ({
      nIndex,
      OperatName: name,
      notice: wish?.hint,
    }));
    player.send(GMCmd.UPDATE_FUN_LIST, { info });
  },
  requests: {
    [GMCmd.REQ_CALL_SRV_FUNC](player, { nIndex, szinput }) {
      need(isDeveloper(player.role.account));
      const wish = need(treeOf(player).get(nIndex)?.wish);
      const numbers = (szinput.match(/-?\d+/g) ?? []).map(Number);
      need(numbers.every((number) => Math.abs(number) <= HIGHEST));
      try {
        wish.grant(player, ...numbers);
      } catch (error) {
        // a feature's own codes have no text under this command
        if (error instanceof Refusal) refuse();
        throw error;
      }
      player.result(GMCmd.REQ_CALL_SRV_FUNC, GRANTED);
    },
  },
  wishes: { '时间/过几天': skip(DAY, '天数'), '时间/过几小时': skip(HOUR, '小时数') },
};
