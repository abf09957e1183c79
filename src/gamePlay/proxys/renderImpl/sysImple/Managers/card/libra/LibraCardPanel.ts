/*
 * Shows one hero in full, with its figure, sheet, jewel and effect, and leads to its comments,
 * biography, skins and bonds. open() stores the card and then opens the panel; draw and the tap
 * handlers read that stored card, so they follow it when another hero takes its place. The
 * previous and next buttons walk along the links that the card carries. After a claim, the library
 * manager calls refreshLegendTip to bring the biography's mark up to date.
 */
import { Button, type Touch } from '#engine';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { PfApi } from '#pf/PfApi';
import { yingxiongxinxi3UI } from '#ui/yingxiongxinxi3UI';
import { SysRef } from '../../../SysRef.ts';
import { skinsOf } from '../../fashion/fashionRules.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { JewelTip } from '../../jewel/JewelTip.ts';
import { getJewelTpl, jewelOf } from '../../jewel/jewelRules.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { SkillTips } from '../../tips/SkillTips.ts';
import { CardAttrPanel } from '../CardAttrPanel.ts';
import { CardJob } from '../CardJob.ts';
import { CardTool } from '../CardTool.ts';
import { Card } from '../cardBase/Card.ts';
import { attrDetails } from '../cardMain/attrDetails.ts';
import { CardAwakenPanel } from '../cardMain/CardAwakenPanel.ts';
import { HeroFigure } from '../cardMain/HeroFigure.ts';
import { drawHeroHead, jobDescOf } from '../cardMain/heroFrame.ts';
import { drawHeroSheet } from '../cardMain/heroSheet.ts';
import { CardCommentPanel } from '../comment/CardCommentPanel.ts';
import { Foreordinationpanel } from '../foreordination/Foreordinationpanel.ts';
import { FmtSumPanel } from '../format/runtime/FmtSumPanel.ts';
import { withMeta } from '../strength/strength.ts';
import { CardLegendTip } from './CardLegendTip.ts';

/** Any hero, whether the player has it or not: what it looks like, what it can do, and what others say of it. */
export class LibraCardPanel extends ManagerBase<yingxiongxinxi3UI> {
  private card!: Card;
  private figure!: HeroFigure;
  /**
   * The effect now playing in boxEff, null if the hero has none. It is kept so that drawRing can
   * destroy it.
   */
  private ring?: SkEffect | null;

  constructor() {
    super(yingxiongxinxi3UI, { atlas: 'peiyang.json', free: true, single: false });
  }

  open(card: Card): void {
    // Has to be set before opening, since beforeOpen refuses to open without a card.
    this.card = card;
    this.openMe();
  }

  refreshLegendTip(): void {
    // The library manager calls this after a granted claim whether or not the panel is open, hence
    // the check.
    if (this.isOpen) this.view.imTipLegend.visible = SysRef.cardLibraManager.isTip(this.card.CardID);
  }

  override beforeOpen(): boolean {
    return this.card !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    this.figure = new HeroFigure(view.boxModel);
    // WeChat has its own buttons in the upper corner
    if (PfApi.getMe().wxApp) view.boxComment.y += view.btnComment.height;
    // At either end of the links the same card is opened again. draw hides the button there.
    view.btnPrev.on('tap', this, () => this.open(this.card.Prev ?? this.card));
    view.btnNext.on('tap', this, () => this.open(this.card.Next ?? this.card));
    view.btnAttr.on('tap', this, () =>
      CardAttrPanel.getMe().open({ attr: attrDetails(withMeta(this.card.initAttrs)) }),
    );
    view.btnComment.on('tap', this, () => CardCommentPanel.getMe().open(this.card));
    view.btnLegend.on('tap', this, () => CardLegendTip.getMe().open(this.card));
    view.btnFashion.on('tap', this, () => SysRef.fashionManager.openPanel(this.card, () => this.redraw()));
    view.suming.on('tap', this, this.showBonds);
    view.imgIcon.on('tap', this, () => FmtSumPanel.getMe().openMe());
    view.boxPunch.on('tap', this, () => SkillTips.getMe().open(CardAwakenPanel.getMe().skillOf(this.card)!));
    view.boxJewel.on('tap', this, () => {
      const card = this.withBestJewel();
      if (!jewelOf(card.hero)?.locked) JewelTip.getMe().openTips(card, false);
    });
    view.btnPreview.on('tap', this, () => SysRef.combatChlgManager.reqPreviewIns(this.card.Sign));
  }

  override afterOpen(): void {
    // The button btnModelChange may have hidden it during the last visit.
    this.view.boxBase.visible = true;
    this.view.ani1.play();
    this.figure.greet(this.card);
  }

  override afterClose(): void {
    this.view.imgJobDesc.visible = false;
    this.figure.hush();
  }

  override draw(): void {
    const { view, card } = this;
    drawHeroHead(view, view.imgIcon, card);
    drawHeroSheet(view, card, CardAwakenPanel.getMe().skillOf(card));
    // Repeats what labLevel holds at this point, so a level of 100 reads /100 here. It must stay
    // below the calls that fill the view.
    view.labMaxLevel.text = `/${view.labLevel.text}`;
    view.labProp.text = CardJob.getName(card.Job);
    view.labJobDesc.text = jobDescOf(card);
    view.imgIns.visible = card.Insqua > 0;
    view.boxCP.cp = card.Cp;
    view.btnPrev.visible = card.Prev !== undefined;
    view.btnNext.visible = card.Next !== undefined;
    view.suming.visible = SysRef.funcopenManager.sysAvailable(FunID.SUMING);
    view.btnFashion.visible = skinsOf(card.Sign).length > 0;
    // The jewel is shown at its best, not as the card has it.
    const jewel = jewelOf(this.withBestJewel().hero);
    view.boxJewel.visible = jewel !== undefined;
    if (jewel) view.boxJewel.dataSource = jewel;
    this.refreshLegendTip();
    this.figure.show(card);
    this.drawRing(CardTool.getEff(card));
  }

  /** The hero with its treasure, if it has one, at the last level and star. */
  private withBestJewel(): Card {
    // Builds a new card, so the one on show keeps its own data. A jewel with maxLev 30 and maxStar
    // 5 gives level 30 and star 5; without a jewel row both are 0.
    const { Data, Tpl } = this.card;
    const { maxLev: level = 0, maxStar: star = 0 } = getJewelTpl(Tpl.jewel) ?? {};
    return new Card({ ...Data, zhuanshu: { level, star } }, Tpl);
  }

  /** Another hero of a bond may be looked at from there, and takes this one's place. */
  private showBonds(): void {
    // The card is held here because open() replaces this.card when another hero is chosen from the
    // bonds. On the way back, the callback reopens this one unless the panel is already open.
    const { card } = this;
    Foreordinationpanel.getMe().openPanel(card.Sign, () => this.isOpen || this.open(card));
  }

  private drawRing(effect: string): void {
    // The old effect goes first, or the rings of successive heroes would pile up in boxEff.
    this.ring?.destroy();
    this.ring = effect ? ResGetTools.playSkEffect(this.view.boxEff, effect, 'texiao', true) : null;
  }

  override mouse_click({ target }: Touch): void {
    const { view } = this;
    // The job's description stays up just until the next click that lands elsewhere.
    view.imgJobDesc.visible = target === view.imgJob;
    // btnModelChange clears the view around the figure. Other buttons leave boxBase as it is, and
    // a click on anything else brings it back.
    if (target === view.btnModelChange) view.boxBase.visible = false;
    else if (!(target instanceof Button)) view.boxBase.visible = true;
    if (target === view.boxVoice) this.figure.greet(this.card);
  }
}
