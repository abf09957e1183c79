import type { Partly, stDisplayInfo, stSimpleDisplayInfo } from '#game/kyr/netconnection/command';
import type { Player } from '../Player.ts';
import { Resident } from '../Resident.ts';
import type { Chance } from './Chance.ts';

/** Whoever can stand in a rank, a guild or an arena. */
export type Person = Player | Resident;

/**
 * Something that everybody has. A player's is what he has earned. A resident's is made up, once a day and always with the
 * same chance, so it changes only by what it is made from, such as his level.
 *
 *     export const floorOf = facet('tower', {
 *       player: (player) => towerOf(player).floor,
 *       resident: ({ level }, chance) => Math.max(0, level - chance.between(10, 30)),
 *     });
 */
export function facet<Value>(
  name: string,
  of: { player(player: Player): Value; resident(resident: Resident, chance: Chance): Value },
): (person: Person) => Value {
  type Known = WeakMap<Resident, { day: number; value: Value }>;
  const [today, earlier]: [Known, Known] = [new WeakMap(), new WeakMap()];
  return (person) => {
    if (!(person instanceof Resident)) return of.player(person);
    const { day, zone } = person;
    // a look back doesn't make anybody forget how things are today
    const known = zone.game.clock.isBack ? earlier : today;
    if (known.get(person)?.day !== day) {
      known.set(person, { day, value: of.resident(person, zone.chance(person.id, name)) });
    }
    return known.get(person)!.value;
  };
}

/** Somebody's name and face, and whatever features add by `look`. */
export function nameplateOf(person: Person): Partly<stSimpleDisplayInfo> {
  const { id, name, sex, head, zone } = person;
  const { platform, features, world } = zone.game;
  const who = { onlyId: id, myname: name, sex, headId: head, bodyId: head, zoneid: zone.id, platid: platform };
  const parts = world.store.reading(() => features.having('look').map(({ look }) => look(person)));
  return Object.assign(who, ...parts);
}

/** Somebody at a glance: his nameplate, and his power, which long lists do without. */
export const lookOf = (person: Person): Partly<stSimpleDisplayInfo> =>
  Object.assign(nameplateOf(person), ...person.zone.game.features.having('might').map(({ might }) => might(person)));

/** All that others may see of somebody: his look, and whatever features add by `display`. */
export function displayOf(person: Person): Partly<stDisplayInfo> {
  const parts = person.zone.game.features.having('display').map(({ display }) => display(person));
  return Object.assign({}, ...parts, { simpleinfo: lookOf(person) });
}
