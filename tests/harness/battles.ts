import { heroKinds, roster } from '../../world/server/game/card/index.ts';
import {
  compose,
  creatureFighter,
  type Fought,
  relicFighter,
  type Setup,
  type Side,
} from '../../world/server/game/combat/index.ts';
import { Chance } from '../../world/server/game/kit/index.ts';

const PREVIEW = 2015;
const RELICS = [1, 2, 3, 4, 5, 6, 7, 8];
const SLOTS = [0, 1, 2, 3, 4, 5, 6, 7, 8];

interface Wishes {
  ins?: number;
  /** Fighters a side. */
  size?: number;
}

function randomSide(chance: Chance, size: number): Side {
  const kinds = chance.happens(0.6) ? roster() : heroKinds.all;
  const camp = chance.happens(0.2) ? chance.pick(kinds).camp : undefined;
  const able = kinds.filter((kind) => camp === undefined || kind.camp === camp);
  const fighters = chance
    .some(SLOTS, size)
    .map((slot) => creatureFighter(chance.pick(able).sign, 60, chance.pick([5, 10, 15]), slot));
  const relics = chance
    .some([0, 1, 2], chance.between(0, 3))
    .map((slot) => relicFighter(chance.pick(RELICS), chance.between(0, 5), slot, fighters));
  return { fighters, relics, who: { szName: `${fighters.length}个人`, headId: 1 } };
}

/** Two sides of about the same strength, out of all heroes, monsters and relics. */
export function randomSetup(seed: number | string, { ins = PREVIEW, size }: Wishes = {}): Setup {
  const chance = new Chance('sides', seed);
  const count = size ?? chance.between(3, 7);
  return { ins, left: randomSide(chance, count), right: randomSide(chance, count) };
}

export function randomBattle(seed: number | string, wishes?: Wishes): Fought {
  return compose(randomSetup(seed, wishes), new Chance('battle', seed));
}
