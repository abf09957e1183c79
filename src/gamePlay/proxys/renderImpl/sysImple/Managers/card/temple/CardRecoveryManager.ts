import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { splitAsItems } from '#game/resource/pattern/itemLists';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongshendianzi3UI } from '#ui/yingxiongshendianzi3UI';
import { FunID } from '../../funcOpen/FunID.ts';
import { heldOf } from '../../item/holdings.ts';
import { ItemGetPanel } from '../../item/ItemGetPanel.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { nameOf } from '../../shop/money.ts';
import { GetWayTip } from '../../tips/GetWayTip.ts';
import { ItemTips } from '../../tips/ItemTips.ts';
import { getBackItems } from '../backItems.ts';
import { CardCamp } from '../CardCamp.ts';
import { CardCmd } from '../CardCmd.ts';
import { CardJob } from '../CardJob.ts';
import type { Card } from '../cardBase/Card.ts';
import { HeroFigure } from '../cardMain/HeroFigure.ts';
import { affords, type Price } from '../cardMain/levelRules.ts';
import { asItem } from '../cardMain/purse.ts';
import { wornBy } from '../cardMain/worn.ts';
import { StarUp } from '../StarUp.ts';
import { CardRecoveryBag } from './CardRecoveryBag.ts';
import { CardRecoveryConfirm } from './CardRecoveryConfirm.ts';
import { ERollBackType, GP_ROLLBACK_ITEM, RollbackCode, TempleTab } from './TempleCmd.ts';
import { TemplePage } from './TemplePage.ts';
import { priceOfRollback, ROLLBACK_TO, rollbackKindOf } from './templeRules.ts';

const Text = { TOO_POOR: 1103, NO_HERO: 1110, LEVEL: 1111, NORMAL: 1139, SENIOR: 1140, HELP: 1280 } as const;
/** Global parameters: what is listed before a hero is chosen, and the item that senior rollbacks cost. */
const GP_EXAMPLES = 350;

interface Preview {
  card: Card;
  /** That would be left to it. */
  level: number;
  /** As it was offered: the hero's new star comes before the result does. */
  price: Price;
  items: readonly Item[];
}

/** A hero goes back to a lower star, and gives back what it was fed since. */
export class CardRecoveryManager extends TemplePage<yingxiongshendianzi3UI> {
  /** The hero whose preview is on its way. */
  private asked?: Card;
  private shown?: Preview;
  private figure!: HeroFigure;
  /** The tab, and perhaps the hero, for which it is being opened. */
  declare protected errand?: { kind: number; card?: Card };

  readonly getBackItems = getBackItems;

  constructor() {
    super(yingxiongshendianzi3UI, TempleTab.ROLLBACK, { funcId: FunID.HEROROLLBACK });
  }

  override initManager(): void {
    // a hero that leaves the crystal before its rollback falls to its own level
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, CardCmd.CARD_REFRESH], this.redraw);
    this.onResult(CardCmd.REQ_CARD_BACK, 'any', this.takePreview);
    this.onResult(CardCmd.REQ_CARD_RECOVERY, RollbackCode.DONE, (result) => {
      // he may have chosen another one since, which still has all of its stars
      const isShown = this.asked?.CardID === Number(result.p1);
      ItemGetPanel.getMe().showPanel(getBackItems(result, isShown ? this.shown?.items : []));
      if (isShown) this.refreshShowRecoveryCard();
    });
  }

  /** For whoever comes by the item that senior rollbacks cost. */
  openSenior(): void {
    this.openOn(ERollBackType.ERBT_HIGH);
  }

  /** For whoever comes from a hero, who is chosen then if there is a rollback for his star. */
  openFor(card: Card): void {
    const kind = rollbackKindOf(card.Star, (id) => this.getGpV(id));
    if (kind === undefined) this.openOn(ERollBackType.ERBT_NORMAL);
    else this.openOn(kind, card);
  }

  private openOn(kind: number, card?: Card): void {
    this.comeFor({ kind, card }, () => this.leadHere());
  }

  /** Turns to this hero, as soon as the server has said what it would give back; or to none. */
  refreshShowRecoveryCard(card?: Card): void {
    this.asked = this.isOpen ? card : undefined;
    this.shown = undefined;
    if (this.asked) this.sendRpcNotice(CardCmd.REQ_CARD_BACK, { cardonlyid: Number(this.asked.OnlyID) });
    this.redraw();
  }

  private takePreview(result: OperResult): void {
    const card = this.asked;
    const isForIt = result.dwRet === RollbackCode.DONE && StarUp.getSign(Number(result.p1)) === card?.Sign;
    this.shown =
      card && isForIt
        ? {
            card,
            level: Number(result.p2),
            price: priceOfRollback(card.Star, this.kind) ?? { type: this.currency, value: 0 },
            items: getBackItems(result, wornBy(card)),
          }
        : undefined;
    this.redraw();
  }

  private get kind(): number {
    return this.view.tabRecover.selectedIndex;
  }

  get isNormal(): boolean {
    return this.kind === ERollBackType.ERBT_NORMAL;
  }

  /** What this kind of rollback costs. */
  private get currency(): number {
    return this.isNormal ? CoinType.YB : this.getGpV(GP_ROLLBACK_ITEM);
  }

  private get currencyItem(): Item {
    return asItem({ type: this.currency, value: 1 });
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.figure = new HeroFigure(view.boxModel);
    view.tabRecover.on('change', this, () => this.refreshShowRecoveryCard());
    for (const way of [view.imgOpenCard, view.btnChange, view.btnCard])
      way.on('tap', this, () => CardRecoveryBag.getMe().open(this.kind, this.shown?.card));
    view.btnRecover.on('tap', this, this.askToConfirm);
    view.btnHelp.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnGetWay.on('tap', this, () => GetWayTip.getMe().openID(this.currencyItem.dwBaseId));
    view.boxOwned.on('tap', this, () => ItemTips.getMe().openId(this.currencyItem.dwBaseId));
  }

  override preOpen(): void {
    this.view.tabRecover.selectedIndex = ERollBackType.ERBT_NORMAL;
  }

  override afterOpen(): void {
    const { errand } = this;
    if (!errand) return;
    this.view.tabRecover.selectedIndex = errand.kind;
    this.refreshShowRecoveryCard(errand.card);
  }

  override afterClose(): void {
    this.refreshShowRecoveryCard();
  }

  override draw(): void {
    const { view, shown, isNormal } = this;
    view.labTip.text = StrTools.toStr(isNormal ? Text.NORMAL : Text.SENIOR);
    view.imgOwned.resID = this.currencyItem.baseInfo!.icon || '';
    view.labOwned.text = StrTools.getCurrencyStr(heldOf(this.currency));
    view.imgOpenCard.visible = view.btnRecover.gray = !shown;
    view.boxHero.visible = view.boxCost.visible = shown !== undefined;
    view.listItems.array = shown?.items ?? splitAsItems(this.getGpS(GP_EXAMPLES));
    if (shown) this.drawHero(shown);
  }

  private drawHero({ card, level, price }: Preview): void {
    const { view } = this;
    view.imgCamp.skin = getFullResUrl('uiACBase', CardCamp.getFlagRes(card.Camp));
    view.imgJob.skin = CardJob.getBaseIcon(card.Job);
    view.labName.text = card.Name;
    view.labLevel1.text = `${card.Level}级`;
    view.labLevel2.text = StrTools.toStr(Text.LEVEL, [level]);
    view.listStar1.dataSource = card;
    view.listStar2.Star = this.getGpV(ROLLBACK_TO[this.kind]!.star);
    view.boxCost.setItem(price, this.isNormal);
    this.figure.show(card);
  }

  private askToConfirm(): void {
    const { shown } = this;
    if (!shown) SendMsgTools.msgByID(Text.NO_HERO);
    else if (!affords(heldOf, [shown.price])) SendMsgTools.msgByID(Text.TOO_POOR, [nameOf(shown.price.type)]);
    else CardRecoveryConfirm.getMe().open(shown.card, shown.items, this.kind);
  }
}
