/*
 * Lets the player pick a hero, asks the server for a roll and shows whom he would become, to be
 * saved or cancelled. Two server messages drive it: one brings the unsaved outcome, the other
 * answers a request and starts the effects. While pending is set it takes over the player's choice
 * in picked, locks the list and blocks another roll. The panel is rebuilt from these two, the open
 * request and isPlaying, so handlers change state and then redraw.
 */
import { clock } from '#engine';
import type { pbExchangeHeroRet, pbUnSavedExchangeHero, stSingleExchangeHero } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { xianzhi2UI } from '#ui/xianzhi2UI';
import { SysRef } from '../../SysRef.ts';
import { CardCamp } from '../card/CardCamp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { HOLD_CHANGES } from '../card/cardBase/holds.ts';
import { HeroFigure } from '../card/cardMain/HeroFigure.ts';
import { genCard } from '../card/shownHeroes.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { CoinType } from '../shop/CoinType.ts';
import { WishTab } from '../summon/hall.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { NO_HINDRANCE, TRANS_STAR, transPriceOf } from './transRules.ts';
import { TRANS_KIND, TransAction, TransCode, WishCmd, WishItem } from './WishCmd.ts';

const Effect = { LEAVING: 50029, COMING: 50028 } as const;
/** From the one effect to the other, and from that to the outcome, in ms. */
const BEAT = 500;

const heroOf = (onlyId: Id) => SysRef.cardBagManager.CardDic.get(onlyId);
const priceOf = (hero?: Card) => hero && transPriceOf(hero.Camp, hero.Star);

/** Who can be transformed, those first whom nothing holds. */
function candidatesOf(camps: readonly number[]): Card[] {
  const heroes = SysRef.cardBagManager.Cards.filter(({ Camp, Star }) => Star === TRANS_STAR && camps.includes(Camp));
  // The hold of each hero is worked out once here, since the sort compares the same hero many
  // times.
  const held = new Set(heroes.filter((hero) => hero.disOper(false, NO_HINDRANCE)));
  // A free hero counts as 0 and so leads; after that come lower camp, higher level and lower card
  // id.
  return heroes.sort(
    (a, b) => Number(held.has(a)) - Number(held.has(b)) || a.Camp - b.Camp || b.Level - a.Level || a.CardID - b.CardID,
  );
}

const ListHeight = { ALL: 524, CHOSEN: 396 } as const;

/** Turns a hero into another of his camp. The server keeps the outcome until the player takes or leaves it. */
export class FellowTransManager extends ManagerBase<xianzhi2UI> {
  private pending?: stSingleExchangeHero;
  /**
   * 0 stands for no choice.
   */
  private picked: Id = 0;
  /** An outcome is kept back until its effects have played. */
  private isPlaying = false;
  private figures!: readonly [HeroFigure, HeroFigure];

  constructor() {
    super(xianzhi2UI, { atlas: 'xianzhi.json', free: true });
  }

  override initManager(): void {
    const hall = SysRef.wishMan;
    this.setMasterManager(hall);
    TabNav.addCoInfo('tabDragon', WishTab.TRANS, this, 'boxContent', () => this.mayOpen(), hall);
    this.listen(WishCmd.MSG_TRANS, this.takePending);
    this.listen(WishCmd.RET_TRANS, this.handleTrans);
    this.listen([...HOLD_CHANGES, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
  }

  /** Whether the player has yet to take or leave whom this hero would become. */
  isPending(onlyId: Id): boolean {
    return this.pending?.srccardonlyid === onlyId;
  }

  // ---- what it hears ----

  private takePending({ exchangeInfos }: pbUnSavedExchangeHero): void {
    // An entry without a new card id counts as no outcome, and a message without a match clears
    // the pending one.
    this.pending = exchangeInfos.find(({ type, newcardid }) => type === TRANS_KIND && newcardid);
    // the player may have looked at another one since he asked
    if (this.pending) this.picked = this.pending.srccardonlyid;
    this.sendCall(WishCmd.TRANS_REFRESH);
  }

  private handleTrans({ thecode, action }: pbExchangeHeroRet): void {
    // The pending outcome is kept up to date even while the panel is closed, but the messages and
    // effects below need it open.
    if (!this.isOpen) return;
    SendMsgTools.msgByOper(WishCmd.RET_TRANS, thecode);
    const price = priceOf(heroOf(this.picked));
    if (thecode === TransCode.NO_ITEMS && price) ItemTips.getMe().openId(price.dwBaseId);
    if (thecode !== TransCode.DONE) return;
    if (action === TransAction.SAVE) this.picked = 0;
    this.isPlaying = action === TransAction.ROLL;
    ResGetTools.playSkEffect(this.view.boxEff2, Effect.LEAVING);
    // who goes on before the effects of his last step have played sees those of the next one whole
    clock.once(BEAT, this, this.playComing);
    // The coming effect starts after 500 ms and the outcome shows after 1000 ms.
    clock.once(2 * BEAT, this, this.showOutcome);
    this.redraw();
  }

  private playComing(): void {
    ResGetTools.playSkEffect(this.view.boxEff, Effect.COMING);
  }

  private showOutcome(): void {
    this.isPlaying = false;
    this.redraw();
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.figures = [new HeroFigure(view.boxModel0), new HeroFigure(view.boxModel1)];
    view.tabType.on('change', this, () => {
      this.redraw();
      view.listFmt.scrollTo(0);
    });
    view.listFmt.selectHandler = (index) => this.onFmtSelect(view.listFmt.array[index]);
    // Tapping the chosen hero takes him out again, unless an outcome waits for a decision.
    view.box0.on('tap', this, () => this.pending || this.pick(0));
    view.btnDone.on('tap', this, this.reqTrans);
    view.btnConfirm.on('tap', this, this.reqSave);
    view.btnCancel.on('tap', this, this.reqCancel);
  }

  override preOpen(): void {
    this.picked = this.pending?.srccardonlyid ?? 0;
    this.view.tabType.selectedIndex = 0;
  }

  override afterClose(): void {
    // This also cancels showOutcome, so isPlaying has to be reset by hand; left true, it would
    // hide a pending outcome at the next opening.
    clock.cancelAll(this);
    this.isPlaying = false;
  }

  private onFmtSelect(hero?: Card | null): void {
    // A row without a hero, or the hero already picked, changes nothing.
    if (!hero || hero.OnlyID === this.picked) return;
    // The hero of a pending outcome may be picked whatever holds him; another one that is held
    // empties the choice.
    const mayBePicked = this.isPending(hero.OnlyID) || !hero.disOper(true);
    this.pick(mayBePicked ? hero.OnlyID : 0);
  }

  private pick(onlyId: Id): void {
    const { listFmt } = this.view;
    this.picked = onlyId;
    this.draw();
    // the list has become shorter
    if (onlyId) listFmt.reveal(listFmt.selectedIndex);
  }

  override draw(): void {
    const { view, pending } = this;
    // Tab 0 reads index -1, which gives undefined and stands for all normal camps; tab 1 is the
    // first camp of the array.
    const camp = CardCamp.campArr[view.tabType.selectedIndex - 1];
    const heroes = candidatesOf(camp === undefined ? CardCamp.NORMALS : [camp]);
    const source = heroOf(this.picked);
    // The outcome may be known before the roll is answered, so it stays hidden while that request
    // is open and while the effects play. The new hero is shown at the source's level.
    const outcome =
      pending && !this.isOnItsWay(WishCmd.REQ_TRANS, { action: TransAction.ROLL }) && !this.isPlaying
        ? genCard(pending.newcardid, source?.Level)
        : undefined;
    view.boxCost0.dataSource = { dwBaseId: WishItem.FLAME };
    // the price and the buttons below the list come with a choice
    view.boxList.height = source || outcome ? ListHeight.CHOSEN : ListHeight.ALL;
    view.listFmt.array = heroes;
    // The index is -1 if no one is picked or the tab leaves his camp out; the choice itself stays.
    view.listFmt.selectedIndex = heroes.findIndex(({ OnlyID }) => OnlyID === this.picked);
    view.boxList.mouseEnabled = pending ? false : undefined;
    view.boxEmptyTip.visible = !heroes.length;
    view.boxAct.visible = outcome !== undefined;
    view.imgLock.visible = !source && !outcome;
    view.imgLock1.visible = source !== undefined && !outcome;
    view.imgDesc.visible = view.imgLock1.visible;
    this.drawHero(0, source, source);
    // Without an outcome the right side borrows the source's camp, star and level, but hides the
    // figure and shows ??? as the name.
    this.drawHero(1, outcome ?? source, outcome);
    // A pending outcome passes no hero, which hides the price and the roll button.
    this.drawPrice(pending ? undefined : source);
  }

  /** Of one who isn't `known` yet only camp, star and level are told. */
  private drawHero(side: 0 | 1, hero?: Card, known?: Card): void {
    const { view } = this;
    view[`box${side}`].visible = hero !== undefined;
    if (!hero) return;
    view[`labName${side}`].text = known?.Name ?? '???';
    view[`labLev${side}`].text = `Lv${hero.Level}`;
    view[`listStar${side}`].Star = hero.Star;
    view[`imgType${side}`].skin = getFullResUrl('uiACBase', CardCamp.getFlagRes(hero.Camp));
    view[`boxModel${side}`].visible = known !== undefined;
    if (known) this.figures[side].show(known);
  }

  private drawPrice(hero?: Card): void {
    const { boxCost, btnDone, imgIcon, labNum } = this.view;
    const price = priceOf(hero);
    btnDone.visible = hero !== undefined;
    // A hero without a price keeps the button in view but can't be rolled.
    btnDone.disabled = !price;
    boxCost.visible = price !== undefined;
    if (!price) return;
    imgIcon.getScript(CoinIcon)!.itemID = price.dwBaseId;
    labNum.text = StrTools.heldOf(CoinType.getItemNum(price.dwBaseId), price.dwCount);
  }

  // ---- what it sends ----

  reqTrans(): void {
    if (this.picked && !this.pending) this.ask(TransAction.ROLL, this.picked);
  }

  private reqSave(): void {
    const source = this.pending && heroOf(this.pending.srccardonlyid);
    // The source is looked up again at this moment; if he is no longer in the bag, nothing is
    // sent.
    if (!source || source.disOper(true, NO_HINDRANCE)) return;
    SysRef.foreordinationManager.askBefore([source], () => this.ask(TransAction.SAVE, source.OnlyID));
  }

  reqCancel(): void {
    if (this.pending?.srccardonlyid) this.ask(TransAction.CANCEL, this.pending.srccardonlyid);
  }

  /**
   * Roll, save and cancel share one request, so one of them blocks the others until it is
   * answered. The check in draw is narrower and looks for a roll alone.
   */
  private ask(action: number, onlyId: Id): void {
    // who saves can't cancel any more
    if (this.isOnItsWay(WishCmd.REQ_TRANS)) return;
    const body = { cardonlyid: Number(onlyId), action };
    this.request(WishCmd.REQ_TRANS, body, WishCmd.RET_TRANS, this.redraw);
  }
}
