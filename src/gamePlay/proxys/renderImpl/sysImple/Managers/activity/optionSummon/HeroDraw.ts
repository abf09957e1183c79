/*
 * Lets the player pick a hero, keeps the pick in the saved data on the server, and draws towards
 * it. The saved choice passes through `selectSummonType`, which checks it against the event's
 * version and `heroOf`; `chosen`, `selectCard` and the drawing buttons all build on that result.
 * Subclasses supply the save slot, the heroes, the selection window and the request. The server's
 * record arrives in `infoUpdate`, which resets the choice when the period changes.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { dianjiangUI } from '#ui/dianjiangUI';
import { SysRef } from '../../../SysRef.ts';
import { CardCamp } from '../../card/CardCamp.ts';
import { CardJob } from '../../card/CardJob.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { genCard } from '../../card/shownHeroes.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { packOf } from '../../recharge/tiers.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { bulkTerms, drawState, isBarred, mayDrawInBulk, meansFor } from '../../summon/drawing.ts';
import { SummonType } from '../../summon/SummonType.ts';
import { bulkOffer, itemPrice, type Price } from '../../summon/summonRules.ts';
import { paidLeft } from '../../summon/thingDraws.ts';
import type { SummonTpl } from '../../summon/tpl/SummonTpl.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { DrawActivity } from '../base/DrawActivity.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

const CHOOSE_FIRST = 1443;
/**
 * The level at which the chosen hero is generated for display; it isn't the level of a card the
 * player owns.
 */
export const SHOWN_LEVEL = 100;

/** What the player has chosen, as it is kept on the server. It holds for one version of the event. */
interface SavedChoice {
  /**
   * Compared with the event's current version on reading, so a choice from an earlier version is
   * ignored without having to be erased.
   */
  version: number;
  summonType: number;
}

/** What a choice stands for. */
export interface ChosenHero {
  cardId: number;
  /** The battle that shows it off. */
  preview: number;
  /** Within so many draws it comes. */
  drawsLeft: number;
}

/** A summon towards a hero of the player's choice. Its two kinds differ in what is chosen, and in where the page stands. */
export abstract class HeroDraw extends DrawActivity<dianjiangUI> {
  /**
   * The version and period of the last record, kept to notice a change; undefined until the first
   * one.
   */
  private seen?: { version: number; seqId: number };
  /** Packs for diamonds are worth a dot until they have been looked at. */
  private hintsAtGifts = true;
  private figure!: ShownFigure;

  constructor(id: number, frame?: ActFrameManager) {
    super(dianjiangUI, id, frame, { atlas: 'dianjiang.json' });
  }

  /** Where the choice is saved. */
  protected abstract get slot(): number;
  /** None for a choice that this period doesn't offer. */
  protected abstract heroOf(choice: number): ChosenHero | undefined;
  protected abstract get introId(): number;
  protected abstract get giftLook(): { title: string; note?: number };
  protected abstract openSelect(): void;
  protected abstract send(counttype: number): void;

  // ---- the choice ----

  protected get mayChoose(): boolean {
    // When a subclass returns false, the saved choice is ignored, `defaultChoice` applies and the
    // selection buttons are hidden.
    return true;
  }

  protected get defaultChoice(): number {
    return 0;
  }

  private get saved(): SavedChoice | null {
    return LoginInfo.savedData.getSaveData(this.slot) as SavedChoice | null;
  }

  /** 0 for none. */
  get selectSummonType(): number {
    // Three things must hold for the saved choice: choosing is allowed, the version matches, and
    // `heroOf` knows it in this period. Since `heroOf` is asked from here, an implementation that
    // reads `selectSummonType` could recurse without end.
    const { saved } = this;
    const holds = this.mayChoose && saved?.version === this.info.version && this.heroOf(saved.summonType);
    return holds ? saved.summonType : this.defaultChoice;
  }
  set selectSummonType(summonType: number) {
    // Stamped with the current version, without which the getter would reject it.
    const data: SavedChoice = { version: this.info.version, summonType };
    LoginInfo.savedData.changeData([{ type: this.slot, data }]);
    this.redraw();
  }

  private get chosen(): ChosenHero | undefined {
    return this.heroOf(this.selectSummonType);
  }

  get selectCard(): Card | undefined {
    const { chosen } = this;
    return chosen && genCard(chosen.cardId, SHOWN_LEVEL);
  }

  override infoUpdate(): void {
    const { version, seqId } = this.info;
    const { seen } = this;
    // Stored before the comparison, so that each change is acted on once. The first record has
    // nothing to be compared with and only sets the starting point.
    this.seen = { version, seqId };
    if (!seen) return;
    if (seen.version !== version) this.closeWithFrame();
    // A new period clears the choice by saving 0, even if the same number would stand for a hero
    // there too.
    if (seen.seqId !== seqId && this.mayChoose) this.selectSummonType = 0;
  }

  // ---- how things stand ----

  protected get detail(): ActivityDetailTpl | undefined {
    return this._tpls[0];
  }

  override get haveFreeCnt(): boolean {
    // The base class's free draw counts only if the detail row has `orther` set.
    return Boolean(this.detail?.orther) && super.haveFreeCnt;
  }

  private get hasGiftHint(): boolean {
    // A hint needs one pack that is priced in `YB`, costs no more than the player holds and has
    // some left. Ids without a pack are dropped.
    const diamonds = CoinType.getCoinNum(CoinType.YB);
    return (
      this.hintsAtGifts &&
      (this.detail?.rmbGift ?? [])
        .flatMap((id) => packOf(id) ?? [])
        .some(
          (pack) => pack.resType === CoinType.YB && pack.resNum <= diamonds && ActGiftManager.getMe().leftOf(pack) > 0,
        )
    );
  }

  override checkTip(): boolean {
    return this.hasLoopPrize || this.haveFreeCnt || this.hasGiftHint;
  }

  /** A bulk draw is made with items only: without any the button stays that of ten. */
  private bulkOf(row?: SummonTpl): { count: number; price: Price } | undefined {
    // Gives nothing, and so leaves the button at ten, if the row has no item price, the box isn't
    // ticked, or the items don't cover a single draw. With 2 items a draw and 1 in hand, it stays
    // at ten.
    const item = row && itemPrice(row);
    if (!item || !this.view.checkCrazy.selected) return undefined;
    const means = meansFor(row);
    if (means.items < item.amount) return undefined;
    // An offer of 0 is raised to 1. The price is for the whole bulk: 30 draws at 2 items each cost
    // 60.
    const count = bulkOffer(row, means, bulkTerms()).count || 1;
    return { count, price: { id: item.id, amount: item.amount * count } };
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.figure = new ShownFigure(this.view.boxModel);
    view.btn1.on('tap', this, () => this.drawFor(SummonType.ONE));
    // Worked out again at the tap, by the same rule as the label, so the kind of draw follows the
    // items held at that moment.
    view.btn10.on('tap', this, () => this.drawFor(this.bulkOf(this.summonTpl) ? SummonType.CRAZY : SummonType.TEN));
    // `bulkOf` reads the box directly, so a redraw is enough to change count, price and gray
    // state.
    view.checkCrazy.on('change', this, this.redraw);
    view.btnGrit.on('tap', this, this.openGift);
    view.btnReplay.on('tap', this, this.replayIns);
    view.boxCard.on('tap', this, this.openLibra);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.introId));
    for (const button of [view.btnSelect, view.btnSelect2]) {
      button.visible = this.mayChoose;
      button.on('tap', this, this.openSelect);
    }
  }

  override renderPanel(): void {
    const { view, chosen, summonTpl: row, haveFreeCnt } = this;
    const bulk = this.bulkOf(row);
    this.renderHero(this.selectCard);
    view.boxCnt.visible = chosen !== undefined;
    // Never below 1, even if the count of draws left has run down to 0.
    view.labCnt.text = chosen ? Math.max(1, chosen.drawsLeft) : '';
    // Shown only with a choice and a daily limit; a limit of 0 hides it.
    view.boxDayCnt.visible = view.imgDayCnt.visible = Boolean(chosen && row?.limitCnt);
    view.labDayCnt.text = row ? `${drawState().count[row.dayType] ?? 0}/${row.limitCnt}` : '';
    view.labDesc.text = this.actControlTpl.desc ? StrTools.toStr(this.actControlTpl.desc) : '';
    view.boxResCnt.visible = Boolean(row?.dayTime);
    view.labResCnt.text = row?.dayTime ? paidLeft(row) : '';
    view.imgGiftTip.visible = this.hasGiftHint;

    view.checkCrazy.visible = mayDrawInBulk();
    // a free draw leads to the choice first
    view.imgTipSelect.visible = haveFreeCnt;
    view.imgTipFree.visible = view.labFree.visible = haveFreeCnt && chosen !== undefined;
    // Without a row for the draw both buttons are disabled. Without a choice they are only gray,
    // so a tap still reaches `drawFor` and its message.
    view.btn1.disabled = view.btn10.disabled = !row;
    view.btn10.label = `抽${bulk?.count ?? 10}次`;
    view.btn1.gray = !chosen || isBarred(row, SummonType.ONE);
    view.btn10.gray = !chosen || isBarred(row, bulk ? SummonType.CRAZY : SummonType.TEN);
    // Without a choice no row is passed on, even if the event has one.
    this.showCosts(view, chosen && row, bulk?.price);
  }

  private renderHero(card?: Card): void {
    const { view } = this;
    view.boxCard.visible = view.boxHide.visible = card !== undefined;
    view.imgSelect.visible = !card;
    // The hidden box keeps its former texts and pictures, as nothing below runs without a card.
    if (!card) return;
    const { pos, bust, uiModel } = card.Tpl;
    view.labName.text = card.Name;
    view.labTitle.text = pos;
    view.imgJob.skin = CardJob.getBaseIcon(card.Job);
    view.imgCamp.skin = getFullResUrl('uiACBase', CardCamp.getFlagRes(card.Camp));
    // A template without a bust falls back to the card's head picture.
    view.imgBust.resID = bust || card.Head;
    this.figure.show(uiModel);
  }

  openGift(): void {
    const { detail, giftLook } = this;
    // The hint is put out only if it was showing; a visit while no pack is affordable leaves it
    // ready for later. The flag has to change before `refreshTip` and `redraw`, because both read
    // it through `hasGiftHint`.
    if (this.hasGiftHint) {
      this.hintsAtGifts = false;
      this.refreshTip();
      this.redraw();
    }
    if (detail) ActGiftManager.getMe().open(detail.rmbGift, detail.key2, giftLook.title, giftLook.note);
  }

  replayIns(): void {
    const { chosen } = this;
    if (chosen) SysRef.combatChlgManager.reqPreviewIns(chosen.preview);
  }

  openLibra(): void {
    const card = this.selectCard;
    if (card) SysRef.cardLibraManager.openCardBySign(card.Sign);
  }

  private drawFor(counttype: number): void {
    // The one check for both buttons, so `send` is reached from here only with a hero chosen.
    if (this.chosen) this.send(counttype);
    else SendMsgTools.msgByID(CHOOSE_FIRST);
  }
}
