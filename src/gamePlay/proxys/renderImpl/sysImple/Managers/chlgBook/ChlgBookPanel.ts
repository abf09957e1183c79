/*
 * Keeps what the server last sent about each group, and derives from it which groups are listed,
 * which group and boss are shown, and what stands in the way of a challenge. The getters work this
 * out anew at each use, so a change of data or of choice needs no more than a redraw. Challenges
 * and record requests go out by one method, and their results come back through the listeners set
 * in `initManager`. Two countdowns run apart from each other: one for the button in the city, one
 * for the shown boss.
 */
import { clock } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbChallengeDataSync, stChallengeCretData } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { tiaozhanUI } from '#ui/tiaozhanUI';
import { SysRef } from '../../SysRef.ts';
import { Countdown } from '../activity/base/Countdown.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { previewMonsters } from '../Others/previewMonsters.ts';
import { ShownFigure } from '../Others/ShownFigure.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { bitOf, deadlineOf, isComplete, isListed, isPassed, isReached } from './bookRules.ts';
import { ChlgBookCmd, ChlgBookCode, ChlgBookParameter, ChlgBookType } from './ChlgBookCmd.ts';
import { ChlgBookRecord } from './ChlgBookRecord.ts';
import { ChlgBookSupPanel, skillIconOf } from './ChlgBookSupPanel.ts';
import { ChlgBookTpl } from './ChlgBookTpl.ts';

const Text = { FROM_DAY: 47, POWER_NEEDED: 53, INACTIVE: 761, ACTIVE: 1077, NO_RECORD: 1281, RULES: 1282 } as const;
const BUTTON = 9;
const HOME_TIMER = 3;
const STRIP = { cell: 155, most: 583 };

/**
 * A group that the table doesn't know counts as one without bosses.
 */
const bossesOf = (group: number): readonly ChlgBookTpl[] => ChlgBookTpl.peek(group) ?? [];

/** Groups of bosses that are beaten once each, sooner for more, and with the help of others. */
export class ChlgBookPanel extends ManagerBase<tiaozhanUI> {
  /**
   * By group number. A message replaces the groups it brings and leaves the others, and none is
   * ever removed.
   */
  private readonly groups = new Map<number, stChallengeCretData>();
  /** How often the player has helped today. */
  private respondVal = 0;
  /**
   * A number that isn't listed does no harm: `group` then falls back to the first listed one.
   */
  private chosenGroup = 0;
  /** Until the player chooses one, it is the first that stands. */
  private chosenBoss?: ChlgBookTpl;
  /** Whose records he has asked for. */
  private recordsOf?: ChlgBookTpl;
  private figure?: ShownFigure;

  private readonly homeCountdown = new Countdown((ms) => this.tickAtHome(ms));
  private readonly bossCountdown = new Countdown((ms) => {
    this.view.labTime.text = `限时奖励剩余 ${TimerServer.getDownStrBySec2(ms)}`;
    // The redraw starts or stops this very countdown, so it waits a frame instead of doing that
    // from within the tick.
    if (!ms) clock.frameOnce(1, this, this.redraw);
  });

  constructor() {
    super(tiaozhanUI, { funcId: FunID.CHLG_BOOK, free: true });
  }

  override initManager(): void {
    this.listen(ChlgBookCmd.MSG_DATA, this.updateData);
    // An answer that comes after the player has moved on to another boss is dropped.
    this.listen(ChlgBookCmd.MSG_RECORD, (records) => {
      if (this.recordsOf !== this.boss) return;
      if (!records.round?.cret && !records.scoreval?.cret) SendMsgTools.msgByID(Text.NO_RECORD);
      else ChlgBookRecord.getMe().showMe(records);
    });
    this.listen([UINotice.PLAYER_LEVEL_CHANGE, UINotice.MASTER_BASE_ATTRI_CHANGE], this.checkTip);
  }

  // ---- how things stand ----

  private updateData({ infos, respondVal }: pbChallengeDataSync): void {
    const { chosenBoss } = this;
    // The entry is there: a choice comes from a group that was listed, and groups aren't removed.
    const hasPassed = () => chosenBoss !== undefined && isPassed(this.groups.get(chosenBoss.group)!, chosenBoss);
    // Taken before the new data goes in, so that only the message that brings the victory drops
    // the choice.
    const hadPassed = hasPassed();
    for (const info of infos) this.groups.set(info.group, info);
    this.respondVal = respondVal;
    // who looks at one that he has beaten before stays there
    if (hasPassed() && !hadPassed) this.chosenBoss = undefined;
    this.redraw();
    // That panel got a copy of the group, so it has to be handed the new state.
    if (this.isOpen && ChlgBookSupPanel.getMe().isOpenOrComing) this.showHelpers();
    this.checkTip();
  }

  private get listed(): stChallengeCretData[] {
    return [...this.groups.values()]
      .filter((info) => isListed(info, bossesOf(info.group), MyLogicData.data!.openSrvDay))
      .sort((a, b) => a.group - b.group);
  }

  private get group(): stChallengeCretData | undefined {
    const { listed } = this;
    return listed.find(({ group }) => group === this.chosenGroup) ?? listed[0];
  }

  /**
   * A chosen boss counts only while its own group is shown. Otherwise it is the first unbeaten
   * one, or the first of all once the whole group is beaten.
   */
  private get boss(): ChlgBookTpl | undefined {
    const { group, chosenBoss } = this;
    if (!group) return undefined;
    const bosses = bossesOf(group.group);
    if (chosenBoss?.group === group.group) return chosenBoss;
    return bosses.find((boss) => !isPassed(group, boss)) ?? bosses[0];
  }

  /** 0 for a group that is done. */
  private static endOf(info: stChallengeCretData): number {
    // The deadline of the first boss stands for the whole group.
    const bosses = bossesOf(info.group);
    return isComplete(info, bosses) ? 0 : deadlineOf(info, bosses[0]!);
  }

  // ---- its button in the city ----

  private checkTip(): void {
    SysRef.actEntranceManager.setBtnState(BUTTON, this.listed.length > 0, this);
    this.checkEntranceTime();
  }

  checkEntranceTime(): void {
    // Goes by group number, not by the nearest end: with ends of 0, 500 and 300 at the time 200 it
    // takes 500. A finished group gives 0 and so drops out.
    const end = this.listed.map(ChlgBookPanel.endOf).find((time) => time > serverTime());
    if (end) this.homeCountdown.start(end);
    else {
      this.homeCountdown.stop();
      SysRef.actEntranceManager.clearEndTime(HOME_TIMER);
    }
  }

  private tickAtHome(ms: number): void {
    SysRef.actEntranceManager.setTimeLeft(HOME_TIMER, ms);
    // A frame later it turns to the next group that still has time, or clears the button's time if
    // there is none.
    if (!ms) clock.frameOnce(1, this, this.checkEntranceTime);
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.chlgBookField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    this.figure = new ShownFigure(view.boxModel);
    view.btnCha.on('tap', this, this.reqCha);
    view.btnRecord.on('tap', this, this.askRecord);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.RULES));
    view.imgSkill.on('tap', this, this.showHelpers);
    view.btnFormat.on('tap', this, () => this.boss && previewMonsters(this.boss.insId));
  }

  override draw(): void {
    const { view, listed, group, boss } = this;
    view.boxGroup.visible = boss !== undefined;
    view.boxEmptyTip.visible = !boss;
    // The strip grows with its cells up to a limit: without spacing, three take 465, while four
    // would take 620 and get 583.
    view.listAll.width = Math.min(STRIP.most, listed.length * (STRIP.cell + view.listAll.spaceX));
    view.listAll.array = listed.map((info) => ({
      group: info.group,
      head: String(QueryTools.getCretTpl(bossesOf(info.group)[0]!.id, true)?.icon ?? ''),
      time: ChlgBookPanel.endOf(info),
      isChosen: info === group,
      // No boss is passed, which clears an earlier choice, so the group opens at its first
      // unbeaten boss.
      choose: () => this.choose(info.group),
    }));
    // The list and the tip for an empty book are set by now. The rest needs a boss.
    if (!group || !boss) return;
    this.renderPanel(group, boss);
    this.renderData(group, boss);
  }

  private choose(group: number, boss?: ChlgBookTpl): void {
    SysRef.soundCtrl.playEffectSound(EventSoundRes.UI_BTN_CLICK);
    this.chosenGroup = group;
    this.chosenBoss = boss;
    this.redraw();
  }

  private renderPanel(group: stChallengeCretData, chosen: ChlgBookTpl): void {
    const { view } = this;
    const bosses = bossesOf(group.group);
    const needed = this.getGpV(ChlgBookParameter.HELPERS);
    const helps = this.getGpV(ChlgBookParameter.HELPS_A_DAY);
    const isActive = group.crets.length >= needed;
    view.labGroup.text = `第${group.group}组`;
    view.labSup.text = `(${group.crets.length}/${needed})`;
    view.labAct.text = `（${StrTools.toStr(isActive ? Text.ACTIVE : Text.INACTIVE)}）`;
    view.labSup.state = view.labAct.state = isActive;
    view.imgSkillAct.skin = getFullResUrl('uiACBase', isActive ? 'img_zhuzhen2.png' : 'img_zhuzhen1.png');
    view.imgSkill.resID = skillIconOf(bosses[0]!.skills);
    // Calls for helpers only while some are missing and a boss is left to beat.
    view.imgTip.visible = !isActive && !isComplete(group, bosses);
    // Held at 0 from below: 7 helps given against a limit of 5 show as (0/5).
    view.labSupCnt.text = `(${Math.max(0, helps - this.respondVal)}/${helps})`;
    view.listBoss.array = bosses.map((boss) => ({
      monster: boss.id,
      isPassed: isPassed(group, boss),
      isChosen: boss === chosen,
      choose: () => this.choose(group.group, boss),
    }));
  }

  private renderData(group: stChallengeCretData, boss: ChlgBookTpl): void {
    const { view } = this;
    const deadline = deadlineOf(group, boss);
    const isInTime = deadline > serverTime();
    // Each boss has a bit of its own in this number, set once its extra prize has been received.
    const hasExtra = (group.gotTimelimitprizetime & bitOf(boss)) !== 0;
    if (isInTime && !hasExtra) this.bossCountdown.start(deadline);
    else {
      // Stopped before the label is written, since a further tick would overwrite it.
      this.bossCountdown.stop();
      view.labTime.text = hasExtra ? '已获得限时奖励' : '限时奖励已过期';
    }
    this.figure!.show(QueryTools.getCretTpl(boss.id, true)?.uiModel);
    view.labDesc.text = boss.skillDesc;
    view.labName.text = boss.name;
    view.labLev.text = boss.recLev;
    view.labCp.text = boss.recCp;
    // The extra prizes follow the ordinary ones, so the index tells them apart: after three
    // ordinary ones, positions 3 and 4 are marked as limited. Past the deadline they are left out.
    view.listRwd.array = [...boss.rwd, ...(isInTime ? boss.limitRwd : [])].map((item, i) => ({
      item,
      limit: { visible: i >= boss.rwd.length },
    }));
    view.btnCha.disabled = isPassed(group, boss);
    // Gray differs from disabled: a tap on a button that is merely gray still reaches `reqCha`,
    // which tells the reason.
    view.btnCha.gray = ChlgBookPanel.obstacleTo(group, boss) !== undefined;
    view.btnCha.label = view.btnCha.disabled ? '已通关' : '挑战';
  }

  override afterClose(): void {
    // Only the countdown that writes into this view ends here. The one for the city button runs
    // on.
    this.bossCountdown.stop();
    this.figure?.show();
    ChlgBookSupPanel.getMe().closeMe();
    ChlgBookRecord.getMe().closeMe();
  }

  private showHelpers(): void {
    const { group } = this;
    if (!group) return;
    // Reward and skills for helpers are read from the group's first boss.
    const { supRwd, skills } = bossesOf(group.group)[0]!;
    const isGray = group.crets.length < this.getGpV(ChlgBookParameter.HELPERS);
    ChlgBookSupPanel.getMe().showMe({ ...group, supRwd }, skills, isGray);
  }

  // ---- what it sends ----

  private reqCha(): void {
    const { group, boss } = this;
    if (!group || !boss) return;
    // nobody has to line up heroes first to be refused
    const obstacle = ChlgBookPanel.obstacleTo(group, boss);
    if (obstacle) {
      obstacle.tell();
      return;
    }
    // Sent only when the line-up calls back, and for the boss that was shown at the tap, even if
    // the choice has changed since.
    const reqSaveCallBack = () => this.ask(ChlgBookType.REQ_CHA, boss);
    SysRef.cardFormatManager.openID(FmtType.HUNT_ATK, { isChlg: true, reqSaveCallBack });
  }

  /**
   * The first condition that fails is the one the player is told: power, then the server's day,
   * then the bosses before. Undefined means that nothing is in the way.
   */
  private static obstacleTo(group: stChallengeCretData, boss: ChlgBookTpl): { tell(): void } | undefined {
    if (MyLogicData.maxCp < boss.reqCp) return { tell: () => SendMsgTools.msgByID(Text.POWER_NEEDED, [boss.reqCp]) };
    // The day itself is still too early: with a `srvDay` of 3, day 3 is refused with a hint at day
    // 4, and day 4 passes.
    if (MyLogicData.data!.openSrvDay <= boss.srvDay)
      return { tell: () => SendMsgTools.msgByID(Text.FROM_DAY, [boss.srvDay + 1]) };
    if (isReached(group, bossesOf(group.group), boss)) return undefined;
    // Uses the message of the server's own refusal, so both read the same.
    return { tell: () => SendMsgTools.msgByOper(ChlgBookCmd.REQ_CHA, ChlgBookCode.NOT_YET) };
  }

  override askServer(): void {
    if (ChlgBookRecord.getMe().isOpen) this.askRecord();
  }

  private askRecord(): void {
    // Noted before asking, because the listener compares the answer with it.
    this.recordsOf = this.boss;
    if (this.boss) this.ask(ChlgBookType.REQ_RECORD, this.boss);
  }

  private ask(etype: number, { order, group }: ChlgBookTpl): void {
    const answers = [CombatCmd.INFO_COMBAT, ChlgBookCmd.MSG_RECORD];
    // A boss is named to the server by its order within the group and by the group, not by its id.
    this.request(ChlgBookCmd.REQ_CHA, { etype, parm1: order, parm2: group }, answers);
  }

  /** Answers somebody's call in the chat. */
  assist(releaseOnlyId: Id, parm: number): void {
    // The player's own call is passed over, and so is any call while this feature can't be opened.
    if (releaseOnlyId !== LoginInfo.loginOnlyID && SysRef.funcopenManager.panelCanOpen(FunID.CHLG_BOOK))
      this.request(ChlgBookCmd.REQ_SUP, { releaseOnlyId, parm }, ChlgBookCmd.REQ_CHA);
  }
}
