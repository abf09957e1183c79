import type { pbFightBriefingObj, pbFightBriefingPlayer } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { TableSkill } from '#game/resource/pattern/itemLists';
import { Camp } from '../card/Camp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { MonsCard } from '../card/cardBase/MonsCard.ts';
import { RELIC_SLOTS } from '../card/format/formatRules.ts';
import { relicSkill } from '../card/format/relics.ts';
import { getTpl } from '../card/heroTables.ts';
import { genCard } from '../card/shownHeroes.ts';
import { nameOf } from '../rank/RankEntry.ts';
import { FIRST_RELIC_POS } from './VideoCmd.ts';

// The sides of a briefing as cells want them.

const CREATURE_STARS = 5;
/** Those that no player stands behind have ids below this, and are from no server. */
const FIRST_PLAYER = 1000;

export interface Briefed {
  card: Card;
  /** The share of his hit points that the battle has left him. */
  life: number;
}

export const briefedName = ({ name, onlyid }: Pick<pbFightBriefingPlayer, 'name' | 'onlyid'>): string =>
  Number(onlyid) < FIRST_PLAYER ? name : nameOf(name, onlyid);

/** The nine cells of a grid. The two sides face each other. */
export function briefedGrid(objs: readonly pbFightBriefingObj[], isLeft: boolean): (Briefed | null)[] {
  const cells = isLeft ? Camp.NORMAL_POS : Camp.MON_POS;
  return cells.map((_, cell) => {
    const hero = objs.find(({ fightpos }) => cells[fightpos] === cell);
    return hero ? { card: briefedCard(hero), life: Math.min(hero.lifepercent, 100) / 100 } : null;
  });
}

/** A creature is told by its sign, and without its stars. */
export function briefedCard({ cardid, cardlev, spiritlv, limitoverlv }: pbFightBriefingObj): Card {
  if (getTpl(cardid, true)) return genCard(cardid, cardlev, spiritlv, true, limitoverlv);
  return new MonsCard({}, { sign: cardid, level: cardlev, star: CREATURE_STARS });
}

/** The three slots, or nothing for a line-up without relics. */
export function briefedRelics(objs: readonly pbFightBriefingObj[]): (TableSkill | null)[] {
  if (objs.every(({ fightpos }) => fightpos >= 0)) return [];
  return RELIC_SLOTS.map((slot) => {
    const relic = objs.find(({ fightpos }) => fightpos === FIRST_RELIC_POS + slot);
    return relicSkill(relic && { index: relic.cardid, star: relic.cardlev });
  });
}

/** The mark of a winner or a loser. */
export const verdictOf = (won: boolean): string => getFullResUrl('uiACBase', won ? 'img_sheng.png' : 'img_bai.png');
