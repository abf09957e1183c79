import type { pbSingleGodWeapon, stDisplayInfo } from '#game/kyr/netconnection/command';
import type { Card } from '../cardBase/Card.ts';
import { genCard } from '../shownHeroes.ts';
import type { CardFormatManager } from './CardFormatManager.ts';
import { FmtType } from './FmtType.ts';
import { getFmtName } from './fmtNames.ts';
import { relicsIn } from './formatRules.ts';

/** The editors, in the order in which they were last opened. */
const editors = new Set<CardFormatManager>();

/** The types of line-ups, and what is asked about them without an editor at hand. */
export const CardFormatType = {
  ...FmtType,
  getFmtName,

  setFormatMain(editor: CardFormatManager): void {
    editors.delete(editor);
    editors.add(editor);
  },

  /** The one that cells and pickers act on. A link may have led from there to another, and the player back. */
  getFormatMain(): CardFormatManager | null {
    const opened = [...editors];
    return opened.findLast(({ isOpen }) => isOpen) ?? opened.at(-1) ?? null;
  },

  /** The heroes of the `team`-th line-up on somebody's card, each at its cell, or where `map` puts that. */
  getFormatInfo(
    { formations, formationOnlyIds }: Pick<stDisplayInfo, 'formations' | 'formationOnlyIds'>,
    team: number,
    map?: readonly number[],
  ): (Card | undefined)[] {
    const heroes: Card[] = [];
    formationOnlyIds[team]?.onlyId.forEach((id, cell) => {
      const record = id ? formations.find(({ cardonlyid }) => cardonlyid === id) : undefined;
      if (record) heroes[map?.[cell] ?? cell] = genCard(record.cardid, record.cardlev, record.spiritlv);
    });
    return heroes;
  },

  /** The relics of one of somebody's line-ups by slot; an empty list if it has none. */
  getRelicInfos(
    { godweapons, formationggw }: Pick<stDisplayInfo, 'godweapons' | 'formationggw'>,
    type: number,
  ): (pbSingleGodWeapon | undefined)[] {
    const worn = formationggw.findLast(({ belongtype }) => belongtype === type)?.godweapons;
    const relics = relicsIn(worn).map((sign) => godweapons.find(({ index }) => sign && index === sign));
    return relics.some(Boolean) ? relics : [];
  },
};
