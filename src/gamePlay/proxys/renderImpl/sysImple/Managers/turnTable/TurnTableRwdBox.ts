/*
 * Draws one spin-count reward with its claimed and claimable state, and decides what a tap on it
 * does: a notice if claimed, a claim if due, else the tips of the item.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TurnTableRwdBoxUI } from '#ui/cells/TurnTableRwdBoxUI';
import { SysRef } from '../../SysRef.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import type { LuckReward } from './wheelRules.ts';

const CLAIMED = 20;

/** A reward for so many spins. */
export class TurnTableRwdBox extends TurnTableRwdBoxUI<LuckReward> {
  override onAwake(): void {
    this.on('tap', this, this.tapped);
  }

  protected override showData({ rwd, luck, canGet, hasGet }: LuckReward): void {
    this.ctn.dataSource = rwd;
    this.cnt.text = luck;
    this.imgState.skin = getFullResUrl('uiACBase', canGet ? 'img_gezi2.png' : 'img_notselect.png');
    this.tip.visible = canGet && !hasGet;
    this.gray = hasGet;
  }

  private tapped(): void {
    const reward = this.dataSource!;
    // `canGet` stays true after claiming, since it only compares spins with `luck`, so `hasGet`
    // must be asked first.
    if (reward.hasGet) SendMsgTools.msgByID(CLAIMED);
    else if (reward.canGet) SysRef.turnTableManager.claim(reward);
    else SItemTips.showTips(reward.rwd);
  }
}
