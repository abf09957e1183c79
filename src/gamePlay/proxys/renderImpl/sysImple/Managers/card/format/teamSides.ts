// One team as the rows that set two teams against each other show it.
import { CretType } from '#gamePlay/proxys/logicImpl/CretType';
import { getCard } from '../bagQueries.ts';
import { Camp } from '../Camp.ts';
import type { Card } from '../cardBase/Card.ts';
import { MonsCard } from '../cardBase/MonsCard.ts';
import { type PlainTeam, toStoredTeam } from './teams.ts';

const MOST = 6;

/** One of the player's relics by its index, anybody's by its record, or an empty slot. */
type Relic = number | { index: number; star: number } | null | undefined;

export interface TeamSide {
  /** From 1. */
  index: number;
  cp: number;
  /** The nine cells of the grid. */
  fmts: readonly (Card | null)[];
  godweapon?: readonly Relic[] | { pos1?: Relic; pos2?: Relic; pos3?: Relic } | null;
}

/** Heroes by their positions, on the cells of a grid: `Camp.NORMAL_POS` for the player's, `Camp.MON_POS` for the rival's. */
export function onGrid(
  cells: readonly number[],
  placed: readonly [number, Card | null | undefined][],
): (Card | null)[] {
  const grid: (Card | null)[] = cells.map(() => null);
  for (const [position, card] of placed) {
    const cell = cells[position];
    if (cell !== undefined && card) grid[cell] = card;
  }
  return grid;
}

/** Pairs of a monster and its position. */
export const monsterGrid = (monsters: readonly (readonly number[])[]): (Card | null)[] =>
  onGrid(
    Camp.MON_POS,
    monsters
      .filter(([id]) => id)
      .slice(0, MOST)
      .map(([id, position = 0]) => [position, new MonsCard({}, CretType.getTpl(id!, true))]),
  );

/** A team of the player's own heroes; without one the side is empty. */
export function ownSide(index: number, team?: PlainTeam): TeamSide {
  const { infos, godweapon, fightscore } = toStoredTeam(team ?? { infos: [] });
  const fmts = onGrid(
    Camp.NORMAL_POS,
    infos.map(({ postype, cardonlyid }) => [postype, getCard(cardonlyid)]),
  );
  return { index, cp: fightscore, fmts, godweapon };
}

export function relicsOf({ godweapon }: TeamSide): readonly Relic[] {
  if (!godweapon) return [];
  return 'length' in godweapon ? godweapon : [godweapon.pos1, godweapon.pos2, godweapon.pos3];
}
