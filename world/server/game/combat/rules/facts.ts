import type { Scene } from '../battle/Scene.ts';
import type { Unit } from '../battle/Unit.ts';
import { isOfKind, needKind } from './rows.ts';
import { CAMPS, JOBS } from './words.ts';

/** Something that can be asked in a battle: how many, or whether. */
export type Fact = (scene: Scene) => number;
type About = (unit: Unit, scene: Scene) => number | boolean;

const rowsOf = ({ battle, side }: Unit) => battle.living(side).map(({ row }) => row);

const ABOUT: Record<string, About> = {
  hp: (unit) => (100 * unit.hp) / unit.maxHp,
  /** In tenths of his hit points. */
  wounds: (unit) => Math.floor(10 - (10 * unit.hp) / unit.maxHp),
  fallen: (unit) => !unit.alive,
  rage: (unit) => unit.rage,
  boss: (unit) => unit.isBoss,
  front: (unit) => unit.row <= Math.min(...rowsOf(unit)),
  back: (unit) => unit.row >= Math.max(...rowsOf(unit)),
  slower: (unit, { self }) => unit.value('speed') < self.value('speed'),
  /** How many fury skills he has cast, and how many blows he has taken. */
  furies: (unit) => unit.furies,
  blows: (unit) => unit.blows,
  waiting: (unit) => unit.actedIn < unit.battle.round,
  rested: (unit) => unit.hurtIn < unit.battle.round - 1,
  ...Object.fromEntries(CAMPS.map((name, camp): [string, About] => [name, (unit) => unit.camp === camp])),
  ...Object.fromEntries(JOBS.map((name, job): [string, About] => [name, (unit) => unit.job === job])),
};

const PLAIN: Record<string, (scene: Scene) => number | boolean | undefined> = {
  round: ({ battle }) => battle.round,
  odd: ({ battle }) => battle.round % 2,
  plain: ({ blow }) => blow?.kind === 'plain',
  fury: ({ blow }) => blow?.kind === 'fury',
  single: ({ blow }) => blow?.single,
  melee: ({ blow }) => blow?.melee,
};

/** One of the words above, or how many different statuses of a name or a kind somebody has. */
export function aboutOf(word: string): About {
  if (ABOUT[word]) return ABOUT[word];
  needKind(word);
  return ({ held }) => new Set(held.flatMap(({ status }) => (isOfKind(status, word) ? status.id : []))).size;
}

/** `round`, `it.hp`, `other.灼烧`, `status.control`; `foes.灼烧` counts of how many it is true. */
export function factOf(text: string): Fact {
  const [who = '', word = ''] = text.split('.');
  const plain = PLAIN[text];
  if (plain) return (scene) => Number(plain(scene) ?? 0);
  if (who === 'status') {
    needKind(word);
    return ({ status }) => Number(status !== undefined && isOfKind(status, word));
  }
  const about = aboutOf(word);
  if (who === 'allies' || who === 'foes') {
    return (scene) => {
      const side = who === 'allies' ? scene.self.side : scene.self.otherSide;
      const units = word === 'fallen' ? scene.battle.team(side) : scene.battle.living(side);
      return units.filter((unit) => about(unit, scene)).length;
    };
  }
  if (who !== 'self' && who !== 'it' && who !== 'other' && who !== 'subject') throw new Error(`who is "${who}"?`);
  return (scene) => {
    const unit = scene[who];
    return unit ? Number(about(unit, scene)) : 0;
  };
}

/** Facts joined by "&", each perhaps with a "!" before it or compared with a number: `it.hp<20&!it.boss`. */
export function testOf(text: string): Fact {
  const tests = text.split('&').map((part) => {
    const [, not, name = '', sign, number] = /^(!?)([^<>=]*)(?:([<>=])(\d+))?$/.exec(part) ?? [];
    const fact = factOf(name);
    const wanted = { '<': -1, '=': 0, '>': 1 }[sign ?? '>'];
    return (scene: Scene) => (Math.sign(fact(scene) - Number(number ?? 0)) === wanted) !== Boolean(not);
  });
  return (scene) => Number(tests.every((test) => test(scene)));
}
