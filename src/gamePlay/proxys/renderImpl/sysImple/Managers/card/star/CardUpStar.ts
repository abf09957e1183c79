/*
 * Shows what a hero's next star or spirit brings and costs, and sends the request for it. `draw`
 * settles the kind of step first, then has CardStarBag fill the slots, whose picks come back
 * through `refreshCardData` and cause another draw. A tap on the button plays an effect before
 * anything is sent; the sheet stays hidden meanwhile and returns with the answer or on closing.
 * Counts and picks belong to the step in `pickedFor`, and the clock calls and the effect are
 * cleared together by `stopEffect`.
 */
import { clock, type Label, type Sprite } from '#engine';
import type { stHeroConvert } from '#game/kyr/netconnection/command';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongshengxingUI } from '#ui/yingxiongshengxingUI';
import { MyLogicData } from '../../../../MyLogicData.ts';
import { isMeant } from '../../../isMeant.ts';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { FuncOpenTpl } from '../../funcOpen/tpl/FuncOpenTpl.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { GetWayTip } from '../../tips/GetWayTip.ts';
import { getCard } from '../bagQueries.ts';
import { CardCmd } from '../CardCmd.ts';
import type { Card } from '../cardBase/Card.ts';
import { HOLD_CHANGES, isInCrystal } from '../cardBase/holds.ts';
import { HeroPage, HeroTab } from '../cardMain/HeroPage.ts';
import { starCapOf } from '../cardMain/levelRules.ts';
import { getStarMaxLev } from '../heroTables.ts';
import { StarUp } from '../StarUp.ts';
import { PossessSpiritTpl } from '../tpl/PossessSpiritTpl.ts';
import { UpStarSucPanel } from '../UpStarSucPanel.ts';
import { CardStarBag } from './CardStarBag.ts';
import { type CostSlot, canFillAll, filled, isFull, slotsOf } from './costSlots.ts';
import { CRYSTAL_NEEDED_TEXT, gated, levCryStalEnough, warnOfCrystal } from './crystalGate.ts';
import { type Counts, type IStarUp, offeringOf, type Picks, ROLLED_BACK } from './picks.ts';
import { ConvertType, StarCode } from './StarCmd.ts';
import { StarTaskPanel, starTasksOf } from './StarTaskPanel.ts';
import { costsOfSpirit, costsOfStar, crystalNeededBy, Leap, nextSpiritOf, tasksOf } from './starRules.ts';

const Text = { STAR_UP: 1022, CRYSTAL_FOR_STAR: 1787, LEVEL: 1788, SPIRIT: 1789, CRYSTAL_FOR_SPIRIT: 2148 } as const;
const EFFECT = 1021;
/** In ms: an effect that hasn't ended by now won't. */
const EFFECT_LIMIT = 2500;

/** The slots of a hero's next star or spirit. One that rises by tasks has none. */
function slotsFor(card: Card, leap = false): CostSlot[] {
  const spirit = nextSpiritOf(card);
  // A spirit takes precedence over a star, and `leap` matters only for a star. Where there are no
  // costs, or tasks take their place, the list is empty.
  const costs = spirit ? costsOfSpirit(spirit) : costsOfStar(card.CardID, leap);
  return costs && !tasksOf(card.CardID).length ? slotsOf(costs, card.OnlyID) : [];
}

function showGain(box: Sprite, name: Label, value: Label, parts: readonly string[] = []): void {
  // Takes a text split at its colon: two parts fill name and value, while an empty text splits
  // into one empty part and hides the box.
  box.visible = parts.length > 1;
  name.text = parts[0] ?? '';
  value.text = parts[1] ?? '';
}

/** The page on which a hero gains its next star, by heroes or by tasks, and after the last one a spirit. */
export class CardUpStar extends HeroPage<yingxiongshengxingUI> implements IStarUp {
  readonly pickNote = ROLLED_BACK;
  private counts: Counts = {};
  private picks: Picks = {};
  /** The step that the picks were made for. */
  private pickedFor = '';
  private effect?: SkEffect | null;

  constructor() {
    super(yingxiongshengxingUI, HeroTab.STAR);
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ...HOLD_CHANGES], this.redraw);
    this.onResult(CardCmd.REQ_UPSTAR, [StarCode.RISEN, StarCode.SPIRIT_RISEN], this.celebrate);
  }

  // ---- what others ask ----

  /** Whether the player has all that a hero's next step takes. */
  checkTip(card: Card): boolean {
    // Undefined and empty differ here: undefined means that the crystal's level is too low, so
    // nothing is found, while an empty list means that the tasks decide.
    const slots = levCryStalEnough(card) ? slotsFor(card) : undefined;
    const found = slots !== undefined && (slots.length ? canFillAll(slots) : starTasksOf(card).some(({ tip }) => tip));
    // Only the hero on the page moves the tab's dot. Being in the crystal puts out that dot but
    // doesn't change the answer to the caller.
    if (card === this.card) RDBinder.sendTip(this, RDType.TAB_CARD_STAR, found && !isInCrystal(card));
    return found;
  }

  refreshCardData(counts: Counts, picks: Picks): void {
    this.counts = counts;
    this.picks = picks;
    this.redraw();
  }

  // ---- what it shows ----

  override initPanel(): void {
    this.view.checkCrazy.on('change', this, this.redraw);
    this.view.btnUpStar.on('tap', this, this.reqUpStar);
  }

  override afterClose(): void {
    // This comes first because it also cancels a send that is still waiting for the effect, so
    // closing the page in that time sends nothing.
    this.stopEffect();
    this.showSheet();
    // The release below drops the slots, so the step is forgotten too; otherwise the same hero
    // would reopen without its slots being filled.
    this.pickedFor = '';
    this.view.checkCrazy.selected = false;
    StarTaskPanel.getMe().closeMe();
    CardStarBag.getMe().release(this);
  }

  private get leaps(): boolean {
    return this.view.checkCrazy.selected;
  }

  private get slots(): CostSlot[] {
    return filled(slotsFor(this.card!, this.leaps), this.counts, this.picks);
  }

  override draw(): void {
    const card = this.card!;
    const spirit = nextSpiritOf(card);
    if (!spirit && !StarUp.canUpStar(card.CardID)) {
      clock.later(this, this.leave);
      return;
    }
    // This must precede `pickOnce`, since it may untick the leap, and the leap decides which slots
    // are filled.
    this.offerLeap(card);
    this.pickOnce(card);
    if (spirit) this.drawSpirit(card, spirit);
    else this.drawStar(card);
    this.drawPrice(card, spirit !== undefined);
  }

  /** It has gained all that it can. */
  private leave(): void {
    // The clock calls this after the draw, when the page may already be closed.
    if (this.isOpen) SysRef.cardMain.openTab(HeroTab.LEVEL);
  }

  private offerLeap({ Star, CardID }: Card): void {
    const { imgCrazy, checkCrazy } = this.view;
    const reqVip = FuncOpenTpl.get(FunID.START_NINE)?.reqVip ?? 0;
    imgCrazy.visible = Star === Leap.FROM && MyLogicData.VipLev >= reqVip && StarUp.getZSTpl(CardID) !== undefined;
    if (!imgCrazy.visible) checkCrazy.selected = false;
  }

  /** Each step begins with nothing picked but the copies. */
  private pickOnce(card: Card): void {
    // For example "7,1203,0,false": ticking the leap turns the end into "true", which discards the
    // picks and fills the slots anew. A redraw for a changed bag gives the same text and keeps
    // them.
    const step = [card.OnlyID, card.CardID, card.pSLevel, this.leaps].join();
    if (step === this.pickedFor) return;
    this.pickedFor = step;
    CardStarBag.getMe().initData(this, slotsFor(card, this.leaps));
  }

  private drawStar({ hero, CardID, Star, BaseTpl }: Card): void {
    const { view, leaps } = this;
    const target = Star + (leaps ? Leap.STARS : 1);
    // The template exists whenever `leaps` is true, because `offerLeap` has just unticked the box
    // for heroes without one.
    const { starFixed } = leaps ? StarUp.getZSTpl(CardID)!.starTpl : BaseTpl;
    view.listStar1.Star = Star;
    view.listStar2.Star = target;
    view.boxSpirit.visible = false;
    view.boxLevelUp.visible = true;
    view.labLevelNow.text = starCapOf(hero);
    view.labLevelUp.text = getStarMaxLev(target);
    showGain(view.boxAttrUp, view.labAttrName, view.labAttrUpNum, starFixed.split(':'));
    showGain(view.boxSkillUp, view.labSkillName, view.labSkillUpNum, BaseTpl.upSkill.split(':'));
  }

  private drawSpirit(card: Card, next: PossessSpiritTpl): void {
    const { view } = this;
    const rows = Object.values(PossessSpiritTpl.peek(card.CardID)!).flatMap((row) => row ?? []);
    // The next level may have no description of its own, marked '0'. From level 3, with '0' at 4
    // and a text at 5, the text of 5 is shown and the tip names 5, though the stars show 4. With
    // no such row ahead the last one serves.
    const gain = rows.find(({ pSLevel, spDesc }) => pSLevel > card.pSLevel && spDesc !== '0') ?? rows.at(-1)!;
    view.listStar1.dataSource = card;
    view.listStar2.pSLevel = next.pSLevel;
    view.boxLevelUp.visible = view.boxSkillUp.visible = false;
    view.boxSpirit.visible = true;
    view.labSpiritDesc.text = gain.spDesc;
    view.labSpiritTip.text = `（${StrTools.toStr(Text.SPIRIT)}${gain.pSLevel}${StrTools.toStr(Text.LEVEL)}）`;
    showGain(view.boxAttrUp, view.labAttrName, view.labAttrUpNum, next.baseDesc);
  }

  private drawPrice(card: Card, isSpirit: boolean): void {
    const { view, slots } = this;
    const tasks = gated(starTasksOf(card), card);
    const barred = warnOfCrystal(
      view,
      card,
      StrTools.toStr(isSpirit ? Text.CRYSTAL_FOR_SPIRIT : Text.CRYSTAL_FOR_STAR),
    );
    view.boxTask.visible = tasks.length > 0;
    view.boxStar.visible = tasks.length === 0;
    view.labTaskNote.visible = view.boxTask.visible && !barred;
    for (const i of [0, 1, 2, 3] as const) {
      // Places beyond the last task get undefined, which clears what an earlier hero left there.
      view[`box${i}`].dataSource = tasks[i];
      view[`imgTipTask${i}`].visible = tasks[i]?.tip ?? false;
    }
    // the items after one that is short can wait
    const short = slots.findIndex((slot) => slot.noClick && !isFull(slot));
    // With the second slot short, `short` is 1 and the first two are listed; at -1 all are.
    view.listCardStar.array = gated(short < 0 ? slots : slots.slice(0, short + 1), card);
    view.btnUpStar.visible = !barred;
    view.btnUpStar.label = StrTools.toStr(isSpirit ? Text.SPIRIT : Text.STAR_UP);
    // All slots count, also those cut from the list above. A hero that rises by tasks has none, so
    // this doesn't disable its button.
    view.btnUpStar.disabled = !slots.every(isFull);
  }

  // ---- what it sends ----

  private reqUpStar(): void {
    const card = this.card!;
    const short = this.slots.find((slot) => slot.noClick && !isFull(slot));
    // The refusals go in order: the crystal's level, then an item that is short, for which the
    // ways to get it open. Only then is the player asked whether he means it.
    if (!levCryStalEnough(card)) SendMsgTools.msgByID(CRYSTAL_NEEDED_TEXT, [crystalNeededBy(card)]);
    else if (short) GetWayTip.getMe().openID(short.id);
    else if (isMeant()) {
      // Parm3Item is taken out so that the spread below doesn't put it into the request.
      const { Parm3Item: _none, ...offering } = offeringOf(this.picks);
      const type = this.leaps ? ConvertType.FIVE2NINE : ConvertType.ONE;
      this.playThenSend({ HeroOnlyId: Number(card.OnlyID), ...offering, type });
    }
  }

  private playThenSend(wish: stHeroConvert): void {
    const frame = SysRef.cardMain;
    const send = () => {
      this.stopEffect();
      // If the request isn't made, no answer will bring the sheet back, so it is shown at once.
      if (!this.request(CardCmd.REQ_UPSTAR, wish, [], this.answered)) this.showSheet();
    };
    // A former run is cleared before the flags are set, since `stopEffect` turns `containVis` off
    // again.
    this.stopEffect();
    this.view.boxInfo.visible = false;
    frame.modelChange = true;
    frame.containVis = true;
    this.effect = ResGetTools.playSkEffect(this.view.boxEff, EFFECT, 'texiao');
    this.effect?.once('stopped', this, () => clock.later(this, send));
    // The effect's end and this limit race. Whichever comes first calls `stopEffect`, which
    // cancels the other, so the wish goes out once.
    clock.once(EFFECT_LIMIT, this, send);
  }

  private stopEffect(): void {
    clock.cancelAll(this);
    // The listener goes before the effect is destroyed, so that a 'stopped' raised by this can't
    // start a send.
    this.effect?.offAll(this);
    this.effect?.destroy();
    this.effect = undefined;
    SysRef.cardMain.containVis = false;
  }

  private answered(): void {
    // An effect that is running again by now belongs to a newer wish, and the sheet stays hidden
    // for it.
    if (this.isOpen && !this.effect) this.showSheet();
  }

  private showSheet(): void {
    this.view.boxInfo.visible = true;
    SysRef.cardMain.modelChange = false;
  }

  private celebrate({ dwRet, p1, p2, p3 }: OperResult): void {
    const isSpirit = dwRet === StarCode.SPIRIT_RISEN;
    // The result's parameters depend on its code: for a spirit p1 finds the hero and p2 and p3 are
    // its old and new levels; for a star p1 finds a template and p2 tells whether it is the first.
    const card = isSpirit ? getCard(p1) : this.card;
    const tpl = isSpirit ? card?.BaseTpl : StarUp.getBaseTpl(Number(p1));
    // after its last star the frame has already turned to another page; who has turned to another hero goes on with that
    if (!card || !this.card || tpl?.sign !== card.Sign || !this.wasAskedHere) return;
    StarTaskPanel.getMe().closeMe();
    // The stars gained are the difference to the template: a hero now at 9 with a template of 5
    // gives 4.
    const gain = isSpirit ? { pSLevel: p2, newPSLevel: p3 } : { first: p2 !== 0, star: card.Star - tpl.star };
    UpStarSucPanel.getMe().showPanel({ tpl, card, ...gain });
  }
}
