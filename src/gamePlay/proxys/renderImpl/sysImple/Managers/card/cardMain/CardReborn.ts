import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { yingxiongchongshengUI } from '#ui/yingxiongchongshengUI';
import { ItemGetPanel } from '../../item/ItemGetPanel.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { getBackItems } from '../backItems.ts';
import { CardCmd, RebornCode } from '../CardCmd.ts';
import type { Card } from '../cardBase/Card.ts';
import { isInCrystal } from '../cardBase/holds.ts';
import { asItem } from './purse.ts';
import { REBIRTHS_A_DAY, spentOn } from './refundRules.ts';
import { wornBy } from './worn.ts';

const Text = { NEVER_RAISED: 13, IN_CRYSTAL: 93, WHAT_IT_DOES: 808 } as const;

/** The text that says why a hero can't be reborn. */
export function hindranceOf(card: Card): number | undefined {
  if (isInCrystal(card)) return Text.IN_CRYSTAL;
  return card.Level <= 1 ? Text.NEVER_RAISED : undefined;
}

/** A hero goes back to its first level, and gives back what it has cost and what it wears. */
export class CardReborn extends ManagerBase<yingxiongchongshengUI> {
  private card!: Card;
  /** What the hero wore that is being reborn. */
  private worn: readonly Item[] = [];

  constructor() {
    super(yingxiongchongshengUI, { free: true, single: false });
  }

  override initManager(): void {
    this.listen([UINotice.VCT_REBORN_TIMES, UINotice.MASTER_BASE_ATTRI_CHANGE], this.redraw);
    this.listen(CardCmd.BAG_REFRESH, () => {
      if (this.isOpenOrComing && (this.card.disposed || hindranceOf(this.card))) this.closeMe();
      else this.redraw();
    });
    this.onResult(CardCmd.REQ_CARD_REBORN, RebornCode.DONE, (result) =>
      ItemGetPanel.getMe().showPanel(getBackItems(result, this.worn)),
    );
  }

  /** Opens for a hero that can be reborn, and otherwise says why not. */
  offer(card: Card): void {
    const hindrance = hindranceOf(card);
    if (hindrance) SendMsgTools.msgByID(hindrance);
    else this.open(card);
  }

  open(card: Card): void {
    this.card = card;
    this.openMe();
  }

  /** Until one rebirth has been told, its hero would be shown as he was, and the next one's gear taken for his. */
  override beforeOpen(): boolean {
    return !this.isOnItsWay(CardCmd.REQ_CARD_REBORN);
  }

  override initPanel(): void {
    this.view.btnDone.on('tap', this, this.confirm);
  }

  override draw(): void {
    const { view, card } = this;
    const limit = this.getGpV(REBIRTHS_A_DAY);
    const left = Math.max(0, limit - CoinType.getCoinNum(CoinType.REBORN_TIMES));
    const worn = wornBy(card);
    view.listItems.array = [...spentOn(card.hero).map(asItem), ...worn];
    view.labDesc.visible = worn.length > 0;
    view.htmlDesc.html = StrTools.formatHTMLById(Text.WHAT_IT_DOES, [`${left}/${limit}`]);
    view.btnDone.disabled = left === 0;
  }

  private confirm(): void {
    this.worn = wornBy(this.card);
    this.request(CardCmd.REQ_CARD_REBORN, { cardonlyid: Number(this.card.OnlyID) });
    this.closeMe();
  }
}
