import { ActionType, BuffUpdateType, ResolveEffType } from '#features/combat/CombatConst';
import { DmgType } from '#features/combat/DmgType';
import { heroKinds, roster } from '../../world/server/game/card/index.ts';
import type { Round } from '../../world/server/game/combat/battle/Report.ts';
import {
  compose,
  creatureFighter,
  type Fought,
  relicFighter,
  type Setup,
  type Side,
} from '../../world/server/game/combat/index.ts';
import { skillRows, statusRows } from '../../world/server/game/combat/rules/rows.ts';
import { Chance } from '../../world/server/game/kit/index.ts';

const PREVIEW = 2015;
const RELICS = [1, 2, 3, 4, 5, 6, 7, 8];
const SLOTS = [0, 1, 2, 3, 4, 5, 6, 7, 8];

/** Only for who has no attack of his own, and every creature has one. */
const BARE_HANDS = 900000;
/** From here on a status is given by no skill, but by a mode to a whole side: an expedition's find, a guild's buff. */
const FIRST_OF_MODES = 780000;
const MOST_SEEDS = 3000;
const { SKILL, STATUS, ADD_CRET, DEL_CRET, MOVE_CRET } = ActionType;
const FLAGS = Object.entries(DmgType).filter(([, flag]) => typeof flag === 'number');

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
  const ofModes = [...new Set(statusRows.all.map(({ id }) => id))].filter((id) => id >= FIRST_OF_MODES);
  const buffs = chance.some(ofModes, chance.between(0, 2)).map((id) => [id, 1] as const);
  return { fighters, relics, buffs, who: { szName: `${fighters.length}个人`, headId: 1 } };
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

function usedIn({ report }: Fought): string[] {
  const details = (report.newrounds!.rounds as Round[]).flatMap(({ before, infos }) => [...before, ...infos]);
  return details.flatMap(({ detailType, id, changeType, infos }) => [
    `detail ${detailType}`,
    ...(detailType === SKILL ? [`skill ${id}`] : []),
    ...(detailType === STATUS ? [`status ${id}`, `change ${changeType}`] : []),
    ...infos
      .flatMap(({ target, triggerTargets }) => [target, ...triggerTargets])
      .flatMap(({ effecttype = 0, damagemask }) => [
        `result ${effecttype}`,
        ...FLAGS.filter(([, flag]) => damagemask & Number(flag)).map(([name]) => name),
      ]),
  ]);
}

/**
 * Random battles, until every skill that is cast, every status and every kind of detail and result has been used: `isNew`
 * are those that use one for the first time. It fails with the names of those that never come up.
 */
export function battlesOfEverything(ins?: number): (Fought & { seed: number; isNew: boolean })[] {
  const unused = new Set([
    ...skillRows.all.flatMap(({ id, baseID }) => (baseID && id !== BARE_HANDS ? `skill ${id}` : [])),
    ...statusRows.all.map(({ id }) => `status ${id}`),
    ...Object.values(ResolveEffType).map((type) => `result ${type}`),
    ...Object.values(BuffUpdateType).map((type) => `change ${type}`),
    ...[SKILL, STATUS, ADD_CRET, DEL_CRET, MOVE_CRET].map((type) => `detail ${type}`),
    ...FLAGS.map(([name]) => name),
  ]);
  const battles = [];
  for (let seed = 0; unused.size; seed++) {
    if (seed === MOST_SEEDS) throw new Error(`no battle uses ${[...unused].join(', ')}`);
    // on a full field nobody is summoned or pulled
    const fought = randomBattle(seed, { ins, size: seed % 2 ? SLOTS.length : undefined });
    const before = unused.size;
    for (const name of usedIn(fought)) unused.delete(name);
    battles.push({ ...fought, seed, isNew: unused.size < before });
  }
  return battles;
}
