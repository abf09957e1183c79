import type { Scene } from '../battle/Scene.ts';
import type { Unit } from '../battle/Unit.ts';
import { aboutOf } from './facts.ts';

/** Whom a step is for. A blow at `one` foe can be drawn off or avoided. */
export interface Whom {
  (scene: Scene, among?: Unit[]): Unit[];
  one: boolean;
}

type Sieve = (units: Unit[], scene: Scene) => Unit[];

/** The cell from which what covers a whole side is drawn. */
const MIDDLE = 3;

const some = (unit: Unit | undefined) => (unit ? [unit] : []);

const GROUPS: Record<string, (scene: Scene) => Unit[]> = {
  self: ({ self }) => [self],
  aim: ({ aim }) => some(aim),
  /** Those of the step before; after a blow, those whom it has hit. */
  them: ({ them }) => them ?? [],
  other: ({ other }) => some(other),
  subject: ({ subject }) => some(subject),
  allies: ({ battle, self }) => battle.living(self.side),
  others: ({ battle, self }) => battle.living(self.side).filter((unit) => unit !== self),
  foes: ({ battle, self }) => battle.living(self.otherSide),
  all: ({ battle }) => [...battle.living(0), ...battle.living(1)],
};

const inRow =
  (choose: (rows: number[]) => number): Sieve =>
  (units) => {
    const row = choose(units.map((unit) => unit.row));
    return units.filter((unit) => unit.row === row);
  };

/** Those of his own side who stand in some way to the first. */
const around =
  (stands: (unit: Unit, first: Unit) => boolean): Sieve =>
  ([first], { battle }) =>
    first ? battle.living(first.side).filter((unit) => stands(unit, first)) : [];

const PLACES: Record<string, Sieve> = {
  front: inRow((rows) => Math.min(...rows)),
  middle: inRow((rows) => (rows.includes(1) ? 1 : Math.min(...rows))),
  back: inRow((rows) => Math.max(...rows)),
  lane: around((unit, first) => unit.lane === first.lane),
  row: around((unit, first) => unit.row === first.row),
  beside: around((unit, first) => Math.abs(unit.row - first.row) + Math.abs(unit.lane - first.lane) === 1),
  ground: (units, { battle }) => units.map(({ side, slot }) => battle.cell(side, slot)),
  field: (units, { battle }) => units.slice(0, 1).map(({ side }) => battle.cell(side, MIDDLE)),
  /** Who stands on a cell. */
  occupant: around((unit, cell) => unit.slot === cell.slot),
};

const least =
  (measure: (unit: Unit) => number): Sieve =>
  (units) =>
    units.toSorted((a, b) => measure(a) - measure(b));

/** Of these the first is taken, or so many as "*3" says. */
const ORDERS: Record<string, Sieve> = {
  weakest: least((unit) => unit.hp / unit.maxHp),
  frailest: least((unit) => unit.maxHp),
  strongest: least((unit) => -unit.value('attack')),
  fastest: least((unit) => -unit.value('speed')),
  slowest: least((unit) => unit.value('speed')),
  angriest: least((unit) => -unit.rage),
  last: least((unit) => -unit.slot),
  random: (units, { battle }) => battle.chance.some(units),
};

function sieveOf(word: string): Sieve {
  const [name = '', count = 1] = word.split('*');
  const order = ORDERS[name];
  if (order) return (units, scene) => order(units, scene).slice(0, Number(count));
  if (PLACES[name]) return PLACES[name];
  const about = aboutOf(name);
  return (units, scene) => units.filter((unit) => about(unit, scene));
}

/** A group, and what narrows it down: `foes.back`, `allies.weakest*2`, `aim.lane`, `allies.fire`. */
export function whomOf(text: string): Whom {
  const [name = '', ...words] = text.split('.');
  const group = GROUPS[name];
  if (!group) throw new Error(`who are "${name}"?`);
  const sieves = words.map(sieveOf);
  const whom = (scene: Scene, among?: Unit[]) =>
    sieves.reduce((units, sieve) => sieve(units, scene), (name === 'foes' && among) || group(scene));
  return Object.assign(whom, { one: text === 'aim' || (words.length === 1 && words[0]! in ORDERS) });
}
