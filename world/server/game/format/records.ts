// Teams as messages have them.

import { FmtType } from '#features/card/format/FmtType';
import { asSlots, CELLS } from '#features/card/format/formatRules';
import type {
  Partly,
  pbDisplayFormation,
  pbFormationTeam,
  pbFullDataFormationTeam,
  pbFullDataSingleTeamInfo,
} from '#game/kyr/netconnection/command';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shownHero } from '../card/index.ts';
import { Resident } from '../kit/index.ts';
import { relicOf } from '../relic/owned.ts';
import { rulesOf, type Team } from './teams.ts';

/** For its owner, who knows his heroes by their ids. */
export const asFormation = (
  { members, power, hidden, tactic, relics }: Team,
  ftype: number,
): Partly<pbFormationTeam> => ({
  ftype,
  fightscore: power,
  ishide: hidden,
  zhenfatype: tactic,
  godweapons: asSlots(relics),
  infos: members.map(({ held, cell }) => ({ cardonlyid: held.cardonlyid, belongtype: ftype, postype: cell })),
});

/** With its heroes whole, and their hit points. */
export function asFullData(team: Team, type: number = FmtType.FULL_DATA): Partly<pbFullDataFormationTeam> {
  // The team arrives already worked out, and what follows only reads it, so the caller's team
  // stays as it was.
  const { person, members, power, tactic } = team;
  // An index for which relicOf finds no record is still sent, with nothing but its number, so a
  // slot isn't left out of the message for want of one.
  const [pos1, pos2, pos3] = team.relics.map((index) => relicOf(person, index) ?? { index });
  // A type without rules of its own gives an empty object here, so hpOf is then undefined.
  const { hpOf } = rulesOf(person, type);
  return {
    formationType: type - FmtType.FULL_DATA,
    publicinfo: { zhenfatype: tactic },
    godweapons: { pos1, pos2, pos3 },
    fightscoreval: power,
    isempty: members.length === 0,
    cardinfos: members.map((member) => {
      // Residents are passed over because hpOf takes only a Player. An undefined result also means
      // an unhurt hero.
      const left = person instanceof Resident ? undefined : hpOf?.(person, member);
      // With ?? a hero who has 0 left stays at 0, where || would give him his full hit points
      // back. Fractions are dropped: 812.7 becomes 812.
      const curhp = Math.floor(left ?? member.attrs[AttrType.MAX_HP]!);
      // The default applies where no lender is set, so own heroes go out under their owner's id
      // and hired ones under their lender's.
      const { owner, lender = owner.id, cell, held, skin } = member;
      return { playeronlyid: lender, cardpos: cell, cardinfo: shownHero(held), curhp, fashionindex: skin };
    }),
  };
}

/** The same, as the leagues tell it. */
export function asTeamInfo(team: Team): Partly<pbFullDataSingleTeamInfo> {
  // No type is passed, so hit points follow whatever rules FULL_DATA has.
  const { cardinfos, godweapons, fightscoreval } = asFullData(team);
  return { cardinfos, godweapon: godweapons, zhenfatype: team.tactic, fightscoreval };
}

/** On its owner's card. */
export const asDisplay = ({ members, power, hidden, tactic }: Team, fType: number): pbDisplayFormation => ({
  fType,
  scoreVal: power,
  ishide: hidden,
  zhenfatype: tactic,
  onlyId: CELLS.map((cell) => (!hidden && members.find((one) => one.cell === cell)?.held.cardonlyid) || 0),
});
