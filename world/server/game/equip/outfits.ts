import { EquipType } from '#features/equip/EquipType';
import { equipRowsOf } from '#features/equip/equipTables';
import type { Gear, Growth } from '#features/equip/gearRules';
import { bagOf, wished } from '../bag.ts';
import { bestHeroesOf, changeHero, type HeldHero } from '../card/index.ts';
import { type Chance, type Goods, give, need, type Player, type Resident } from '../kit/index.ts';
import { recordOf } from './pieces.ts';

const { NORMAL, GLORY } = EquipType;
const TOP_ORDER = 7;
const LEVELS_AN_ORDER = 22;
/** From this level on residents have had the time to intensify, and to collect glory pieces. */
const Since = { INTENSIFYING: 45, GLORY: 100 } as const;
const GLORY_STUFF = '125001_260|125002_120|125003_70|300008_5000';

/** A whole suit of one kind and order. */
const suitOf = (kind: number, order: number, grown: Partial<Growth> = {}): Gear[] =>
  equipRowsOf(kind, order).map(({ id }) => ({ dwBaseID: id, ...grown }));

const copiesOf = (pieces: readonly Gear[], count: number): Goods =>
  pieces.map(({ dwBaseID }): Goods => [dwBaseID, count]);

/** For the developers' tree. */
export function giveSuit(player: Player, kind: number, order: number, count: number): void {
  const suit = suitOf(kind, order);
  need(suit.length);
  give(
    player,
    suit.map(({ dwBaseID }) => wished(dwBaseID, count)),
  );
}

export function outfit(hero: HeldHero, { level }: Resident, chance: Chance): void {
  const order = Math.min(TOP_ORDER, Math.ceil(level / LEVELS_AN_ORDER)) - chance.between(0, 1);
  const swlev = level < Since.INTENSIFYING ? 0 : chance.between(0, Math.floor(level / 4));
  const glory = level < Since.GLORY ? [] : suitOf(GLORY, 1, { glorystrengthenlv: chance.between(0, 10) });
  hero.equips = [...suitOf(NORMAL, order, { swlev }), ...glory].map((gear, i) =>
    recordOf(hero.cardonlyid * EquipType.TYPE_NUM + i, gear),
  );
}

/** His first team is dressed, though not in the best that he has; and there is enough to forge more. */
export function dressVeteran(player: Player): void {
  for (const [i, hero] of bestHeroesOf(player).entries()) {
    const raised = { swlev: 20 - 2 * i, swhislev: 1 };
    const pieces = [
      ...suitOf(NORMAL, 5, raised),
      ...suitOf(GLORY, 1, { glorystrengthenlv: 10 - i, gloryglyphlv: 8 - i }),
    ];
    changeHero(player, hero, { equips: pieces.map((gear) => recordOf(bagOf(player).next++, gear)) });
  }
  give(player, [
    copiesOf(suitOf(NORMAL, 1), 6),
    copiesOf(suitOf(NORMAL, 2), 1),
    copiesOf(suitOf(GLORY, 2), 1),
    GLORY_STUFF,
  ]);
}
