import type { pbGemInsInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { guanfuxuanshangUI } from '#ui/guanfuxuanshangUI';
import { MyLogicData } from '../../../MyLogicData.ts';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { FunShopManager } from '../shop/FunShopManager.ts';
import { unlockGoods } from '../shop/progress.ts';
import { ShopGate, ShopID } from '../shop/ShopCmd.ts';
import { HuntPage } from '../turnTable/HuntPage.ts';
import { GemChapterPanel } from './GemChapterPanel.ts';
import { GemDailyRwdPanel } from './GemDailyRwdPanel.ts';
import { GemFightPanel } from './GemFightPanel.ts';
import { GemInfoType, GemInsCmd } from './GemInsCmd.ts';
import {
  Difficulty,
  isPerfect,
  type Lack,
  Progress,
  type Stage,
  type Standing,
  type StarReward,
  stageRow,
  stageRows,
} from './Progress.ts';
import { StageMap } from './StageMap.ts';
import { StarRwdPanel } from './StarRwdPanel.ts';
import type { GemInsRwdTpl } from './tpl/GemInsRwdTpl.ts';
import type { GemInsTpl } from './tpl/GemInsTpl.ts';

const HELP_TEXT = 1306;
/** "敬请期待" */
const SOON = 46;
const DOT = genType(FunID.GEM_INS, 0);

const standing = (): Standing => ({ level: MyLogicData.getLevel(), day: MyLogicData.data?.openSrvDay ?? 0 });

function wordsOf(lack: Lack): string {
  switch (lack.of) {
    case 'level':
      return `等级达到${lack.needed}级开启下一章`;
    case 'day':
      return `开服第${lack.needed}天开启下一章`;
    case 'stars':
      return `上一章总星级达到${lack.needed}星开启下一章`;
    case 'normal':
      return '请先通关所有普通关卡';
    default:
      return '';
  }
}

/** The gem dungeon: chapters of stages at two difficulties, three stars a stage. */
export class GemInsManager extends ManagerBase<guanfuxuanshangUI> {
  private info?: pbGemInsInfo;
  private difficulty: number = Difficulty.NORMAL;
  /** The chapter that the player has turned to. Without one the window shows the furthest. */
  private chosen?: number;
  /** The chapter of the last battle, until the player has turned elsewhere. */
  private fought?: number;
  private selected?: GemInsTpl;
  private map!: StageMap;

  constructor() {
    super(guanfuxuanshangUI, {
      atlas: 'guanfuxuanshang.json',
      funcId: FunID.GEM_INS,
      friends: () => [SysRef.trainingManager],
    });
  }

  override initManager(): void {
    SysRef.trainingManager.registerSysMan(FunID.GEM_INS, this, DOT);
    this.listen(GemInsCmd.MSG_INFO, this.refreshData);
    this.listen([UINotice.PLAYER_LEVEL_CHANGE, Session.NEW_DAY], this.changed);
    unlockGoods(ShopGate.GEM_STARS, () => this.curStarCnt);
    const isOpen = () => SysRef.funcopenManager.sysAvailable(FunID.GEM_INS);
    RDBinder.watch(this, RDType.GEM_INS_DAILY, () => isOpen() && this.canSweep);
    const hasReward = () => Object.values(Difficulty).some((one) => this.progressAt(one).hasReward);
    RDBinder.watch(this, DOT, () => isOpen() && (this.canSweep || hasReward()));
  }

  private refreshData(info: pbGemInsInfo): void {
    this.info = info;
    this.changed();
    StarRwdPanel.getMe().redraw();
    if (GemChapterPanel.getMe().isOpenOrComing) this.offerSweep();
    SysRef.shopManager.checkTip();
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  // ---- how things stand ----

  /** At the selected difficulty. */
  get progress(): Progress {
    return this.progressAt(this.difficulty);
  }

  private progressAt(difficulty: number): Progress {
    return new Progress(this.info?.chapters ?? [], difficulty);
  }

  /** The stars that open the goods of its shop, which belongs to the normal difficulty. */
  get curStarCnt(): number {
    return this.progressAt(Difficulty.NORMAL).stars;
  }

  /** The chapter on show. That of the last battle stays for as long as it has a reward to claim. */
  get chapter(): number {
    const { progress, fought } = this;
    return this.chosen ?? (fought && progress.hasRewardIn(fought) ? fought : progress.topChapter(standing()));
  }
  set chapter(chapter: number) {
    this.chosen = chapter;
    this.fought = this.selected = undefined;
    if (this.isOpen) this.draw();
  }

  /** The selected stage. */
  get data(): Stage | undefined {
    const { selected } = this;
    return selected && this.progress.stagesOf(selected.chapter).find(({ tpl }) => tpl === selected);
  }

  get starRwd(): StarReward[] {
    return this.progress.rewardsOf(this.chapter);
  }

  private get canSweep(): boolean {
    return Boolean(this.info?.wipecount && this.info.threestarchapter);
  }

  /** Whether the chapter after this one may be entered. */
  isLockNextChapter(chapter: number, showMsg = false): boolean {
    const lack = this.progress.lackFor(chapter + 1, standing());
    const words = lack && showMsg && wordsOf(lack);
    if (words) SendMsgTools.message(words);
    return !lack;
  }

  // ---- the window ----

  override beforeOpen(): boolean {
    return !SysRef.gemInsField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    this.map = new StageMap(view, (stage) => this.openStage(stage));
    // to read the tables takes a while, so it is done before the frame that shows them
    void [this.chapter, this.progress.hasReward];
    SysRef.trainingManager.leadBack(view.btnClose);
    RDBinder.bindRD(view.imgTipDaily, RDType.GEM_INS_DAILY);
    RDBinder.bindRD(view.imgShopTip, SysRef.shopManager.getShopRD(ShopID.GEM_INS));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP_TEXT));
    view.btnShop.on('tap', this, () => SendMsgTools.msgByID(SOON));
    view.btnLimitShop.on('tap', this, () => FunShopManager.getMe().openByID(ShopID.GEM_INS));
    view.btnGemSummon.on('tap', this, () => SysRef.turnTableManager.openByIndex(HuntPage.GEMS.tab));
    SysRef.funcopenManager.dimWay(view.btnGemSummon, HuntPage.GEMS.funcId);
    view.imgStage.on('tap', this, () => GemDailyRwdPanel.getMe().openMe());
    view.btnSweep.on('tap', this, this.offerSweep);
    view.btnPrev.on('tap', this, () => this.turn(-1));
    view.btnNext.on('tap', this, () => this.isLockNextChapter(this.chapter, true) && this.turn(1));
    view.btnChange.on('tap', this, this.changeDifficulty);
  }

  override afterOpen(): void {
    this.view.ani1.play();
  }

  override afterClose(): void {
    this.map.rest();
    // it comes back to the chapter of the stage that was looked at, and otherwise to the furthest
    if (!this.selected) this.chosen = undefined;
  }

  override draw(): void {
    const { view, progress, chapter } = this;
    const stages = progress.stagesOf(chapter);
    const isHard = this.difficulty === Difficulty.HARD;
    // the next one to be won, else the first that lacks a star
    const pick = stages.find(({ cnt }) => !cnt) ?? stages.find((stage) => !isPerfect(stage)) ?? stages[0];
    this.map.show(stages, pick?.tpl);

    view.labStage.text = stages[0]?.tpl.name ?? `第${chapter}章`;
    view.labChapter.text = `第${chapter}章 · ${isHard ? '困难' : '普通'}`;
    view.labSucCnt.text = progress.stars;
    view.imgTipStage.visible = progress.hasReward;
    view.btnPrev.visible = chapter > 1;
    view.btnNext.visible =
      chapter <= progress.topChapter(standing()) && stageRows(this.difficulty, chapter + 1).length > 0;
    view.btnNext.gray = !this.isLockNextChapter(chapter);
    view.btnSweep.gray = !this.sweptStage;
    view.btnLimitShop.visible = !isHard;
    view.imgTip.visible = this.progressAt(isHard ? Difficulty.NORMAL : Difficulty.HARD).hasReward;
    // what waits at the other difficulty lights the dungeon's dot, which has to lead there from any chapter
    view.btnChange.visible = isHard || view.imgTip.visible || (progress.isCleared(chapter) && this.hasHardDayCome);
    view.btnChange.skin = getFullResUrl('uiAtlasClip', 'guanfuxuanshang', isHard ? 'sbtn_lq2.png' : 'sbtn_lq.png');

    const [total, most] = [progress.starsIn(chapter), progress.mostStarsIn(chapter)];
    view.labStar.text = `${total}/${most}`;
    view.proStar.value = total / most;
    view.listStar.array = this.starRwd;
  }

  private get hasHardDayCome(): boolean {
    const [first] = stageRows(Difficulty.HARD, this.progressAt(Difficulty.HARD).topChapter(standing()));
    return first !== undefined && standing().day > first.serverday;
  }

  private turn(step: -1 | 1): void {
    if (this.map.isSliding) return;
    const { progress, chapter } = this;
    this.map.slide(step, progress.stagesOf(chapter));
    this.chapter = chapter + step;
  }

  private changeDifficulty(): void {
    this.difficulty = this.difficulty === Difficulty.HARD ? Difficulty.NORMAL : Difficulty.HARD;
    this.chosen = this.fought = this.selected = undefined;
    this.map.rest();
    this.draw();
    this.view.ani1.play();
  }

  private openStage({ tpl }: Stage): void {
    if (!this.progress.hasReached(tpl)) {
      SendMsgTools.message('请通关前置关卡');
      return;
    }
    this.selected = tpl;
    this.map.point(tpl);
    GemFightPanel.getMe().openMe();
  }

  /** The highest perfect stage, whose sweep pays. */
  private get sweptStage(): GemInsTpl | undefined {
    return this.info && stageRow(this.info.threestarchapter, this.info.threestarstage);
  }

  private offerSweep(): void {
    const { info, sweptStage } = this;
    if (!info || !sweptStage) SendMsgTools.message('没有完美通关关卡');
    else
      GemChapterPanel.getMe().showMe(
        sweptStage,
        stageRow(info.threestarchapterhard, info.threestarstagehard),
        info.wipecount,
      );
  }

  // ---- what it sends ----

  /** After a battle at the front the window follows the player's progress; in an earlier chapter it stays there. */
  fight({ chapter, pass }: GemInsTpl): void {
    this.chosen = chapter === this.progress.topChapter(standing()) ? undefined : chapter;
    this.fought = chapter;
    this.operate(GemInfoType.FIGHT, chapter, pass);
  }

  sweep(): void {
    this.operate(GemInfoType.WIPE);
  }

  /** It brings all that waits in its chapter, which stays on show. */
  claim({ chapter, difficulty }: GemInsRwdTpl): void {
    this.chosen = chapter;
    this.operate(GemInfoType.STARSPRIZE, chapter, difficulty);
  }

  private operate(opttype: number, param1 = 0, param2 = 0): void {
    this.request(GemInsCmd.REQ_OPER, { opttype, param1, param2 }, GemInsCmd.RET_OPER);
  }
}
