import { NetUtils } from '#game/kyr/render/sysTools/NetUtils';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { yingxiongshendianzi2UI } from '#ui/yingxiongshendianzi2UI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { ItemGetPanel } from '../../item/ItemGetPanel.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { ShopID } from '../../shop/ShopCmd.ts';
import { getBackItems } from '../backItems.ts';
import { getCard, getCardsByCamp2 } from '../bagQueries.ts';
import { Camp } from '../Camp.ts';
import { CardCmd } from '../CardCmd.ts';
import type { Card } from '../cardBase/Card.ts';
import { HOLD_CHANGES } from '../cardBase/holds.ts';
import { CardOneKeyResolve } from '../cardMain/CardOneKeyResolve.ts';
import { asItem } from '../cardMain/purse.ts';
import { spentOn, summed } from '../cardMain/refundRules.ts';
import { wornBy } from '../cardMain/worn.ts';
import { BackPrevTip2 } from './BackPrevTip2.ts';
import { SacrificeCode, TempleTab } from './TempleCmd.ts';
import { TemplePage } from './TemplePage.ts';
import { NUM_BACK, rewardsOfSacrifice } from './templeRules.ts';

const Text = {
  HEROES_FULL: 194,
  NONE_MARKED: 564,
  NONE_FITS: 565,
  TOO_MANY: 566,
  NOT_ALLOWED: 567,
  HELP: 569,
} as const;
const Warning = { WORDS: 1317, TITLE: 583, YES: 584, NO: 585, SECONDS: 1 } as const;
/** Heroes of the first star are marked with one tap; from the second on, the player is asked once more. */
const Star = { COMMON: 3, PRECIOUS: 5 } as const;

function inOrder(cards: readonly Card[]): Card[] {
  const held = new Set(cards.filter((card) => card.disOper()));
  return cards.toSorted(
    (a, b) =>
      Number(held.has(a)) - Number(held.has(b)) ||
      a.Star - b.Star ||
      Camp.campArr.indexOf(a.Camp) - Camp.campArr.indexOf(b.Camp) ||
      a.CardID - b.CardID ||
      a.Cp - b.Cp ||
      Number(a.OnlyID) - Number(b.OnlyID),
  );
}

function heroesBehind(ids: readonly number[]): Card[] {
  return ids.flatMap((id) => {
    const card = getCard(id);
    const where = 'CardBackManager.getBackItem';
    if (!card) NetUtils.submitErrorInfo([where, 'getCard or getCard.OnlyID is null', `${where} id${id}`].join('\n'));
    return card ?? [];
  });
}

/** What they have cost and the rewards for their stars, each thing once as it will be given, and what they wear. */
function estimate(cards: readonly Card[]): Item[] {
  const costs = cards.flatMap(({ Level, Insqua }) => spentOn({ lev: Level, insqua: Insqua }));
  const rewards = rewardsOfSacrifice(cards.map(({ Star }) => Star));
  return [...summed([...costs, ...rewards]).map(asItem), ...cards.flatMap(wornBy)];
}

/** Heroes are given up for good, for what they have cost and a reward. */
export class CardBackManager extends TemplePage<yingxiongshendianzi2UI> {
  private marked: number[] = [];
  /** What those wore who are being given up. */
  private worn: readonly Item[] = [];
  private offer?: MessageBox;
  private listed: readonly Card[] = [];

  constructor() {
    super(yingxiongshendianzi2UI, TempleTab.SACRIFICE);
  }

  override initManager(): void {
    this.listen(HOLD_CHANGES, this.redraw);
    this.onResult(CardCmd.REQ_BACK, 'any', this.answered);
  }

  /**
   * The hero bag is full: offers the way here, or more places to whom the temple is still closed. Several may say so of one
   * request, and the player is asked once.
   */
  tipsOpenMe(): void {
    if (this.offer?.isOpenOrComing) {
      // what has been drawn may have come to lie over it
      if (this.offer.isOpen) this.offer.openMe();
      return;
    }
    // what was bought may arrive during a battle
    if (SysRef.combatChlgManager.keepsWaiting(this, this.tipsOpenMe)) return;
    this.offer = SysRef.funcopenManager.sysAvailable(FunID.ENTRY_PALACE)
      ? MessageBox.showMsg(StrTools.toStr(Text.HEROES_FULL), () => this.leadHere())
      : SysRef.cardBagManager.offerPlaces();
  }

  // ---- the marks ----

  get Backs(): readonly number[] {
    return this.marked;
  }

  addBack(onlyid: number): boolean {
    if (this.marked.includes(onlyid)) return false;
    if (!getCard(onlyid)?.BaseTpl.canBack) SendMsgTools.msgByID(Text.NOT_ALLOWED);
    else if (this.marked.length >= NUM_BACK) SendMsgTools.msgByID(Text.TOO_MANY, [NUM_BACK]);
    else this.setMarks([...this.marked, onlyid]);
    return this.marked.includes(onlyid);
  }

  delBack(onlyid: number): boolean {
    if (!this.marked.includes(onlyid)) return false;
    this.setMarks(this.marked.filter((id) => id !== onlyid));
    return true;
  }

  private setMarks(ids: number[]): void {
    this.marked = ids;
    this.redraw();
  }

  private get common(): Card[] {
    return this.listed.filter((card) => card.Star === Star.COMMON && card.BaseTpl.canBack && !card.disOper());
  }

  private markCommon(): void {
    const { common } = this;
    this.setMarks(common.slice(0, NUM_BACK).map(({ OnlyID }) => Number(OnlyID)));
    if (!common.length) SendMsgTools.msgByID(Text.NONE_FITS);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.listType.selectHandler = () => {
      this.setMarks([]);
      view.listCard.scrollTo(0);
    };
    view.all.on('tap', this, this.markCommon);
    view.btnBack.on('tap', this, this.preview);
    view.btnResolve.on('tap', this, this.dismantle);
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.CARD));
    view.btnHelp.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override preOpen(): void {
    this.view.listType.selectedIndex = 0;
    this.marked = [];
  }

  override draw(): void {
    const { view } = this;
    this.listed = inOrder(getCardsByCamp2(Camp.allCampArr[view.listType.selectedIndex]!));
    // a hero that is gone, or held by now, could not be unmarked
    this.marked = this.marked.filter((id) => getCard(id)?.disOper() === 0);
    view.listCard.array = this.listed;
    view.boxEmptyTip.visible = this.listed.length === 0;
    view.labCount.text = this.listed.length;
    view.labStarNum.text = this.listed.filter((card) => card.Star <= Star.COMMON).length;
    view.labNum.text = `${this.marked.length}/${NUM_BACK}`;
    view.btnBack.gray = !this.marked.length;
    view.all.gray = !this.common.length;
    view.btnResolve.gray = !CardOneKeyResolve.getMe().getOneKeyResovleCards().length;
  }

  private dismantle(): void {
    const panel = CardOneKeyResolve.getMe();
    if (panel.getOneKeyResovleCards().length) panel.open();
    else SendMsgTools.msgByID(Text.NONE_FITS);
  }

  // ---- what it sends ----

  private preview(): void {
    const backs = this.marked;
    if (!backs.length) SendMsgTools.msgByID(Text.NONE_MARKED);
    else BackPrevTip2.getMe().open({ backs, items: estimate(heroesBehind(backs)), cb: (ids) => this.sacrifice(ids) });
  }

  private sacrifice(ids: readonly number[]): void {
    const heroes = heroesBehind(ids);
    this.worn = heroes.flatMap(wornBy);
    SysRef.foreordinationManager.askBefore(heroes, () => this.askForPrecious(ids));
  }

  private askForPrecious(ids: readonly number[]): void {
    const send = () => void this.request(CardCmd.REQ_BACK, { cardonlyid: [...ids] });
    if (ids.every((id) => (getCard(id)?.Star ?? 0) < Star.PRECIOUS)) {
      send();
      return;
    }
    const [title, yes, no] = [Warning.TITLE, Warning.YES, Warning.NO].map((id) => StrTools.toStr(id));
    MessageBox.showMsg(StrTools.formatHTMLById(Warning.WORDS), send, null, title, yes, false, no, '', Warning.SECONDS);
  }

  private answered(result: OperResult): void {
    // who is gone takes his mark along, and the player may have marked others since
    if (result.dwRet === SacrificeCode.DONE) ItemGetPanel.getMe().showPanel(getBackItems(result, this.worn));
    else this.setMarks([]);
  }
}
