/*
 * Keeps the player's Valhalla records by camp, derives cells, tips and the bonus from them, and
 * draws the page. Server messages enter at `takeCamps`; bag and card events lead to `countHeroes`,
 * which passes the placed heroes on to `AttrProviders`, and item, level and bag events to
 * `checkTip`. Cells aren't stored: `cellsOf` builds them from table rows, camp record and bag
 * whenever they are asked for. `operate` only sends a request, so a change shows once the new
 * record has arrived.
 */
import type { Image, Sprite } from '#engine';
import type { pbValhallaInfo, stValhallaCamp } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { PfApi } from '#pf/PfApi';
import { yinglingdianUI } from '#ui/yinglingdianUI';
import { SysRef } from '../../SysRef.ts';
import { AttrProviders } from '../card/AttrProviders.ts';
import { getCard, getCardsByCamp2 } from '../card/bagQueries.ts';
import { Camp } from '../card/Camp.ts';
import { CardCamp } from '../card/CardCamp.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CoinType } from '../shop/CoinType.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { ThronePage } from '../yingxiongwangzuo/YingXiongWangZuo.ts';
import { ValhallaCmd } from './ValhallaCmd.ts';
import { cellRows, isWorthy, valhallaAttrs, valhallaBonus } from './valhallaRules.ts';

const HELP = 1466;

/**
 * A snapshot made by `cellsOf`; it doesn't follow later messages, so a holder has to fetch it
 * again by camp and index.
 */
export interface ValhallaCell {
  camp: number;
  /** From 1. */
  index: number;
  /** It is open, or else the next that can be opened. */
  act: boolean;
  canAct: boolean;
  price: readonly AttrEntry[];
  /**
   * Missing for a closed or empty cell, and when the placed hero isn't found in the bag.
   */
  card?: Card;
  tip: boolean;
}

/** Valhalla, a page of the throne: heroes in its cells make all others stronger, and can't be used up. */
export class ValhallaManager extends ManagerBase<yinglingdianUI> {
  private readonly camps = new Map<number, stValhallaCamp>();
  /** The placed heroes by kind and star. */
  private ids: readonly number[] = [];

  constructor() {
    super(yinglingdianUI, { funcId: FunID.VALHALLA });
  }

  override initManager(): void {
    SysRef.yingxiongwangzuo.addPage(this, ThronePage.VALHALLA);
    this.listen(ValhallaCmd.MSG_INFO, this.takeCamps);
    this.listen(ValhallaCmd.REQ_OPER, ({ code }) => SendMsgTools.msgByOper(ValhallaCmd.REQ_OPER, code));
    // a hero in a cell may rise by a star
    this.listen([CardCmd.MSG_BAG_INFO, CardCmd.CARD_REFRESH, CardCmd.BAG_REFRESH], this.countHeroes);
    this.listen([UINotice.PLAYER_LEVEL_CHANGE, ItemCmd.UPDATE_BAG_ITEM, CardCmd.BAG_REFRESH], this.checkTip);
    RDBinder.watch(
      this,
      ThronePage.VALHALLA.dot,
      () => SysRef.funcopenManager.sysAvailable(FunID.VALHALLA) && Camp.campArr.some((camp) => this.getTip(camp)),
    );
  }

  private takeCamps({ camps }: pbValhallaInfo): void {
    // A message replaces whole records; a camp that it leaves out keeps the one it had.
    for (const record of camps) this.camps.set(record.camp, record);
    this.countHeroes();
    this.checkTip();
    // Sent last, so that an open `ValCardPanel` redraws from the new records.
    this.sendCall(CardCmd.VAL_REFRESH);
  }

  private countHeroes(): void {
    const placed = [...this.camps.values()].flatMap(({ cardids }) => cardids);
    const ids = placed.flatMap(({ val }) => getCard(val)?.CardID ?? []);
    // The lists are compared as text, such as "101,205", so the bonus is set again only when an id
    // or the order changes.
    if (String(ids) === String(this.ids)) return;
    this.ids = ids;
    AttrProviders.setOwned(valhallaBonus, { ids });
    this.redraw();
  }

  checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  /** The cell that holds one of the player's heroes. */
  getCardInfo({ OnlyID }: Card): { camp: number; index: number } | undefined {
    for (const { camp, cardids } of this.camps.values()) {
      const cell = cardids.find(({ val }) => val === OnlyID);
      if (cell) return { camp, index: cell.key };
    }
    return undefined;
  }

  cellsOf(camp: number): ValhallaCell[] {
    // A camp without a record counts as having no open cells, so its first cell is the next to
    // open. With `cellnum` 2, the cells 1 and 2 are open, cell 3 can be opened and cell 4 must
    // wait.
    const { cellnum = 0, cardids = [] } = this.camps.get(camp) ?? {};
    return cellRows(camp).map(({ costArr }, i) => {
      const [act, canAct] = [i < cellnum, i === cellnum];
      const card = act ? getCard(cardids.find(({ key }) => key === i + 1)?.val ?? 0) : undefined;
      const isPaid = () => costArr.every(({ type, value }) => CoinType.getItemNum(type) >= value);
      // An open cell is marked if it is empty and a hero is left for it; the next one if every
      // cost is covered. `isPaid` is a function so that items are counted only for that one.
      const tip = act ? !card && this.unplacedOf(camp).length > 0 : canAct && isPaid();
      return { camp, index: i + 1, act, canAct, price: costArr, card, tip };
    });
  }

  /** His heroes of a camp who have something to give from a cell, and whose kind is in none. */
  unplacedOf(camp: number): Card[] {
    const placed = this.camps.get(camp)?.cardids.map(({ val }) => getCard(val)?.Sign) ?? [];
    return getCardsByCamp2(camp).filter((card) => isWorthy(card) && !placed.includes(card.Sign));
  }

  /** Whether a cell can be opened, or be filled. */
  getTip(camp: number): boolean {
    return this.cellsOf(camp).some(({ tip }) => tip);
  }

  operate(type: number, { camp, index }: { camp: number; index: number }, card?: Card): void {
    // Without a card, as when a cell is opened, 0 is sent as `onlyid`.
    this.request(ValhallaCmd.REQ_OPER, { type, camp, index, onlyid: Number(card?.OnlyID ?? 0) });
  }

  // ---- the page ----

  private get itemId(): number {
    // One item stands for all camps here, so the table needs a first water cell with at least one
    // cost.
    return cellRows(Camp.WATER)[0]!.costArr[0]!.type;
  }

  override initPanel(): void {
    const { view } = this;
    if (PfApi.getMe().wxApp) view.btnIntro.top = view.btnIntro.top! + view.btnIntro.height;
    view.imgItem.resID = CoinType.getItemIcon(this.itemId);
    view.imgItem.on('tap', this, () => ItemTips.getMe().openId(this.itemId));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    UITools.setList(Camp.campArr, view.listType, this.typeRender.bind(this), () => this.redraw());
    view.listType.selectedIndex = 0;
  }

  private typeRender(cell: Sprite, index: number): void {
    const camp = Camp.campArr[index]!;
    cell.getChild<Image>('btnType')!.skin = getFullResUrl('uiACBase', CardCamp.getRes(camp));
    cell.getChild('tip')!.visible = this.getTip(camp);
  }

  override draw(): void {
    const { view } = this;
    view.listType.array = Camp.campArr;
    view.listCard.array = this.cellsOf(Camp.campArr[view.listType.selectedIndex]!);
    // Counts the heroes of all camps, not just of the selected one.
    view.listAttr.array = valhallaAttrs(this.ids);
    view.labNone.visible = this.ids.length === 0;
    view.labItem.text = CoinType.getItemNum(this.itemId);
  }
}
