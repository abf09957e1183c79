/*
 * A row of the guild list with a button to apply. It checks the player's level and power against
 * the guild's limits, colours each limit by the result, and blocks the button when applying could
 * not succeed or has already been done.
 */
import type { Touch } from '#engine';
import type { stClanSynopsisForApply } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { ClanBoxUI } from '#ui/cells/ClanBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { GREY, LACKING } from '../clanWords.ts';

/** A guild that one might join. */
export class ClanBox extends ClanBoxUI<stClanSynopsisForApply> {
  override onAwake(): void {
    this.btnApply.on('tap', this, (touch: Touch) => {
      // Keeps the tap on the button from also reaching whatever holds it.
      touch.stop();
      SysRef.clanManager.apply(this.dataSource!.ClanInfo!.clanID);
    });
  }

  protected override showData({ ClanInfo, combatLimit, levLimit, apply }: stClanSynopsisForApply): void {
    const { strClanName, strClanMasterName, clanLevel, clanMember, clanMemberMax } = ClanInfo!;
    const isOldEnough = MyLogicData.getLevel() >= levLimit;
    const isStrongEnough = MyLogicData.getCP() >= combatLimit;
    this.labName.text = strClanName;
    this.master.text = strClanMasterName;
    this.lev.text = clanLevel;
    this.num.text = `${clanMember}/${clanMemberMax}`;
    // A limit of 1 or less shuts nobody out, so it is not shown.
    this.imgCond.visible = this.condi2.visible = levLimit > 1;
    this.condi2.text = `≥${levLimit}`;
    this.condi2.color = isOldEnough ? GREY : LACKING;
    this.labPower.visible = this.condi1.visible = combatLimit > 0;
    this.condi1.text = `≥${StrTools.getCurrencyStr(combatLimit)}`;
    this.condi1.color = isStrongEnough ? GREY : LACKING;
    this.btnApply.label = apply ? '已申请' : '申请';
    // One reason is enough: 30 of 30 members disables it even for a player who meets both limits.
    this.btnApply.disabled = apply || clanMember >= clanMemberMax || !isOldEnough || !isStrongEnough;
  }
}
