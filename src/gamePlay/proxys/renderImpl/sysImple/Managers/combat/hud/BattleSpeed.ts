import { battleClock, type Image, localStore, sound } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TplParser } from '#game/resource/pattern/TplParser';
import { SysRef } from '../../../SysRef.ts';
import { MapActType } from '../../map/MapActType.ts';
import { MapSwitchTool } from '../../map/MapSwitchTool.ts';
import { VipPrivilegeType } from '../../vip/VipPrivilegeType.ts';
import { waysTo } from './skipping.ts';

/** By the index of a speed, which is its factor less one. */
const PICTURES = ['2times.png', '4times.png', '1time.png', 'sbtn_x4.png', 'sbtn_x5.png'];
/** Only the modes that begin with it have it, and it is never kept. */
const FASTEST = 4;
/** The speeds that have to be earned: by the stage in a global parameter, or by a privilege of this VIP level. */
const GATES: Record<number, { parameter: number; privilege: number; vip: number }> = {
  2: { parameter: 840, privilege: VipPrivilegeType.SPEED3, vip: 1 },
  3: { parameter: 890, privilege: VipPrivilegeType.SPEED4, vip: 6 },
};
const THEN_SPEED = 1323;

const storageKey = () => `${LoginInfo.loginOnlyID}combatSpeed`;

/** How fast battles run. The player's choice is kept on his device. */
export class BattleSpeed {
  index = -1;
  /** A further factor on the battle clock. */
  rate = 1;
  /** He has been told what the next speed takes: another tap begins again with the slowest. */
  refused = false;
  private kept = 0;
  private picture?: Image;

  bind(picture: Image): void {
    const stored = Number(localStore.get(storageKey()));
    this.kept = PICTURES[stored] ? stored : 0;
    this.picture = picture;
  }

  set(index: number, keep: boolean, force = false, ignoreRate = false): void {
    if (index === this.index && !force) return;
    this.index = index;
    battleClock.scale = (index + 1) * (ignoreRate ? 1 : this.rate);
    // a faster sound is a higher one: at five times its pace hardly anybody could hear a sword
    sound.rate = Math.sqrt(index + 1);
    if (this.picture) this.picture.skin = getFullResUrl('uiAtlasClip', 'zhandou', PICTURES[index]);
    if (!keep) return;
    this.kept = index;
    localStore.set(storageKey(), String(index));
  }

  /** The speed that belongs to what is on the screen. */
  restore(hudIsOpen: boolean): void {
    if (!hudIsOpen || MapSwitchTool.isInAct(MapActType.AUTO_HUNT)) this.set(0, false, true, true);
    else this.set(this.hasFastest ? FASTEST : this.kept, false, true);
  }

  next(): void {
    const wanted = this.index + 1;
    if (wanted === FASTEST && this.hasFastest) this.set(FASTEST, false);
    else if (wanted >= FASTEST) this.set(0, true);
    else {
      const refusal = refusalOf(wanted);
      if (!refusal) this.set(wanted, true);
      else if (this.refused) this.set(0, true);
      else SendMsgTools.message(refusal);
      if (refusal) this.refused = !this.refused;
    }
  }

  private get hasFastest(): boolean {
    return SysRef.combatChlgManager.curField?.isFastest ?? false;
  }

  togglePause(): void {
    battleClock.scale = battleClock.scale ? 0 : Math.max(0, this.index) + 1;
  }
}

function refusalOf(index: number): string | undefined {
  const gate = GATES[index];
  if (!gate || SysRef.vipManager.getSPValueByType(gate.privilege)) return undefined;
  const stage = TplParser.getIns().getGpV(gate.parameter);
  if (SysRef.campaign.stageID >= stage) return undefined;
  return StrTools.toStr(THEN_SPEED, [...waysTo(stage, gate.vip), index + 1]);
}
