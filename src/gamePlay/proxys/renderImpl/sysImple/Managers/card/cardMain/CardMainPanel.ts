import { Button, type Control, type Point, type Touch } from '#engine';
import type { Id } from '#game/kyr/netconnection/Id';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { PfApi } from '#pf/PfApi';
import { yingxiongxinxizhuUI } from '#ui/yingxiongxinxizhuUI';
import { SysRef } from '../../../SysRef.ts';
import { LevCrystalCmd } from '../../levCrystal/LevCrystalCmd.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RuneCmd } from '../../rune/RuneCmd.ts';
import { CardCmd, CardOper } from '../CardCmd.ts';
import type { Card } from '../cardBase/Card.ts';
import { isInCrystal } from '../cardBase/holds.ts';
import { CardPanel } from './CardPanel.ts';
import { CHECKS, canRise, DOTS, SHOWN_CHECKS, TABS, WAYS } from './frameParts.ts';
import { HeroFigure } from './HeroFigure.ts';
import { type HeroPage, HeroTab } from './HeroPage.ts';
import { drawHeroHead, fitTabs, jobDescOf, PowerFoot } from './heroFrame.ts';
import { ShareStrip } from './ShareStrip.ts';

/** WeChat has its own buttons in the upper corner. */
const WECHAT_BAR = 60;

/**
 * The frame in which one hero is raised: the hero itself, its pages as tabs, and the ways to all else that it can have.
 * What the features have in it stands in `frameParts.ts`.
 */
export class CardMainPanel extends ManagerBase<yingxiongxinxizhuUI> {
  private hero?: Card;
  private readonly pages = new Map<number, HeroPage>();
  private figure!: HeroFigure;
  private shareStrip!: ShareStrip;
  /** Where the buttons at the sides can stand. */
  private places: Point[] = [];
  private showsPicture = false;

  constructor() {
    super(yingxiongxinxizhuUI, { atlas: 'peiyang.json', layer: 'myMain', free: true });
  }

  override initManager(): void {
    this.listen(
      [ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, 'gemsChanged', CardCmd.FORMAT_REFRESH, RuneCmd.BAG_REFRESH],
      this.redraw,
    );
    this.listen(LevCrystalCmd.CRYSTAL_REFRESH, () => this.isOpen && this.refresh());
    this.listen(CardCmd.BAG_REFRESH, this.heroesChanged);
    this.listen(CardCmd.CARD_REFRESH, ({ onlyid }) => onlyid === this.curId && this.refresh());
  }

  // ---- what others ask ----

  get Card(): Card | undefined {
    return this.hero;
  }

  get curId(): Id {
    return this.hero?.OnlyID ?? 0;
  }

  addPage(page: HeroPage): void {
    this.pages.set(page.tab, page);
  }

  openCard(card: Card, page: HeroPage = CardPanel.getMe()): void {
    this.hero = card;
    // a link may have led from here to where this hero was tapped, and lie above
    if (this.isOpen) this.openMe();
    page.openMe();
  }

  override wayBack(): () => void {
    const { hero } = this;
    const page = this.pages.get(this.view.tabType.selectedIndex);
    return super.wayBack(() => hero!.disposed || this.openCard(hero!, page));
  }

  /** Shows a tab, if the hero has it and its feature lets it. */
  openTab(tab: HeroTab): void {
    if (this.pages.has(tab)) this.view.tabType.selectedIndex = tab;
    else TABS[tab].instead?.();
  }

  /** Its hero has changed. */
  refresh(): void {
    if (!this.isOpen) return;
    this.redraw();
    for (const page of this.pages.values()) page.refresh();
  }

  /** Turns to another hero, on the same page if that one has it. */
  set card(card: Card) {
    const { tabType } = this.view;
    const tab = tabType.selectedIndex === HeroTab.STAR && !canRise(card) ? HeroTab.LEVEL : tabType.selectedIndex;
    this.hero = card;
    // closed and opened again, a page forgets all about the former hero
    tabType.selectedIndex = -1;
    tabType.selectedIndex = tab;
    this.draw();
    this.figure.greet(card);
    if (tab !== HeroTab.GEM) this.view.ani1.play();
  }

  /** Whether a hero has a red dot: only those of the main line-up do. `force` lets the features look at any hero. */
  checkTip(card?: Card, force = false): boolean {
    if (!card) return false;
    const { inTeam } = card;
    // none is passed over, as each sets a dot of its own
    const found = inTeam || force ? CHECKS.map((check) => check(card)) : [];
    card.Tip = inTeam && found.includes(true) && !isInCrystal(card);
    return card.Tip;
  }

  checkPrev({ Prev }: Card): boolean {
    return Prev !== undefined;
  }

  checkNext({ Next }: Card): boolean {
    return Next !== undefined;
  }

  private heroesChanged(changed: unknown): void {
    if (this.hero?.disposed) this.closeMe();
    else if (changed === this.hero) this.refresh();
    else this.redraw();
  }

  // ---- what its pages may change ----

  set cp(power: number) {
    this.view.boxCP.cp = power;
  }

  set cpY(bottom: number) {
    this.view.boxMainCP.bottom = bottom;
  }

  /** The middle of the buttons that turn to the previous and the next hero, from that of the screen. */
  set changeBtnY(centerY: number) {
    for (const button of [this.view.btnLast, this.view.btnNext]) Object.assign(button, { bottom: undefined, centerY });
  }

  /** A page plays an effect over everything: it is seen also beside the picture alone, and nothing can be tapped. */
  set containVis(playing: boolean) {
    this.view.boxContain.visible = playing || !this.showsPicture;
    this.view.boxLock.visible = playing;
  }

  /** The hero alone, without anything around it. */
  set modelChange(picture: boolean) {
    this.showsPicture = picture;
    this.view.boxContain.visible = this.view.boxInfo.visible = this.btnSwitchRotation = !picture;
  }

  /** Whether the buttons at the sides are shown. */
  set btnSwitchRotation(shown: boolean) {
    this.view.boxSwitch.visible = shown;
  }

  set shareVis(shown: boolean) {
    this.shareStrip.visible = shown;
  }

  updateCardLock(locked: boolean): void {
    if (this.isOpen)
      this.view.btnLock.skin = getFullResUrl('uiACBase', locked ? 'sbtn_suoding.png' : 'sbtn_suoding1.png');
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return this.hero !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    this.figure = new HeroFigure(view.boxModel);
    this.shareStrip = new ShareStrip(view, (channel) => this.operate(CardOper.SHARE, channel));
    this.places = view.boxPoint.children.map(({ x, y }) => ({ x, y }));
    if (PfApi.getMe().wxApp) {
      view.btnSet.top! += WECHAT_BAR;
      view.boxSwitch.top! += WECHAT_BAR;
    }

    for (const [name, type] of Object.entries(DOTS)) RDBinder.bindRD(this.control(name), type);
    for (const [name, { tap }] of Object.entries(WAYS)) this.control(name).on('tap', this, () => tap(this.hero!));
    SysRef.cardRecoveryManager.bindWay(view.btnRecover);
    view.tabType.items.forEach((item, tab) => {
      item.off('tap', view.tabType);
      item.on('tap', this, () => this.openTab(tab as HeroTab));
    });
    view.tabType.on('change', this, (tab: number) => {
      this.cpY = tab === HeroTab.GEM || tab === HeroTab.BADGE ? PowerFoot.TALL : PowerFoot.USUAL;
    });
    view.btnLock.on('tap', this, () => this.operate(this.hero!.locked ? CardOper.UNLOCK : CardOper.LOCK));
  }

  private control(name: string): Control {
    return this.view[name as keyof yingxiongxinxizhuUI] as Control;
  }

  override afterOpen(): void {
    this.modelChange = false;
    this.view.ani1.play();
    this.figure.greet(this.hero!);
    SysRef.funEntranceManager.hideByCmder(this, true);
  }

  /** What a page does once its effect has played is not lost to a hasty Escape: that waits as taps do. */
  override leaveMe(): void {
    if (!this.view.boxLock.visible) super.leaveMe();
  }

  override afterClose(): void {
    this.hero = undefined;
    this.containVis = this.shareVis = this.view.imgJobDesc.visible = false;
    SysRef.funEntranceManager.hideByCmder(this, false);
    SysRef.cardBagManager.checkTipCard();
  }

  override draw(): void {
    const card = this.hero!;
    this.drawHero(card);
    this.drawWays(card);
    this.drawTabs(card);
    this.checkTip(card, true);
    for (const check of SHOWN_CHECKS) check(card);
  }

  private drawHero(card: Card): void {
    const { view } = this;
    drawHeroHead(view, view.imgCamp, card);
    view.labJobDesc.text = jobDescOf(card);
    this.cp = card.Cp;
    this.updateCardLock(card.locked);
    this.figure.show(card);
  }

  private drawWays(card: Card): void {
    const { btnLast, btnNext, boxPoint } = this.view;
    btnLast.visible = this.checkPrev(card);
    btnNext.visible = this.checkNext(card);
    for (const [name, { shown, isShut }] of Object.entries(WAYS)) {
      const way = this.control(name);
      way.visible = shown?.(card) ?? true;
      if (isShut) way.gray = isShut(card);
    }
    const buttons = boxPoint.children.filter(({ visible }) => visible);
    for (const [i, button] of buttons.entries()) button.pos(this.places[i]!.x, this.places[i]!.y);
  }

  private drawTabs(card: Card): void {
    const { tabType } = this.view;
    for (const [tab, item] of tabType.items.entries()) item.visible = TABS[tab as HeroTab].shown?.(card) ?? true;
    fitTabs(tabType);
  }

  // ---- taps ----

  override mouse_click({ target }: Touch): void {
    const { view } = this;
    const card = this.hero!;
    this.shareVis = target === view.btnShare;
    view.imgJobDesc.visible = target === view.imgJob;
    if (target === view.btnModelChange) this.modelChange = !this.showsPicture;
    else if (target === view.btnSet) this.btnSwitchRotation = !view.boxSwitch.visible;
    else if (target === view.btnLast && card.Prev) this.card = card.Prev;
    else if (target === view.btnNext && card.Next) this.card = card.Next;
    else if (this.showsPicture && !view.boxLock.visible && !(target instanceof Button)) this.modelChange = false;
  }

  private operate(opttype: number, param2 = 0): void {
    this.request(CardCmd.REQ_CARD_OPER, { opttype, param1: Number(this.curId), param2 });
  }
}
