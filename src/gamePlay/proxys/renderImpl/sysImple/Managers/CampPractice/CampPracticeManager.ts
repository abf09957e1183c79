/*
 * Runs the page of the camp trial and steers its runs. Each sync from the server replaces `data`,
 * from which the page, the red dots and the reward panel are drawn again. Setting out takes
 * several steps: `challenge` sends OpenUI, the heroes that come back open the line-up editor, and
 * saving there leads to the choice of a buff or to the automatic run. Answers to Fight and
 * ChooseBuf move the wave panel on, while a refusal breaks off whichever is under way, the
 * automatic run or the field's.
 */
import type {
  Partly,
  pbCampFightOperate,
  pbCampFightSync,
  stCampFightCampInfo,
  stQueryRank_Ret,
  stSyncHeroList,
} from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { fubenshilian7UI } from '#ui/fubenshilian7UI';
import { SysRef } from '../../SysRef.ts';
import { AutomaticCombatManager } from '../AutomaticCombat/AutomaticCombatManager.ts';
import { Camp } from '../card/Camp.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { onlyCamp } from '../card/format/admission.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { ChlgCode } from '../combat/CombatCmd.ts';
import { SupportType } from '../EndlessPractice/SupportCmd.ts';
import { TrialRoster } from '../EndlessPractice/TrialRoster.ts';
import { TrialDot } from '../EndlessPractice/trialDots.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { HeroExpdCmd, HeroListType } from '../heroExpd/HeroExpdCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RankCmd } from '../rank/RankCmd.ts';
import { entriesOf } from '../rank/RankEntry.ts';
import { RankType } from '../rank/RankType.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CampBuffPanel } from './CampBuffPanel.ts';
import { CampBuffRwdPanel } from './CampBuffRwdPanel.ts';
import { CampChlgRwdPanel } from './CampChlgRwdPanel.ts';
import { CampCode, CampOperate, CampPracticeCmd } from './CampPracticeCmd.ts';
import { CampPracticeRankPanel } from './CampPracticeRankPanel.ts';
import type { CampPracticeTpl } from './CampPracticeTpl.ts';
import { CampRwdPanel } from './CampRwdPanel.ts';
import { CampSupportPanel } from './CampSupportPanel.ts';
import { hasRewardDue, isClaimed, isClosing, isReached, rewardRows } from './campRules.ts';
import { NextCampTipPanel } from './NextCampTipPanel.ts';

const Text = { ALL_CLEARED: 22, HELP: 1589 };
const CLOSED = '不在活动时间';
const TAB = 1;

/** The trial of the camp whose turn it is: floors of waves, for its heroes alone. The server holds the run. */
export class CampPracticeManager extends ManagerBase<fubenshilian7UI> {
  /**
   * Undefined until the first sync, so readers need a fallback. Later syncs replace it as a whole.
   */
  data?: pbCampFightSync;
  private readonly roster = new TrialRoster(FmtType.CAMP_PRACTICE);
  /** The player has asked for the trial, so he is shown its choices wherever he is. */
  private _firstEnter = false;
  /** The line-up that is being made is for the automatic run. */
  private wantsAuto = false;
  /** A run has ended while the page was on its way. */
  private isResultDue = false;

  constructor() {
    super(fubenshilian7UI, { atlas: 'fuben.json', funcId: FunID.CAMP_PRAC, ages: true });
  }

  override initManager(): void {
    SysRef.pracMainMan.addPage(TAB, this);
    this.listen(CampPracticeCmd.RET_CAMP_FIGHT, this.updateData);
    this.listen(CampPracticeCmd.REQ_CAMP_FIGHT, this.handleRet);
    // A result other than 0 breaks the run off as a refusal does, but shows no message from here.
    this.onResult(CampPracticeCmd.REQ_CAMP_FIGHT, 'any', ({ dwRet }) => dwRet && this.breakOff());
    this.listen(HeroExpdCmd.UPDATE_HEROS, this.takeHeroes);
    this.listen(
      RankCmd.RET_RANK_INFO,
      (ranking) => this.isOpen && ranking.type === this.rankType && this.renderRank(ranking),
    );
    // The automatic button depends on today's use, which is kept outside `data`, so no sync would
    // turn it gray.
    this.listen('automaticRunUsed', this.redraw);
    this.watchDots();
  }

  /**
   * Light climbs step by step: from a camp's own reward dot to CAMP_REWARD, then to CAMP_TAB and
   * at last to HUB. The support dot joins at CAMP_TAB. While the function is unavailable, the
   * watched dots stay dark whatever is due.
   */
  private watchDots(): void {
    const support = CampSupportPanel.getMe();
    const watch = (dot: number, above: number, isDue: () => boolean) => {
      RDBinder.watch(this, dot, () => SysRef.funcopenManager.sysAvailable(FunID.CAMP_PRAC) && isDue());
      RDBinder.lightAlso(dot, above);
    };
    for (const camp of Camp.campArr) {
      watch(TrialDot.rewardOfCamp(camp), TrialDot.CAMP_REWARD, () => {
        const progress = this.progressOf(camp);
        return progress !== undefined && hasRewardDue(camp, progress);
      });
    }
    watch(TrialDot.CAMP_SUPPORT, TrialDot.CAMP_TAB, () => support.mayLend);
    RDBinder.lightAlso(TrialDot.CAMP_REWARD, TrialDot.CAMP_TAB);
    RDBinder.lightAlso(TrialDot.CAMP_TAB, TrialDot.HUB);
    // Has to be assigned before the `listen` below, which is handed the function that stands here
    // at that moment.
    support.onChange = () => RDBinder.recheck(this);
    const { FUNC_CONDITION_INITED, MASTER_LEVEL_CHANGE } = UINotice;
    this.listen([FUNC_CONDITION_INITED, MASTER_LEVEL_CHANGE, CardCmd.BAG_REFRESH], support.onChange);
  }

  // ---- what others ask ----

  get opencamp(): number {
    return this.data?.opencamp ?? 0;
  }

  /** That of the open camp. */
  get rankType(): number {
    return RankType.CAMP_RANK_TYPE[this.opencamp] ?? RankType.CAMP_WATER;
  }

  progressOf(camp: number): stCampFightCampInfo | undefined {
    return this.data?.campinfo.find((one) => one.camp === camp);
  }

  get fightFormat(): (Card | undefined)[] {
    return this.roster.fightFormat;
  }

  get buffPanel(): CampBuffPanel {
    return CampBuffPanel.getMe();
  }

  /**
   * Judged by the server's time at each call, so the answer can change while the page or the
   * editor is open. That is why it is asked again before the later steps.
   */
  private get isClosing(): boolean {
    return isClosing(serverTime(), this.data?.changetime ?? 0, this.getGpV);
  }

  // ---- what it hears ----

  private updateData(data: pbCampFightSync): void {
    // This and the next line compare with the old data and must come before it is replaced. The
    // second one says only that a run was going on; that it has ended is settled once
    // `data.isfighting` has been ruled out below.
    const isOtherCamp = data.opencamp !== this.opencamp;
    const hasRunEnded = this.data?.isfighting === true;
    this.data = data;
    // The editor was opened for the heroes of the camp before, and its line-up wouldn't suit the
    // new one.
    if (isOtherCamp) this.roster.closeEditor();
    RDBinder.recheck(this);
    CampRwdPanel.getMe().redraw();
    this.redraw();
    if (data.isfighting) return;
    if (!(isOtherCamp || hasRunEnded) || !this.isOpen) return;
    // Clears the places of the former camp at once, or they would stand under the new one until
    // its ranking arrives.
    if (isOtherCamp) this.renderRank();
    this.askServer();
  }

  /**
   * A refused claim leaves the run alone and is passed over here, while other refusals go to
   * `refused`. The wave and the buffs come from the answer itself, but the floor comes from the
   * last sync.
   */
  private handleRet({ ret, operate, battlewave, getBuf }: pbCampFightOperate): void {
    if (ret !== CampCode.Success) {
      if (operate !== CampOperate.GetReward) this.refused(ret);
    } else if (operate === CampOperate.GiveUp) this._firstEnter = false;
    else if (operate === CampOperate.Fight || operate === CampOperate.ChooseBuf) {
      const { opencamp } = this;
      CampBuffRwdPanel.getMe().follow(rewardRows(opencamp, this.progressOf(opencamp)?.floor), battlewave, getBuf);
      this.buffPanel.dismiss();
    }
  }

  /** The run ends there, and the player reads why. A battle that has yet to end does so by itself. */
  private refused(code: number): void {
    // With the automatic panel open, a busy battle counts like any other refusal: that run waits
    // for an answer and would otherwise stand still.
    if (code === CampCode.Battle_Busy && !AutomaticCombatManager.getMe().isOpen) return;
    SendMsgTools.msgByOper(CampPracticeCmd.REQ_CAMP_FIGHT, code);
    this.breakOff();
  }

  /**
   * The automatic run also counts as under way when its panel is closed but a result is still
   * awaited. It gets no InsTpl, so it adds no message of its own to the one that `refused` has
   * shown.
   */
  private breakOff(): void {
    const auto = AutomaticCombatManager.getMe();
    if (auto.isUnderWay) auto.handleChlgRet({ thecode: ChlgCode.EC_NORESULT });
    else SysRef.campField.breakOff();
  }

  // ---- the page ----

  override initPanel(): void {
    const { view } = this;
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnRwd.on('tap', this, () => CampRwdPanel.getMe().openMe());
    view.btnRank.on('tap', this, () => CampPracticeRankPanel.getMe().openPanel(this.rankType));
    view.btnSupport.on('tap', this, () => CampSupportPanel.getMe().openByIndex(SupportType.SUPPORT_ME));
    view.btnNotice.on('tap', this, () => NextCampTipPanel.getMe().openMe());
    view.btnCha.on('tap', this, () => this.challenge(false));
    view.btnAuto.on('tap', this, () => this.challenge(true));
    RDBinder.bindRD(view.imgTipRwd, TrialDot.CAMP_REWARD);
    RDBinder.bindRD(view.imgTipFriend, TrialDot.CAMP_SUPPORT);
  }

  override afterOpen(): void {
    this._firstEnter = true;
    this.wantsAuto = false;
    // Called without an argument, `showResult` clears the flag and opens the panel, so a result is
    // shown once.
    if (this.isResultDue) this.showResult();
  }

  override draw(): void {
    const { view, opencamp: camp } = this;
    const progress = this.progressOf(camp);
    // Until there is progress for a known camp, the page stays as it was.
    if (!progress || !Camp.campArr.includes(camp)) return;
    const { floor, maxwave, istop } = progress;
    const rows = rewardRows(camp, floor);
    const last = rows.at(-1)?.wave ?? 0;
    view.imgCamp.skin = getFullResUrl('uiAtlasClip', 'fuben', `title_sl_${camp}.png`);
    view.labFloor.text = `第${floor}层`;
    view.labTodayFloor.text = view.labWave.text = `${maxwave}/${last}`;
    // Without reward rows `last` is 0, and the bar gets 0 instead of a division by zero. With 12
    // of 30 waves it gets 0.4.
    view.proRwd.value = last && maxwave / last;
    view.listRwd.array = rows.map((row) => ({
      row,
      canGet: isReached(row, progress),
      hasGet: isClaimed(row, progress),
    }));
    view.btnCha.disabled = istop;
    view.btnCha.gray = this.isClosing;
    // The button is grayed but not disabled, so that a tap still reaches `challenge`, which tells
    // the player the reason.
    view.btnAuto.gray = istop || this.isClosing || AutomaticCombatManager.getMe().wasUsed(MapActType.CAMP_PRACTICE);
    view.btnCha.label = istop ? StrTools.toStr(Text.ALL_CLEARED) : '进入挑战';
  }

  override askServer(): void {
    SysRef.rankManager.reqRankInfo(this.rankType);
  }

  /**
   * Names and models come from `tops`, the floors reached from the entries, paired by their index.
   * Without a ranking a box gets undefined, and a place that nobody holds gets null.
   */
  private renderRank(ranking?: stQueryRank_Ret): void {
    const { box0, box1, box2 } = this.view;
    const entries = ranking ? entriesOf(ranking) : [];
    for (const [i, box] of [box0, box1, box2].entries()) {
      const [top, entry] = [ranking?.tops[i], entries[i]];
      const reached = entry ? RankType.getValStr(entry) : '0层';
      box.dataSource = top ? { name: top.myname, reached, model: top.bodyId } : ranking && null;
    }
  }

  override afterClose(): void {
    this.renderRank();
  }

  /** The result of a run lies over the page, which would close it if it came later. */
  showResult(isPageComing = false): void {
    // While the page is still coming, the result is merely noted, and `afterOpen` shows it. If the
    // page is open already, or none is coming, the panel opens right away.
    this.isResultDue = isPageComing && !this.isOpen;
    if (!this.isResultDue) CampChlgRwdPanel.getMe().openMe();
  }

  // ---- setting out ----

  operate(body: Partly<pbCampFightOperate>): void {
    this.request(CampPracticeCmd.REQ_CAMP_FIGHT, body);
  }

  /**
   * The camp is taken from the row and not from `opencamp`, so a reward can also be claimed for a
   * camp whose turn has passed.
   */
  claim({ camp, floor, wave }: CampPracticeTpl): void {
    this.operate({ operate: CampOperate.GetReward, camp, floor, wave });
  }

  /** An automatic run that was closed before its end has left its floor half done, and the player goes on there himself. */
  private challenge(auto: boolean): void {
    // The order matters, since `resume` is more than a test: when it returns true, it has already
    // gone on with the run, and no OpenUI may follow. An automatic run doesn't resume; it needs
    // today's use to be free.
    if (this.isClosing) SendMsgTools.message(CLOSED);
    else if (auto && this.progressOf(this.opencamp)?.istop) SendMsgTools.message('已全部通关');
    else if (auto ? AutomaticCombatManager.getMe().getCanOpen(MapActType.CAMP_PRACTICE) : !this.resume()) {
      // Kept in a field because the editor opens later, when the heroes arrive in `takeHeroes`.
      this.wantsAuto = auto;
      this.operate({ operate: CampOperate.OpenUI });
    }
  }

  private takeHeroes(list: stSyncHeroList): void {
    if (list.funcType !== HeroListType.CAMP_PRAC) return;
    // The roster takes the heroes even if the page is closed, as `fightFormat` is read from it
    // during a run. The editor opens only when the page has asked.
    this.roster.take(list);
    const isAwaited = this.isOpen && this.isWhereAsked(CampPracticeCmd.REQ_CAMP_FIGHT);
    if (isAwaited && !this.isClosing) this.openCardFormat();
  }

  private openCardFormat(): void {
    this.roster.openEditor({
      ...onlyCamp(this.opencamp),
      reqSaveCallBack: () => {
        // he may have taken his time over the line-up
        if (this.isClosing) {
          this.roster.closeEditor();
          SendMsgTools.message(CLOSED);
          return;
        }
        // Set before either way is taken: `chooseBuff` reads `_firstEnter` to decide whether the
        // buffs are shown at once or put off.
        SysRef.campField.open2Combat = this._firstEnter = true;
        if (this.wantsAuto) this.openAutpmaticCombat();
        else this.chooseBuff(true);
      },
    });
  }

  private openAutpmaticCombat(): void {
    // Takes the first buff on offer, in slot 0. If there is none, the run ends as with a refusal
    // for missing data.
    const takeFirst = () => {
      const [first] = this.data!.chooseBuf;
      if (first) this.buffPanel.chooseBuff(first.val1, 0);
      else this.refused(CampCode.NoData);
    };
    SysRef.cardFormatManager.closeMe();
    // `takeFirst` serves both at the start and after a win, with or without the code for a buff.
    // `reqFight` is left for other successful codes.
    AutomaticCombatManager.getMe().open(MapActType.CAMP_PRACTICE, () => this.reqFight(), takeFirst, takeFirst);
  }

  // ---- from wave to wave ----

  reqFight(): void {
    this.operate({ operate: CampOperate.Fight });
  }

  /** Offers the buffs that the server has; with `force` also those with which a run begins. */
  chooseBuff(force = false): void {
    const { data, buffPanel } = this;
    // Before a run `isfighting` is still false, so the first choice, after the line-up is saved,
    // needs `force`. An empty offer opens nothing in either case.
    if (!data?.chooseBuf.length || !(data.isfighting || force)) return;
    const buff = data.chooseBuf.map(({ val1, val2 }) => ({ itemid: val1, itemcount: Number(val2) }));
    // The choice is for the wave after `tmpwave`: at 4, the index is 5.
    const choice = { buff, nextIndex: data.tmpwave + 1 };
    // A player who is neither in the trial nor has asked for it isn't interrupted: the choice is
    // kept for later.
    if (this._firstEnter || MapSwitchTool.isInAct(MapActType.CAMP_PRACTICE)) buffPanel.showPanel(choice);
    else buffPanel.putOff(choice);
  }

  /** Goes on with a run where it stands, and gives whether there is one. */
  resume(): boolean {
    const field = SysRef.campField;
    if (field.openByCombating()) return true;
    if (!this.data?.isfighting) return false;
    this._firstEnter = field.open2Combat = true;
    // the server ends a run that nobody is left to fight
    const showPageIfOver = () => this.data?.isfighting || this.openMe();
    // A buff that is still to be chosen comes before the next fight. Otherwise the fight is
    // requested, and if the data shows no run once that is done, the page opens instead.
    if (this.data.chooseBuf.length) this.chooseBuff();
    else this.request(CampPracticeCmd.REQ_CAMP_FIGHT, { operate: CampOperate.Fight }, [], showPageIfOver);
    // True means that going on has been set in motion, not that the server has agreed.
    return true;
  }
}
