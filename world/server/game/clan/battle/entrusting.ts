// The heroes that members entrust to their guild, for its officers to field.

import { POINTS_TO_ENTRUST } from '#features/clan/battle/clan/entrustRules';
import { CBOptType, ClanBattleCmd, WarCode, WarGp } from '#features/clan/battle/cmd/ClanBattleCmd';
import { Stage } from '#features/clan/battle/warRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { type HeldHero, heroesOf, TEAM_SIZE } from '../../card/index.ts';
import type { LineUpRules } from '../../format/index.ts';
import { did, kept, need, type Person, type Player, parameter, Resident } from '../../kit/index.ts';
import { type Guild, guildOf } from '../guilds.ts';
import { done, type Soldier, type WarQueries } from './orders.ts';
import { dutiesIn } from './troops.ts';
import { heroKey, type War } from './War.ts';

declare module '../../kit/deeds.ts' {
  interface Deeds {
    entrustedHeroes: Plain;
  }
}

/** So many of a guild's residents each entrust so many heroes, from behind their first team. */
const Residents = { LENDERS: 3, HEROES: 3 };

/**
 * Just ids are kept. The heroes themselves are looked up at each use, so what others see of them
 * is their present state.
 */
const entrustedOf = kept('clanBattle.entrusted', () => ({ ids: [] as number[] }));

/**
 * A resident's loan isn't stored but cut from his list of heroes: the three that follow the first
 * `TEAM_SIZE`. If he has fewer, he lends fewer or none. For a player, an id whose hero he no
 * longer has is passed over.
 */
function heroesFrom(person: Person): HeldHero[] {
  if (person instanceof Resident) return heroesOf(person).slice(TEAM_SIZE, TEAM_SIZE + Residents.HEROES);
  return entrustedOf(person).ids.flatMap((id) => heroesOf(person).find(({ cardonlyid }) => cardonlyid === id) ?? []);
}

/**
 * Residents are taken out of `members` first, as their share comes from `residents`; otherwise
 * some could be listed twice.
 */
const lendersOf = ({ members, residents }: Guild): Person[] => [
  ...members.filter((one) => !(one instanceof Resident)),
  ...residents.slice(0, Residents.LENDERS),
];

function asHeroes(war: War, lender: Person) {
  const dutyOf = dutiesIn(war);
  return heroesFrom(lender).map((held) => ({ info: held, ...dutyOf(heroKey(lender.id, held.cardonlyid)) }));
}

/** Only officers send them out, but a team that stands somewhere keeps them when its owner loses his post. */
export const hired: LineUpRules['hired'] = (player, lender, id) => {
  // Each step that finds nothing makes the result undefined: no guild, a lender who isn't among
  // the guild's, or a hero who isn't entrusted. The player's post isn't looked at here.
  const guild = guildOf(player);
  const owner = guild && lendersOf(guild).find((one) => one.id === lender);
  const held = owner && heroesFrom(owner).find(({ cardonlyid }) => cardonlyid === id);
  // the client doesn't know what their owners have either
  return held && { held, owner, isAlone: true };
};

/**
 * Empties the list without asking for the stage or for the heroes' duties, unlike `entrust`.
 */
export const takeBackHeroes = (player: Player): void => void entrustedOf(player).ids.splice(0);

const idsOf = (player: Player) => heroesFrom(player).map(({ cardonlyid }) => cardonlyid);

/** From now on he entrusts just these. */
function entrust(soldier: Soldier, wished: readonly Id[]): void {
  const { war, player } = soldier;
  // Ids are made numbers and lose their duplicates before they are counted: 7, 7 and 9 are two
  // heroes. Below, just the differences between the two lists are checked, so a hero who stays
  // entrusted may be in the field meanwhile.
  const [before, ids] = [idsOf(player), [...new Set(wished.map(Number))]];
  const dutyOf = dutiesIn(war);
  need(war.stage === Stage.DECLARE, WarCode.ERR_SEC);
  need(ids.length <= parameter(WarGp.ENTRUSTED_HEROES), WarCode.QUERY_MAX);
  for (const id of ids.filter((one) => !before.includes(one))) {
    const { lock, resVal } = dutyOf(heroKey(player.id, id));
    need(
      heroesOf(player).some(({ cardonlyid }) => cardonlyid === id),
      WarCode.CARD,
    );
    need(!lock, WarCode.LOCKED);
    // `resVal` is what the hero has used up of his action points. If he had 10 and lending took 3,
    // a `resVal` of 7 would pass and 8 would not.
    need(parameter(WarGp.ACTION_POINTS) - resVal >= POINTS_TO_ENTRUST, WarCode.RES_POOL);
  }
  for (const id of before.filter((one) => !ids.includes(one))) {
    const { lock, resVal } = dutyOf(heroKey(player.id, id));
    // Taking back is stricter than lending: one point spent is enough to keep the hero with the
    // guild.
    need(!lock && !resVal, WarCode.LOCKED);
  }
  // Reached after every check has passed, so a list with one bad id changes nothing at all.
  entrustedOf(player).ids = ids;
  if (ids.length) did(player, 'entrustedHeroes');
  player.send(ClanBattleCmd.RET_ALL_CARDS, { cards: asHeroes(war, player) });
  done(soldier);
}

export const entrustingQueries: WarQueries = {
  // Lenders who have nothing entrusted at the moment are left out of the answer.
  [CBOptType.ET_CLAN_DISPATCH]({ war, guild, player }) {
    const all = lendersOf(guild).map((one) => ({
      playerName: one.name,
      playerOnlyid: one.id,
      cards: asHeroes(war, one),
    }));
    player.send(ClanBattleCmd.RET_CLAN_ALL_CARDS, { dispatch: all.filter(({ cards }) => cards.length) });
  },
  [CBOptType.ET_DISPATCH]: (soldier, { parm3 }) => entrust(soldier, parm3),
  // Turned into the list of those who stay, so that it passes the same checks: with 4, 5 and 6
  // entrusted and 5 called back, `entrust` gets 4 and 6.
  [CBOptType.ET_CANCEL_DISPATCH]: (soldier, { parm3 }) =>
    entrust(
      soldier,
      idsOf(soldier.player).filter((id) => !parm3.includes(id)),
    ),
};
