// Everybody's line-ups: see the README beside the client's.

import { CardFormatCmd, SAVED } from '#features/card/format/CardFormatCmd';
import { FmtType } from '#features/card/format/FmtType';
import { asSlots } from '#features/card/format/formatRules';
import { DEFAULT_TACTIC } from '#features/card/format/tactical/tacticRules';
import { Hold } from '#features/card/Hold';
import type { pbSetFormation } from '#game/kyr/netconnection/command';
import { heroesOf, shownHero } from '../card/index.ts';
import { glanceOf, notePowers } from '../glance.ts';
import { did, type Feature, need, type Person, type Player } from '../kit/index.ts';
import { Code, checkApart, checkTeam, FullDataCode, lineUpIn } from './checks.ts';
import { tellPresets } from './formation.ts';
import { asDisplay, asFormation, asFullData } from './records.ts';
import { usableTactic } from './tactical.ts';
import {
  campaignLineUps,
  type LineUp,
  lineUpFrom,
  powerOf,
  SHOWN,
  savedOf,
  shownPowersOf,
  type Team,
  teamOf,
  teamsOf,
} from './teams.ts';
import { noteTopPower } from './topPower.ts';

export { FmtType } from '#features/card/format/FmtType';
export { checkApart, checkTeam, lineUpIn, oneCode } from './checks.ts';
export { formation } from './formation.ts';
export { asFormation, asFullData, asTeamInfo } from './records.ts';
export { tactical } from './tactical.ts';
export {
  type LineUp,
  type LineUpRules,
  lineUpOf,
  type Member,
  powerOf,
  rateAnew,
  sentOut,
  shownPowerOf,
  type Team,
  teamFrom,
  teamOf,
  teamsOf,
} from './teams.ts';
export { topPowerOf } from './topPower.ts';

/**
 * Adds the deed that saveRoutine and REQ_ADVFORMAT tell once a line-up has been stored.
 */
declare module '../kit/deeds.ts' {
  interface Deeds {
    savedLineUp: { type: number };
  }
}

const ROUTINE = [...FmtType.ROUTINEFMTS, FmtType.ABYSM_ASS, FmtType.ABYSM_ATT];
/**
 * The types that REQ_ADVFORMAT saves and MSG_ADVFORMAT lists; one of the ADVFMTS is left out of
 * both.
 */
const FULL_DATA = FmtType.ADVFMTS.filter((type) => type !== FmtType.DUAN_COMPETITION);
/** Those for which nothing asks for other heroes, as each tower, realm or corridor does. */
const OF_FREE_CHOICE = [
  ...FmtType.HUNT_NORMAL,
  FmtType.HUNT_DEF,
  FmtType.CHAPIONSHIP,
  FmtType.CARD_FT_GEMSTONE,
  FmtType.ADVENTURE_ACT,
];
/** How many heroes may stand in them together, and the code for more. */
const IN_ALL = { most: 36, code: 10 };
const LeaveCode = { LAST_ONE: 1, IN_NONE: 3 } as const;

/**
 * Sends the power of each routine type, and notes it for the top power and for the glance that
 * others get. The client reads scores by type, so gaps are filled with 0 and the list runs to the
 * highest type. Teams passed in must be those of ROUTINE, or the missing ones would be told as 0.
 */
function tellPower(player: Player, teams = teamsOf(player, ROUTINE)): void {
  const scores = Array.from({ length: Math.max(...ROUTINE) + 1 }, (_, type) => teams.get(type)?.power ?? 0);
  noteTopPower(player, scores[FmtType.HUNT_ATK]!);
  notePowers(
    player,
    SHOWN.map((type) => scores[type]!),
  );
  player.send(CardFormatCmd.MSG_ABI_CHANGE, { scores });
}

/** Those whose strength changed on their way in: features that enter after this one may still have something to settle. */
const untold = new WeakSet<Player>();

/**
 * Somebody who has entered is told at once. For anyone else the noted powers are dropped, and he
 * is put down in untold, so that the end of his entry can tell him.
 */
function powerChanged(player: Player): void {
  if (player.entered) {
    tellPower(player);
    return;
  }
  untold.add(player);
  // he may be away for long: it is worked out when somebody looks
  glanceOf(player).powers = null;
}

function tellRoutine(player: Player): void {
  const teams = teamsOf(player, ROUTINE);
  player.send(CardFormatCmd.MSG_FORMAT, { teams: [...teams].map(([type, team]) => asFormation(team, type)) });
  tellPower(player, teams);
}

/** Empties a saved line-up whose heroes may not fight there again. */
export function clearLineUp(player: Player, type: number): void {
  delete savedOf(player)[type];
  tellRoutine(player);
}

/** A mode says it again when hit points or hired heroes have changed. */
export function tellFullData(player: Player, types: readonly number[] = FULL_DATA): void {
  const teams = teamsOf(player, types);
  player.send(CardFormatCmd.MSG_ADVFORMAT, { data: [...teams].map(([type, team]) => asFullData(team, type)) });
}

/**
 * The ids of his own heroes in a line-up. Hired ones are left out, since their ids are numbered by
 * the lender and could equal one of his.
 */
const idsIn = (lineUp?: LineUp) => lineUp?.places.flatMap(({ id, lender }) => (lender ? [] : id)) ?? [];
const routineIds = (player: Player, types = ROUTINE) => types.flatMap((type) => idsIn(savedOf(player)[type]));

/** Those in routine line-ups or presets, which nothing uses up. */
const keptIds = (player: Player) => [...routineIds(player), ...routineIds(player, presetTypes(player))];
/**
 * Object keys are strings, hence the conversion. Any saved type from FmtType.PRESET upwards counts
 * as a preset, so no other type may be given a number in that range.
 */
const presetTypes = (player: Player) =>
  Object.keys(savedOf(player))
    .map(Number)
    .filter((type) => type >= FmtType.PRESET);

/** Who joins a team of the campaign leaves its other two, and so does any hero of his kind, or the same relic. */
function makeWayFor(player: Player, teams: readonly Team[], types: readonly number[]): void {
  // Signs are compared instead of ids, so another copy of a hero who joined has to leave too.
  const signs = teams.flatMap(({ members }) => members.map(({ hero }) => hero.sign));
  const relics = teams.flatMap((team) => team.relics);
  for (const type of FmtType.HUNT_NORMAL.filter((one) => !types.includes(one))) {
    const lineUp = savedOf(player)[type];
    if (!lineUp) continue;
    const staying = teamOf(player, type).members.filter(({ hero }) => !signs.includes(hero.sign));
    // The second and third teams may end up empty, but the main one may not; then the whole save
    // is refused.
    need(staying.length || type !== FmtType.HUNT_ATK, Code.NOBODY);
    lineUp.places = staying.map(({ held, cell }) => ({ id: held.cardonlyid, cell }));
    // A relic that was taken becomes 0 instead of being removed, so that the others keep their
    // slots.
    lineUp.relics = lineUp.relics.map((relic) => (relics.includes(relic) ? 0 : relic));
  }
}

/** All of them or none. */
function saveRoutine(player: Player, wishes: readonly pbSetFormation[]): void {
  const types = wishes.map(({ ftype }) => ftype);
  // An empty list is refused, and so is one that names a type twice, where the later wish would
  // silently replace the earlier.
  need(types.length && new Set(types).size === types.length, Code.NO_SUCH_TYPE);
  const campaign: Team[] = [];
  for (const wish of wishes) {
    const type = wish.ftype;
    need(ROUTINE.includes(type), Code.NO_SUCH_TYPE);
    const lineUp = lineUpIn(player, wish);
    const place = FmtType.HUNT_NORMAL.indexOf(type);
    // The place is 0 for the main team, 1 or 2 for the others of the campaign and -1 for any other
    // type. Only at 1 and 2 may a team be empty.
    const team = checkTeam(player, lineUp, { type, least: place > 0 ? 0 : 1 });
    if (place >= 0) campaign.push(team);
    // Stored before the remaining checks, because the count of heroes below reads the saved
    // line-ups. A refusal after this point has to undo it, which the rule of all or none depends
    // on.
    savedOf(player)[type] = lineUp;
  }
  checkApart(campaign);
  if (campaign.length) makeWayFor(player, campaign, types);
  // A hero who stands in several of these teams counts once. It comes after makeWayFor, so that
  // heroes who have just left a campaign team are not counted there.
  need(new Set(routineIds(player, OF_FREE_CHOICE)).size <= IN_ALL.most, IN_ALL.code);
  tellRoutine(player);
  // a team of the campaign may have changed the main one, which stands in for those that were never saved
  if (campaign.length) tellFullData(player);
  player.result(CardFormatCmd.RET_FORMAT, SAVED, { parm1: types[0] });
  for (const type of types) did(player, 'savedLineUp', { type });
}

/** Tells whether any of them stood anywhere. */
function takeOut(player: Player, ids: readonly number[]): boolean {
  const saved = savedOf(player);
  // Looks through all saved types, presets included, which is why three messages follow when
  // something was found.
  const touched = Object.entries(saved).filter(([, lineUp]) => idsIn(lineUp).some((id) => ids.includes(id)));
  for (const [type, lineUp] of touched) {
    // A hired hero stays even if his id is among those given, since it means a hero of the lender.
    lineUp.places = lineUp.places.filter(({ id, lender }) => lender || !ids.includes(id));
    // A line-up that loses its last hero is deleted, so that the type counts as never saved.
    if (!lineUp.places.length) delete saved[Number(type)];
  }
  if (!touched.length) return false;
  tellRoutine(player);
  tellFullData(player);
  tellPresets(player);
  return true;
}

/**
 * What others see of the shown teams. The heroes of a hidden team are left out of the list of
 * heroes, and one who stands in several teams is listed once.
 */
function display(person: Person) {
  const teams = SHOWN.map((type) => teamOf(person, type));
  const heroes = teams.flatMap(({ members, hidden }) => (hidden ? [] : members.map(({ held }) => held)));
  return {
    formations: [...new Set(heroes)].map(shownHero),
    formationOnlyIds: teams.map((team, i) => asDisplay(team, SHOWN[i]!)),
    formationggw: teams.map(({ relics }, i) => ({ belongtype: SHOWN[i], godweapons: asSlots(relics) })),
  };
}

/** Keeps the line-ups of every type, and says how strong they are. */
export const format: Feature = {
  after: ['card', 'tactical'],
  // A new player starts with a main team made from his first heroes, so the heroes and the tactics
  // must be there before: that is what `after` ensures.
  begin(player) {
    const tactic = usableTactic(player, DEFAULT_TACTIC)!;
    savedOf(player)[FmtType.HUNT_ATK] = lineUpFrom(player, heroesOf(player), tactic, player.zone.chance('companions'));
  },
  enter(player) {
    // The mark is cleared because tellRoutine is about to send the present power anyway. Whatever
    // changes after this is marked again and told in afterwards.
    untold.delete(player);
    tellRoutine(player);
    tellFullData(player);
  },
  afterwards(player) {
    if (untold.delete(player)) tellPower(player);
  },

  requests: {
    [CardFormatCmd.REQ_FORMAT]: (player, wish) => saveRoutine(player, [wish]),
    [CardFormatCmd.REQ_FORMAT_MULTI]: (player, { formations }) => saveRoutine(player, formations),
    [CardFormatCmd.REQ_ADVFORMAT](player, wish) {
      // The client counts these types from 0, while they are saved from FmtType.FULL_DATA on. The
      // answer gives back the client's own number.
      const type = FmtType.FULL_DATA + wish.formationtype;
      need(FULL_DATA.includes(type), FullDataCode.NO_SUCH_TYPE);
      const lineUp = lineUpIn(player, wish);
      checkTeam(player, lineUp, { type, codes: FullDataCode });
      savedOf(player)[type] = lineUp;
      tellFullData(player, [type]);
      player.result(CardFormatCmd.RET_ADVFORMAT, SAVED, { parm1: wish.formationtype });
      did(player, 'savedLineUp', { type });
    },
    [CardFormatCmd.REQ_DEL_CARD_FROM_ALL_FMT](player, { cardonlyid }) {
      const main = idsIn(savedOf(player)[FmtType.HUNT_ATK]);
      // Checked before anything is taken out, since the main team may not lose its only hero.
      need(main.length !== 1 || main[0] !== cardonlyid, LeaveCode.LAST_ONE);
      // All entries of the list are worked out, so each feature that can dismiss a hero does so.
      // Joining them with || would stop at the first that had him.
      const left = [
        takeOut(player, [cardonlyid]),
        ...player.game.features.having('dismiss').map(({ dismiss }) => dismiss(player, [cardonlyid])),
      ];
      need(left.includes(true), LeaveCode.IN_NONE);
      player.result(CardFormatCmd.REQ_DEL_CARD_FROM_ALL_FMT, SAVED);
    },
  },
  // The two ways of saving routine line-ups are answered under RET_FORMAT, in failure as in
  // success; any other refusal goes back under the command that was sent.
  refused(player, code, cmd) {
    const isSave = cmd === CardFormatCmd.REQ_FORMAT || cmd === CardFormatCmd.REQ_FORMAT_MULTI;
    player.result(isSave ? CardFormatCmd.RET_FORMAT : cmd, code);
  },

  deeds: {
    strengthChanged: powerChanged,
    // bonds and masters go by the player's level
    reachedLevel: powerChanged,
    // Heroes who are gone leave all line-ups; here it does not matter whether they stood in any,
    // so the result is dropped.
    lostHeroes: (player, { heroes }) =>
      void takeOut(
        player,
        heroes.map(({ cardonlyid }) => cardonlyid),
      ),
  },
  lineUps: { [FmtType.HUNT_ATK_1]: { isApart: true }, [FmtType.HUNT_ATK_2]: { isApart: true } },
  // Tells other features that a hero is in use when he stands in a routine line-up or a preset.
  // Those in full-data line-ups alone are not held by this.
  holds: (player, { cardonlyid }) => (keptIds(player).includes(cardonlyid) ? Hold.IN_TEAM : Hold.NONE),
  standing: { power: powerOf },
  might: (person) => ({ fightscore: shownPowersOf(person) }),
  display,

  // Gives a veteran the campaign teams that a resident-like roll of chance makes, replacing the
  // line-ups saved for the same types and leaving the rest.
  veteran(player) {
    Object.assign(savedOf(player), campaignLineUps(player, player.zone.chance('veteran', 'teams')));
  },
};
