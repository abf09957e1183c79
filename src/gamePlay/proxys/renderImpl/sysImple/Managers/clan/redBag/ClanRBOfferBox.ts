/*
 * Fills the row of a packet kind that the player may send. The type in its table row decides the
 * layout: welfare packets get a send button and a count of those held, recharge packets a progress
 * bar.
 */
import { ClanRBOfferBoxUI } from '#ui/cells/ClanRBOfferBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { clanPicture } from '../clanWords.ts';
import { ClanRedBagType } from './ClanRBCmd.ts';
import type { ClanRedBagTpl } from './packetRules.ts';

/** A kind of packet that the player may send. */
export interface PacketOffer {
  tpl: ClanRedBagTpl;
  /** How many of them: today, or for welfare from his hand. */
  canNum: number;
  /**
   * Matters for recharge packets alone, and counts as 0 when left out.
   */
  rechargeVal?: number;
  isSelected?: boolean;
}

export class ClanRBOfferBox extends ClanRBOfferBoxUI<PacketOffer> {
  override onAwake(): void {
    this.send.on('tap', this, () => SysRef.clanRedBagManager.sendWelfare(this.dataSource!));
  }

  protected override showData({ tpl, canNum, rechargeVal = 0, isSelected = false }: PacketOffer): void {
    const { type, desc, namepic, condParm } = tpl;
    const isWelfare = type === ClanRedBagType.WELFARE;
    this.imgSelect.visible = isSelected;
    this.imgName.skin = namepic ? clanPicture(namepic) : '';
    this.labDesc.text = desc;
    this.labCan.text = `${isWelfare ? '持有' : '今日可发'} ${canNum}`;
    this.send.visible = isWelfare;
    this.send.gray = canNum <= 0;
    this.barRecharge.visible = this.labRecharge.visible = type === ClanRedBagType.RECHARGE;
    if (type !== ClanRedBagType.RECHARGE) return;
    // Shows what is left over after the full steps: 250 with a condParm of 100 fills half the bar
    // and reads 50/100, while exactly 200 starts again at 0.
    this.barRecharge.value = (rechargeVal % condParm) / condParm;
    this.labRecharge.text = `${rechargeVal % condParm}/${condParm}`;
  }
}
