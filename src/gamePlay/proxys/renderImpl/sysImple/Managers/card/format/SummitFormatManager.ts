import type { Partly, pbSetFullDataFormation } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getSrcOnlyID } from '../shownHeroes.ts';
import { FmtType } from './FmtType.ts';
import { asSlots } from './formatRules.ts';
import { SpecialFormatManager } from './SpecialFormatManager.ts';
import { type EditedTeam, slotsOf } from './teams.ts';

const EMPTY_TEAM = 1775;
const SUMMIT = { cmd: '2.182', setTeams: 3 } as const;
/** The owner of the heroes that the summit lends: among the candidates, and to the server. */
export const LIMITED_OWNER = { here: -100, onWire: 1 } as const;

/** The editor of modes that field several teams. Where its opener doesn't save them, they are the summit league's. */
export class SummitFormatManager extends SpecialFormatManager {
  override get isMultiTeam(): boolean {
    return Boolean(this.args.teamCnt);
  }

  override reqSave(): void {
    if (this.args.reqSaveFunc) {
      super.reqSave();
      return;
    }
    const teams = this.getFmtData().slice(0, this.teamCnt1);
    if (teams.some((team) => slotsOf(team).length === 0)) SendMsgTools.msgByID(EMPTY_TEAM);
    else this.request(SUMMIT.cmd, { operate: SUMMIT.setTeams, teaminfo: teams.map(asSummitTeam) });
  }
}

function asSummitTeam(team: EditedTeam): Partly<pbSetFullDataFormation> {
  return {
    formationtype: FmtType.SUMMIT - FmtType.FULL_DATA,
    setinfos: slotsOf(team).map(({ cardonlyid, playeronlyid, postype }) => ({
      playeronlyid: playeronlyid === LIMITED_OWNER.here ? LIMITED_OWNER.onWire : playeronlyid,
      cardonlyid: Number(getSrcOnlyID(cardonlyid)),
      cardpos: postype,
    })),
    godweaponindex: asSlots(team.godweapon),
    zhenfatype: team.zhenfatype,
  };
}
