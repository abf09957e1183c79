import type { pbCardObjOnMap } from '#game/kyr/netconnection/command';
import type { Card } from '../card/cardBase/Card.ts';
import { MonsCard } from '../card/cardBase/MonsCard.ts';
import { getTpl } from '../card/heroTables.ts';
import { genCard } from '../card/shownHeroes.ts';
import { CombatCardType } from './CombatConst.ts';

/** A fighter for the cells that show heroes. Only a hero's `cardid` is one that the heroes' tables know. */
export function cardOfUnit(unit: pbCardObjOnMap): Card {
  const { cardType, cardid, cardlev, cardstar, belongtype, spiritlv, limitoverlv } = unit;
  if (cardType === CombatCardType.HERO && getTpl(cardid, true))
    return genCard(cardid, cardlev, spiritlv, true, limitoverlv);
  const row = { sign: belongtype, star: cardstar, level: cardlev, name: getTpl(belongtype)?.name };
  return new MonsCard({ cardid, lev: cardlev }, row);
}
