// What stars, star tasks and spirits cost, and what may be put in for it. The world checks by the same rules.
import { Camp } from '../Camp.ts';
import { getPossessSpiritTpl, getTpl } from '../heroTables.ts';
import { numbersOf, StarUp } from '../StarUp.ts';
import type { CardStarTask } from '../tpl/CardStarTask.ts';

export interface ItemCost {
  dwBaseId: number;
  dwCount: number;
}

export interface Costs {
  /** Copies of one hero, at the star of this id. */
  same: readonly { id: number; count: number }[];
  /** Any heroes of a camp, or of a group of camps. */
  camp: readonly { camp: number; star: number; count: number }[];
  /** Items that are counted in the bag. */
  items: readonly ItemCost[];
  /** An item that has to be put in by hand. */
  picked?: ItemCost;
}

/** What a request gives up: heroes and items for copies (1), for heroes of a camp (2), and for a picked item (3). */
export interface Offering {
  Parm1OnlyId: number[];
  Parm1Item: number[];
  Parm2OnlyId: number[];
  Parm2Item: number[];
  Parm3Item?: number[];
}

interface Rising {
  CardID: number;
  Star: number;
  Task: number;
  pSLevel: number;
}

export const Leap = { FROM: 5, STARS: 4 } as const;
/** From this star on, only true copies will do. */
const NO_STAND_INS_FROM = 13;

const itemsOf = (text: string): ItemCost[] =>
  numbersOf(text).flatMap(([dwBaseId = 0, dwCount]) => (dwCount ? { dwBaseId, dwCount } : []));

export function costsOfStar(cardid: number, leap = false): Costs | undefined {
  const entry = leap ? StarUp.getZSTpl(cardid) : StarUp.getTpl(cardid);
  return entry?.starTpl.newId ? { same: entry.cost, camp: entry.camp, items: entry.srcCost } : undefined;
}

export const costsOfTask = (task: CardStarTask): Costs => ({
  same: numbersOf(task.cardCost1).map(([id = 0, count = 0]) => ({ id, count })),
  camp: numbersOf(task.cardCost2).map(([camp = 0, star = 0, count = 0]) => ({ camp, star, count })),
  items: itemsOf(task.itemCost2),
  picked: itemsOf(task.itemCost1)[0],
});

export const costsOfSpirit = ({ cost: [id = 0, count = 0] }: { cost: readonly number[] }): Costs => ({
  same: [{ id, count }],
  camp: [],
  items: [],
});

/** The tasks that lead on from a star, if that is how it is left. */
export const tasksOf = (cardid: number): CardStarTask[] =>
  (StarUp.getTpl(cardid)?.task ?? []).flatMap((id) => StarUp.getTaskTpl(id) ?? []);

export const isTaskDone = (bits: number, index: number): boolean => Boolean(bits & (1 << index));

/** The next level of its spirit, for a hero that has no more stars to gain. */
export const nextSpiritOf = (hero: Rising) =>
  !StarUp.canUpStar(hero.CardID) && StarUp.canUpPSLevel(hero)
    ? getPossessSpiritTpl(hero.CardID, hero.pSLevel + 1)
    : undefined;

/** The level that the crystal must have for a hero's next step. */
export function crystalNeededBy(hero: Rising): number {
  const next = nextSpiritOf(hero) ?? getTpl(getTpl(hero.CardID, true)?.newId ?? 0, true);
  return (next?.reqCrystal ?? 0) + StarUp.getExtraLev(hero);
}

const idsOf = (rows: readonly ({ id: number } | undefined)[]) => [...new Set(rows.flatMap((row) => row?.id ?? []))];

/** The items that may stand in for a copy, when a hero of `raisedStar` rises. */
export function standInsForCopy(cardid: number, raisedStar = 0): number[] {
  const { camp, tx } = getTpl(cardid)!;
  const { star } = getTpl(cardid, true)!;
  const ofGroup = StarUp.getSelfItemTpl(camp, star);
  if (!ofGroup || tx > ofGroup.tx || raisedStar >= NO_STAND_INS_FROM) return [];
  return idsOf([ofGroup, StarUp.getSelfItem(Camp.ALL, star)]);
}

/** Those that may stand in for a hero of a camp. */
export function standInsForCamp(camp: number, star: number): number[] {
  const camps =
    camp === Camp.ALL ? Array.from({ length: Camp.ALLCAMP }, (_, i) => i) : [camp, Camp.groupOf(camp) ?? camp];
  return idsOf([Camp.ALL, ...camps].map((one) => StarUp.getItem(one, star)));
}
