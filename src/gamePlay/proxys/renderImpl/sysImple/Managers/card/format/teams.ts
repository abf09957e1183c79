// The forms in which the client keeps and edits a team, and the ways between them and the messages.
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type {
  Partly,
  pbFormationTeam,
  pbFullDataFormationTeam,
  pbFullDataSingleTeamInfo,
  pbSetFormation,
  pbSetFullDataFormation,
  pbSingleGodWeaponEx,
  stFormationGodWeapon,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { getHireOnlyID, getSrcOnlyID } from '../hiredHeroes.ts';
import { FmtType } from './FmtType.ts';
import { asSlots, relicsIn } from './formatRules.ts';
import { DEFAULT_TACTIC } from './tactical/tacticRules.ts';

/** A hero on a cell. */
export interface Slot {
  /** That of a hired hero names its owner too. */
  readonly cardonlyid: Id;
  readonly belongtype: number;
  /** -1 is off the grid. */
  readonly postype: number;
  readonly playeronlyid?: Id;
  /** Of a team that came with its heroes whole: the id in its owner's bag, and the hit points. */
  readonly oCardonlyid?: number;
  readonly curhp?: number;
}

/** A team as the server last told it. */
export interface StoredTeam {
  readonly infos: readonly Slot[];
  /** The relics by slot, 0 for an empty one. */
  readonly godweapon: readonly number[];
  readonly zhenfatype: number;
  readonly fightscore: number;
  readonly ishide: boolean;
}

/** A team in the editor, as its opener gets it back. */
export interface EditedTeam {
  /** By cell. */
  infos: (Slot | undefined)[];
  godweapon: number[];
  zhenfatype: number;
  fightscore: number;
  ishide: boolean;
}

/** A team that names its heroes by their ids: from a message, from the store, or made by a feature. */
export interface PlainTeam extends Partial<Pick<pbFormationTeam, 'zhenfatype' | 'fightscore' | 'ishide'>> {
  infos: readonly Slot[];
  godweapons?: Partial<stFormationGodWeapon> | null;
  godweapon?: number | readonly number[] | Partial<stFormationGodWeapon> | null;
}

export type FullDataTeam = pbFullDataFormationTeam | pbFullDataSingleTeamInfo;

export const NO_TEAM: StoredTeam = {
  infos: [],
  godweapon: [],
  zhenfatype: DEFAULT_TACTIC,
  fightscore: 0,
  ishide: false,
};

/** Either form of a team, in the one that the client works with. */
export function toStoredTeam(team: PlainTeam | FullDataTeam, type: number = FmtType.NONE): StoredTeam {
  return 'cardinfos' in team ? fromFullData(team, type) : fromPlain(team);
}

function fromPlain({ infos, godweapon, godweapons, zhenfatype, fightscore, ishide = false }: PlainTeam): StoredTeam {
  // a number there is what messages have kept of the time when a team had one relic
  const relics = godweapons ?? (typeof godweapon === 'number' ? null : godweapon);
  return {
    infos,
    godweapon: relics && 'length' in relics ? relics : relicsIn(relics),
    zhenfatype: zhenfatype || DEFAULT_TACTIC,
    fightscore: Number(fightscore ?? 0),
    ishide,
  };
}

function fromFullData(team: FullDataTeam, belongtype: number): StoredTeam {
  const [relics, tactic]: [pbSingleGodWeaponEx | null, number | undefined] =
    'publicinfo' in team ? [team.godweapons, team.publicinfo?.zhenfatype] : [team.godweapon, team.zhenfatype];
  return {
    infos: team.cardinfos.flatMap(({ cardinfo, cardpos, playeronlyid, curhp }) => {
      if (!cardinfo?.cardonlyid) return [];
      const oCardonlyid = cardinfo.cardonlyid;
      const cardonlyid = getHireOnlyID(oCardonlyid, playeronlyid);
      return { cardonlyid, postype: cardpos, belongtype, playeronlyid, oCardonlyid, curhp };
    }),
    godweapon: [relics?.pos1, relics?.pos2, relics?.pos3].map((relic) => relic?.index ?? 0),
    zhenfatype: tactic || DEFAULT_TACTIC,
    fightscore: Number(team.fightscoreval),
    ishide: false,
  };
}

/** Its heroes, in the order of their cells. */
export const slotsOf = (team: EditedTeam): Slot[] => team.infos.filter((slot) => slot !== undefined);

/** A team of the player's own heroes, as it is saved. */
export function toFormation(team: EditedTeam, ftype: number): pbSetFormation {
  return {
    ftype,
    cardids: slotsOf(team).map(({ cardonlyid, postype }) => ({
      cardonlyid: Number(cardonlyid),
      belongtype: ftype,
      postype,
    })),
    godweaponindex: asSlots(team.godweapon),
    zhenfatype: team.zhenfatype,
    ishide: team.ishide,
  };
}

/**
 * A team that may hold others' heroes, as it is saved. `ownerOf` turns an owner's id into the one that the server knows.
 * `formationtype` is 0 where the message itself says what the team is for.
 */
export function toFullData(
  team: EditedTeam,
  formationtype = 0,
  ownerOf: (owner: Id) => Id = (owner) => owner,
): Partly<pbSetFullDataFormation> {
  return {
    formationtype,
    setinfos: slotsOf(team).map(({ playeronlyid, cardonlyid, postype }) => ({
      playeronlyid: ownerOf(playeronlyid || LoginInfo.loginOnlyID),
      cardonlyid: Number(getSrcOnlyID(cardonlyid)),
      cardpos: postype,
    })),
    godweaponindex: asSlots(team.godweapon),
    zhenfatype: team.zhenfatype,
  };
}
