// Heroes that a screen makes to show them.
import type { pbDisPlayFormationSingle, stDisplayInfo } from '#game/kyr/netconnection/command';
import { CretType } from '#gamePlay/proxys/logicImpl/CretType';
import { Card } from './cardBase/Card.ts';
import { MonsCard } from './cardBase/MonsCard.ts';

/** The grade at which heroes are shown that are nobody's. */
const SHOWN_GRADE = 5;

export const genCard = (cardid: number, lev = 1, spiritlv = 0, noInit = true, limitoverlv = 0): Card =>
  new Card({ cardid, lev, insqua: SHOWN_GRADE, spiritlv, noInit, limitoverlv });

export function getNewCard(cardid: number, monster = false): Card {
  const record = { cardid, lev: 1, insqua: 1 };
  return monster ? new MonsCard(record, CretType.getTpl(cardid, true)) : new Card(record);
}

/** The heroes of one of somebody's line-ups, each at the index of its cell. */
export function getCards(
  { formations, formationOnlyIds }: Pick<stDisplayInfo, 'formations' | 'formationOnlyIds'>,
  type: number,
): ((pbDisPlayFormationSingle & { lev: number }) | undefined)[] {
  const ids = formationOnlyIds.find(({ fType }) => fType === type)?.onlyId ?? [];
  return ids.map((id) => {
    const record = formations.find(({ cardonlyid }) => cardonlyid === id);
    return record && { ...record, lev: record.cardlev };
  });
}
