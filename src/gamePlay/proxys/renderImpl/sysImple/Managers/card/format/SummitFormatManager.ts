import type { Partly, pbSetFullDataFormation } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { LIMITED_OWNER, SummitCmd } from '../../summit/SummitCmd.ts';
import { getSrcOnlyID } from '../shownHeroes.ts';
import { FmtType } from './FmtType.ts';
import { asSlots } from './formatRules.ts';
import { SpecialFormatManager } from './SpecialFormatManager.ts';
import { type EditedTeam, slotsOf } from './teams.ts';

const EMPTY_TEAM = 1775;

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
    else
      this.request(SummitCmd.REQ_SUMMIT, {
        operate: SummitCmd.REQ_SUMMIT_TYPE_FORMAT,
        teaminfo: teams.map(asSummitTeam),
      });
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
