/*
 * Keeps the player's relics by index and drives the window that shows one of them. A full list
 * from the server replaces the map and a reply to a raise replaces one relic; both then update the
 * bonus, the red dot, the window and, through `relicsChanged`, the pages and tips. Those hold no
 * copy, but ask here for entries and marks. Raising only sends a request: the map changes when the
 * answer comes in.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { shenqizhuUI } from '#ui/shenqizhuUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { heldOf } from '../item/holdings.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { RelicCmd, RelicParam, RelicTab } from './RelicCmd.ts';
import { entryOf, marksOf, type Relic, type RelicEntry, relicBonus } from './relicRules.ts';
import { getRelicQualitySkin, RELIC_PANEL, RelicText, showFigure } from './shownRelics.ts';
import { getRelicTpl, releasedSigns } from './tpl/RelicTpl.ts';
import { getRelicLevelTpl } from './tpl/RelicUpLevelTpl.ts';

/** The player's relics, and the window in which one at a time is raised. */
export class RelicManager extends ManagerBase<shenqizhuUI> {
  static readonly getRelicLevelTpl = getRelicLevelTpl;
  static readonly getRelicQualitySkin = getRelicQualitySkin;

  readonly getRelicTpl = getRelicTpl;
  private relics = new Map<number, Relic>();
  /** The one that the window shows, or showed last. */
  private sign = 0;

  constructor() {
    super(shenqizhuUI, { ...RELIC_PANEL, funcId: FunID.RELIC });
  }

  override initManager(): void {
    this.listen(RelicCmd.MSG_RELIC_INFO, ({ infos }) => {
      // Builds a new map, so a relic that is not in the list no longer counts as owned.
      this.relics = new Map(infos.map((info) => [info.index, info]));
      this.refreshRelicInfo();
    });
    this.listen(RelicCmd.RET_UP_RELIC, ({ thecode, info }) => {
      SendMsgTools.msgByOper(RelicCmd.RET_UP_RELIC, thecode);
      // An answer without `info` leaves the map as it was; its code has been passed on for a
      // message by then.
      if (info) this.relics.set(info.index, info);
      this.refreshRelicInfo();
    });
    // Marks depend on what the player holds, so a change in the bag or in wealth can switch them
    // without any relic changing.
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.refreshAllTips);
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, this.checkTips);
    this.listen([Session.NEW_DAY, UINotice.UPDATE_OTHER_DATA], () => {
      SysRef.relicSelect.dayOpenState = false;
      this.checkTips();
    });
    // `wantsLook` doesn't run on the spot: each `checkTips` puts it off to the end of the frame,
    // however often it is called.
    RDBinder.watch(this, genType(FunID.RELIC, 0), this.wantsLook);
  }

  private refreshRelicInfo(): void {
    CardTool.setOwned(relicBonus, { godweapons: [...this.relics.values()] });
    this.refreshAllTips();
  }

  refreshAllTips(): void {
    this.checkTips();
    this.redraw();
    this.sendCall('relicsChanged');
  }

  // ---- what others ask ----

  get relicCnt(): number {
    return this.relics.size;
  }

  getRelicInfo(sign: number): Relic | undefined {
    return this.relics.get(sign);
  }

  /**
   * A relic that isn't owned can have an entry too, one without `info`. Callers test `info` to
   * tell the two apart.
   */
  getEntry(sign: number): RelicEntry | undefined {
    return entryOf(sign, this.relics.get(sign));
  }

  getAllRelics(): RelicEntry[] {
    // Signs without an entry drop out, as `flatMap` flattens the empty array away.
    return releasedSigns().flatMap((sign) => this.getEntry(sign) ?? []);
  }

  marksOf(entry: RelicEntry) {
    return marksOf(entry, heldOf, this.getGpV(RelicParam.OPENING_ITEM));
  }

  relicCanAct(sign: number): boolean {
    const entry = this.getEntry(sign);
    return entry !== undefined && this.marksOf(entry).unlock;
  }

  getTipsBySign(sign: number): boolean {
    const entry = this.getEntry(sign);
    return entry !== undefined && Object.values(this.marksOf(entry)).includes(true);
  }

  checkTips(): void {
    RDBinder.recheck(this);
  }

  /** The dot leads to the overview once a day: whoever has been there is left in peace until the next. */
  private wantsLook(): boolean {
    const { savedData } = LoginInfo;
    const today = MyLogicData.data!.openSrvDay;
    if (!SysRef.funcopenManager.sysAvailable(FunID.RELIC)) return false;
    if (savedData.getSaveData(SaveDataEnum.RELIC_TIP_DAY) === today) return false;
    if (!releasedSigns().some((sign) => this.getTipsBySign(sign))) return false;
    // This comes after the other tests because it leads to a write: the day is saved only if the
    // dot would be lit and the overview has been opened. On day 12 with something to do the dot is
    // lit; after a visit 12 is saved and the dot goes out; on day 13 the saved 12 no longer
    // matches, so it can light again.
    if (!SysRef.relicSelect.dayOpenState) return true;
    savedData.changeData([{ type: SaveDataEnum.RELIC_TIP_DAY, data: today }]);
    return false;
  }

  // ---- the window ----

  /** The one that the window shows. */
  get relic(): RelicEntry {
    // A sign without an entry, such as the initial 0, falls back to the first released relic.
    // `beforeOpen` makes sure that there is one.
    return this.getEntry(this.sign) ?? this.getAllRelics()[0]!;
  }

  openByRelicSign(sign: number): void {
    // Set before opening, since `draw` and the pages read the relic through this field.
    this.sign = sign;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.getAllRelics().length > 0;
  }

  override initPanel(): void {
    const { view } = this;
    view.btnPrev.on('tap', this, () => this.step(-1));
    view.btnNext.on('tap', this, () => this.step(1));
    view.btnAll.on('tap', this, () => SysRef.relicSelect.openMe());
  }

  override draw(): void {
    const { view, relic } = this;
    const { info, starTpl, levTpl } = relic;
    view.imgQuality.skin = getRelicQualitySkin(starTpl.quality);
    view.labName.text = starTpl.name;
    view.labLevel.text = `${levTpl.level}${StrTools.toStr(RelicText.LEVEL)}`;
    view.listStar.Star = starTpl.star;
    showFigure(view.figure, starTpl);
    view.btnPrev.visible = this.neighbour(-1) !== undefined;
    view.btnNext.visible = this.neighbour(1) !== undefined;

    view.btnRelicAttr.disabled = view.btnRelicUpStar.disabled = !info;
    view.btnRefinement.visible = Boolean(info && starTpl.canReinement);
    // Stepping to a relic without refinement would leave a tab open whose button has just been
    // hidden, so the window moves to the level tab.
    if (view.tabRelic.selectedIndex === RelicTab.REFINEMENT && !view.btnRefinement.visible) {
      view.tabRelic.selectedIndex = RelicTab.LEVEL;
    }
    view.tabRelic.refreshLabel();
    this.checkPanelTips();
  }

  checkPanelTips(): void {
    const { view } = this;
    const marks = this.marksOf(this.relic);
    view.imgTipUnlock.visible = marks.unlock;
    view.imgTipLevel.visible = marks.level;
    view.imgTipStar.visible = marks.star;
    view.imgTipRefinement.visible = marks.refinement;
  }

  override afterOpen(): void {
    this.view.tabRelic.selectedIndex = RelicTab.SKILL;
    // The window may have opened on another relic than last time, so the pages are told to draw
    // again.
    this.sendCall('relicsChanged');
  }

  override afterClose(): void {
    // No tab stays selected while the window is closed; the next opening goes from -1 to the skill
    // tab.
    this.view.tabRelic.selectedIndex = -1;
  }

  /** Among those that he owns. From one that he doesn't, the way leads on to the first. */
  private neighbour(by: number): number | undefined {
    const owned = this.getAllRelics().flatMap(({ info }) => info?.index ?? []);
    // With 3, 5 and 9 owned and 5 shown, -1 gives 3 and 1 gives 9. At 9 a further step reads past
    // the end and gives undefined, which hides the button. For a relic that isn't owned `indexOf`
    // is -1, so 1 leads to index 0 and -1 to nothing.
    return owned[owned.indexOf(this.relic.starTpl.sign) + by];
  }

  private step(by: number): void {
    this.sign = this.neighbour(by) ?? this.sign;
    // The pages read the relic from here, so they have to hear of the step as well as the window.
    this.refreshAllTips();
  }

  // ---- what it sends ----

  /** `gradetype` is one of `RelicCmd`; `parm1` the number of a refinement entry, where it concerns one. */
  reqUpRelic(index: number, gradetype: number, parm1?: number): void {
    this.request(RelicCmd.REQ_UP_RELIC, { index, gradetype, parm1 }, RelicCmd.RET_UP_RELIC);
  }
}

declare module '../../notices.ts' {
  interface Calls {
    /** A relic has changed, or what the player can pay for one, or the window shows another. */
    relicsChanged: undefined;
  }
}
