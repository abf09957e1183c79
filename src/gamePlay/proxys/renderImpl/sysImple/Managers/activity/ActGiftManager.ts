import { report } from '#engine';
import type { giftPackInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { dianjiang1UI } from '#ui/dianjiang1UI';
import { ManagerBase } from '../ManagerBase.ts';
import { packOf } from '../recharge/tiers.ts';
import type { PackOffer } from './ActGiftBox.ts';
import { ActivityCmd } from './ActivityCmd.ts';
import { type RmbTpl, UNLIMITED } from './tpl/RmbTpl.ts';

const RESETS_DAILY = 1503;

/** Those with a limit first, then those without, then what is sold out. */
const rankOf = ({ left }: PackOffer) => (left === 0 ? 2 : Number(left === Infinity));

/** The popup in which an event sells its packs. It also knows for everybody how often each pack was bought. */
export class ActGiftManager extends ManagerBase<dianjiang1UI> {
  readonly giftInfos = new Map<number, giftPackInfo>();
  private gifts: readonly number[] = [];
  private title = '';
  private restTip = '';

  constructor() {
    super(dianjiang1UI, { free: true, forToday: true });
  }

  override initManager(): void {
    this.listen(ActivityCmd.PACKS_BOUGHT, ({ info }) => {
      for (const bought of info) this.giftInfos.set(bought.giftPackIndex, bought);
      this.redraw();
    });
  }

  /** With `isRest` a note tells when the packs can be bought anew. */
  open(
    gifts: readonly number[],
    isRest: boolean | number = false,
    title = 'img_dxlb.png',
    restTipId = RESETS_DAILY,
  ): void {
    this.gifts = gifts;
    this.title = title;
    this.restTip = isRest ? StrTools.toStr(restTipId) : '';
    this.openMe();
  }

  /** How often a pack can still be bought. */
  leftOf({ rechargeId, limitCnt }: RmbTpl): number {
    if (limitCnt === UNLIMITED) return Infinity;
    return Math.max(0, limitCnt - (this.giftInfos.get(rechargeId)?.giftPackCount ?? 0));
  }

  /** Packs in the order in which lists show them. */
  offersOf(gifts: readonly number[]): PackOffer[] {
    const offers = gifts.flatMap((id) => {
      const tpl = packOf(id);
      if (!tpl) report(new Error(`there is no pack ${id}`), 'the packs of an event');
      return tpl ? { tpl, left: this.leftOf(tpl) } : [];
    });
    return offers.sort((a, b) => rankOf(a) - rankOf(b) || a.tpl.sort - b.tpl.sort);
  }

  override draw(): void {
    const { imgTitle, labDesc, listGift } = this.view;
    if (this.title) imgTitle.skin = getFullResUrl('uiACBase', this.title);
    labDesc.text = this.restTip;
    listGift.array = this.offersOf(this.gifts);
  }
}
