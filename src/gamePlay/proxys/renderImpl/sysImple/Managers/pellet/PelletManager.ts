/*
 * Shows the potions for one hero's star with the attributes gained from them, and sends the
 * requests to drink more. openCard sets the hero before opening, and the drawing and the request
 * rely on that. Nothing about the potions is stored: each draw derives them from the hero again,
 * after a change of the bag or a card too. The answer to a request only produces a message here.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongyangchengUI } from '#ui/yingxiongyangchengUI';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { StarUp } from '../card/StarUp.ts';
import { sumAttrs } from '../card/strength/strength.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { PelletCmd } from './PelletCmd.ts';
import { attrsOfPotions, type Potion, potionsOf, usesLeft } from './pelletRules.ts';

/** The potions that one hero drinks for good, as many as its star allows. */
export class PelletManager extends ManagerBase<yingxiongyangchengUI> {
  /**
   * Unset until the first openCard. potionOf, draw and reqUse read it without a check.
   */
  private card?: Card;

  constructor() {
    super(yingxiongyangchengUI, { free: true });
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, CardCmd.CARD_REFRESH], this.redraw);
    this.listen(PelletCmd.RET_USE, ({ thecode }) => SendMsgTools.msgByOper(PelletCmd.RET_USE, thecode));
  }

  openCard(card: Card): void {
    this.card = card;
    this.openMe();
  }

  /** The frame of heroes asks this for the one that it shows, whenever that or the bag has changed. */
  checkTips({ hero }: Card): boolean {
    // A potion counts only if the hero may still drink it and the bag holds at least one.
    const found = potionsOf(hero).some((potion) => usesLeft(potion) && CoinType.getItemNum(potion.tpl.itemID));
    // Sent when nothing was found too, so that both dots go out again. The answer concerns the
    // card passed in, not the one on show.
    for (const type of [RDType.TAB_CARD_SET, RDType.PELLET]) RDBinder.sendTip(this, type, found);
    return found;
  }

  /** As the hero on show has it now. */
  potionOf(itemId: number): Potion | undefined {
    return potionsOf(this.card!.hero).find(({ tpl }) => tpl.itemID === itemId);
  }

  /**
   * Refuses to open before a hero was chosen, since draw could not do without one.
   */
  override beforeOpen(): boolean {
    return this.card !== undefined;
  }

  override draw(): void {
    const { view } = this;
    const { hero } = this.card!;
    const potions = potionsOf(hero);
    view.listItem.array = potions;
    // Several potions can give the same attribute, so their entries are summed for the list.
    view.listAttr.array = sumAttrs([attrsOfPotions(hero)]);
    view.boxPotions.visible = potions.length > 0;
    view.boxEmpty.visible = !potions.length;
    view.labMore.visible = StarUp.canUpStar(this.card!.CardID);
  }

  /**
   * Acts for the hero on show and does not check the count. PelletItemTips does that before it
   * calls.
   */
  reqUse(danyaoID: number, count: number): void {
    this.request(PelletCmd.REQ_USE, { cardonlyid: Number(this.card!.OnlyID), danyaoID, count }, PelletCmd.RET_USE);
  }
}
