/*
 * Keeps the advanced tactics of players as records of id, star and level, makes up those of
 * residents from their level, and tells which tactics somebody may use in a line-up. Both requests
 * take one path: theOne picks the id, starUp or levelUp checks, charges and then changes the kept
 * record, raised sends it to the client, and the deed is noted last. A tactic without a record is
 * not unlocked yet. Line-ups ask through tacticsOf and the usable functions, which serve players
 * and residents alike.
 */
import { TacticalCmd } from '#features/card/format/tactical/TacticalCmd';
import { allTactics, nextLevelRow, nextStarRow, rowInUse, tacticRow } from '#features/card/format/tactical/tacticRules';
import { TacticalTpl } from '#features/card/format/tactical/tpl/TacticalTpl';
import { TacticalUpLevelTpl } from '#features/card/format/tactical/tpl/TacticalUpLevelTpl';
import type { stZhenfa } from '#game/kyr/netconnection/command';
import { wished } from '../bag.ts';
import {
  did,
  type Feature,
  FunID,
  facet,
  give,
  kept,
  need,
  type Person,
  type Player,
  pay,
  table,
} from '../kit/index.ts';
import { levelOf } from '../role.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the tactic. Its first star unlocks it. */
    starredTactic: { star: number };
    levelledTactic: { level: number };
  }
}

const Code = { NO_SUCH_TACTIC: 1, AT_THE_TOP: 2, TOO_POOR: 3, NEEDS_A_STAR: 4 } as const;
/** From this level on residents have advanced tactics, and another with every so many levels. */
const RESIDENTS = { from: 74, every: 12 };

const rows = table(TacticalTpl);
const levels = table(TacticalUpLevelTpl);

const ownedOf = kept('tactical', () => ({ tactics: [] as stZhenfa[] }));
const advanced = () => rows.all.filter(({ star }) => star === 1);

/** Somebody's advanced tactics. */
export const tacticsOf = facet<readonly stZhenfa[]>('tactical', {
  // This is the kept array itself, so what starUp pushes shows here at once.
  player: (player) => ownedOf(player).tactics,
  resident({ level }, chance) {
    // Levels 75 to 86 give 1 and 87 to 98 give 2. Up to 74 the result is 0 or less, and the filter
    // below lets none through.
    const count = Math.ceil((level - RESIDENTS.from) / RESIDENTS.every);
    return advanced()
      .filter((_, i) => i < count)
      .map(({ id }, i) => {
        // Earlier tactics have more stars: with a count of 4 they get 2, 2, 1 and 1. The table
        // must have a row for each star reached this way.
        const { star, maxLevel } = tacticRow(id, Math.ceil((count - i) / 2))!;
        return { id, star, lev: chance.between(1, maxLevel) };
      });
  },
});

/** The row by which somebody's line-up stands in a tactic, if he may use that. */
export function usableTactic(person: Person, id: number): TacticalTpl | undefined {
  // Having the tactic isn't enough: its row must also be open at the person's level, and a level
  // equal to openLev will do.
  const row = rowInUse(id, tacticsOf(person));
  return row && row.openLev <= levelOf(person) ? row : undefined;
}

export const usableTactics = (person: Person): TacticalTpl[] =>
  [...allTactics().keys()].flatMap((id) => usableTactic(person, id) ?? []);

function entryOf(player: Player, id: number) {
  const info = tacticsOf(player).find((one) => one.id === id);
  // A tactic that he lacks is looked up at star 1, which lets starUp go on to unlock it, while an
  // unknown id is refused.
  return { info, tpl: need(tacticRow(id, info?.star ?? 1), Code.NO_SUCH_TACTIC) };
}

function starUp(player: Player, id: number): stZhenfa {
  const entry = entryOf(player, id);
  const { star, upStarCost } = need(nextStarRow(entry), Code.AT_THE_TOP);
  // Nothing has been changed yet, so a player who can't pay keeps his tactic as it was.
  pay(player, upStarCost, Code.TOO_POOR);
  const info = entry.info ?? { id, star, lev: 1 };
  // The very object that is changed and returned below goes into the list, so the kept record gets
  // the star too.
  if (!entry.info) ownedOf(player).tactics.push(info);
  return Object.assign(info, { star });
}

function levelUp(player: Player, id: number): stZhenfa {
  const entry = entryOf(player, id);
  const info = need(entry.info, Code.NO_SUCH_TACTIC);
  const { level, star, costItem, costRes } = need(nextLevelRow(entry), Code.AT_THE_TOP);
  // The next level may ask for more stars than he has: if its row says 3 and he has 2, he must
  // raise the star first.
  need(star <= info.star, Code.NEEDS_A_STAR);
  pay(player, [costItem, [costRes[0]!, costRes[1]!]], Code.TOO_POOR);
  return Object.assign(info, { lev: level });
}

/** One at a time: of several, the price of the first would be gone when the second is refused. */
const theOne = (ids: readonly number[]) => need(ids.length === 1 && ids[0], Code.NO_SUCH_TACTIC);

function raised(player: Player, info: stZhenfa): void {
  player.send(TacticalCmd.MSG_ZHENFA_DATA, { infos: [info] });
  did(player, 'strengthChanged');
}

/** Advanced tactics: unlocked and raised with items, and each of them makes all heroes stronger. */
export const tactical: Feature = {
  funcId: FunID.TACTICAL,
  enter: (player) => player.send(TacticalCmd.MSG_ZHENFA_DATA, { infos: ownedOf(player).tactics }),
  owns: (person) => ({ zhenfa: [...tacticsOf(person)] }),

  requests: {
    [TacticalCmd.REQ_ZHENFA_UPSTAR](player, { ids }) {
      const info = starUp(player, theOne(ids));
      raised(player, info);
      did(player, 'starredTactic', { of: info.id, star: info.star });
    },
    [TacticalCmd.REQ_ZHENFA_UPLEVEL](player, { ids }) {
      const info = levelUp(player, theOne(ids));
      raised(player, info);
      did(player, 'levelledTactic', { of: info.id, level: info.lev });
    },
  },

  veteran(player) {
    ownedOf(player).tactics = [
      { id: 2001, star: 5, lev: 50 },
      { id: 2002, star: 4, lev: 32 },
      { id: 2005, star: 2, lev: 20 },
      { id: 2006, star: 1, lev: 4 },
      { id: 2009, star: 2, lev: 12 },
    ];
  },
  wishes: {
    '英雄/战术材料': {
      hint: '每种的数量',
      grant(player, count = 100) {
        const scrolls = advanced().map(({ upStarCost }) => upStarCost[0]!.dwBaseId);
        // inkOf is declared further down, which is fine because it is called only when the wish is
        // granted.
        for (const id of [...scrolls, inkOf()]) give(player, wished(id, count));
      },
    },
  },
};

/** The item that raises levels. */
const inkOf = () => levels.all.at(-1)!.costItem[0]!.dwBaseId;
