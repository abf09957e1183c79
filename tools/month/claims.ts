// What waits to be taken, each by the button that takes it.

import { ActivityCmd } from '#features/activity/ActivityCmd';
import { ActOperate, isShown } from '#features/activity/activityRules';
import { PLAN_CMDS } from '#features/activity/plan/PlanCmd';
import { isFinished, planTasksOf } from '#features/activity/plan/planRules';
import { ActivityDetailTpl } from '#features/activity/tpl/ActivityDetailTpl';
import { AdventureOptType } from '#features/campaign/CampaignCmd';
import { isWaiting, nextNoobPrize, noobPrizeWaits, stepPrizes } from '#features/campaign/campaignRules';
import { ClanCmd } from '#features/clan/ClanCmd';
import { ClanTaskCmd } from '#features/clan/task/ClanTaskCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { DailyTaskCmd, TaskPeriod } from '#features/dailyTask/DailyTaskCmd';
import { ACHI_LEV, chestsOf, currentSteps, isDue, stepsOf, tasksOf } from '#features/dailyTask/taskRules';
import { GoldCmd } from '#features/gold/GoldCmd';
import { JueweiCmd, JueweiOper } from '#features/juewei/JueweiCmd';
import { peerageRow } from '#features/juewei/jueweiRules';
import { MailCmd } from '#features/mail/MailCmd';
import { SignCmd, SignPrize, SignState } from '#features/sign/SignCmd';
import { guildOf } from '../../world/server/game/clan/guilds.ts';
import { FunID, table } from '../../world/server/game/kit/index.ts';
import { levelOf } from '../../world/server/game/role.ts';
import type { Regular } from './Regular.ts';

/**
 * Event and goal are joined into one string, since a Map compares an array key by identity and
 * would never find it again. events() builds its key in the same form, with the event first and
 * one space between.
 */
const goals = new Map(table(ActivityDetailTpl).all.map((row) => [`${row.actID} ${row.subID}`, row]));

function campaign(me: Regular): void {
  const hunt = (opttype: number, param = 0) => me.ask(CombatCmd.REQ_CHLG_OPER, { opttype, param });
  // Read anew on each call, so the loop over newcomer prizes sees what its own last request
  // changed.
  const progress = () => me.knows(CombatCmd.UPDATE_HUNT_INFO)!;
  hunt(AdventureOptType.AOT_GETPRIZENOMAL);
  // This list is worked out once, before the first of its requests; a step that falls due through
  // them waits for the next claim().
  for (const { tpl } of stepPrizes(progress()).filter(isWaiting)) hunt(AdventureOptType.AOT_STEPPRIZE, tpl.id);
  // Ends only when the progress shows no such prize waiting, so each request has to move it on.
  // The same test is what lets nextNoobPrize() be taken as present.
  while (noobPrizeWaits(progress())) hunt(AdventureOptType.AOT_NEWPLAYERPRIZE, nextNoobPrize(progress())!.id);
  // the free ones, and the first that costs diamonds
  const { quickdaytimes, quickdaytimesbuy } = progress();
  // Free and bought hunts count together towards three. With 1 free and 1 bought already used, the
  // loop starts at 2 and asks once; from 3 on it asks nothing.
  if (me.isOpen(FunID.QUICKHUNT))
    for (let used = quickdaytimes + quickdaytimesbuy; used < 3; used++) hunt(AdventureOptType.AOT_GETPRIZEQUICK);
}

function tasks(me: Regular): void {
  if (!me.isOpen(FunID.DAILY_TASK)) return;
  for (const period of Object.values(TaskPeriod)) {
    // May be undefined while nothing has been told yet; the rules get it as it is.
    const sheet = () => me.knows(DailyTaskCmd.TASK_INFO)?.infos[period];
    for (const { tpl } of tasksOf(period, sheet()).filter(isDue))
      me.ask(DailyTaskCmd.REQ_CPL_TASK, { theindex: tpl.index });
    // The sheet is read again here, after the tasks were handed in, because they can be what makes
    // a chest due. One request goes out for a period, however many of its chests are due.
    if (chestsOf(period, sheet()).some(isDue)) me.ask(DailyTaskCmd.REQ_GET_LIVELESS, { tasktype: period });
  }
}

function achievements(me: Regular): void {
  if (!me.isOpen(FunID.DAILY_TASK) || levelOf(me.player) < ACHI_LEV) return;
  const due = () => currentSteps(stepsOf(me.told.achievements)).filter(isDue);
  // Goes round again because a step that has been claimed can bring up the next one of its row,
  // which may be due already.
  for (let left = due(); left.length; left = due()) {
    for (const { tpl } of left) me.ask(DailyTaskCmd.REQ_CPL_ACH, { nIndex: tpl.index });
    // A round that leaves as many due as it found is the last, so refused requests cannot keep the
    // loop alive. From 5 due to 2 it goes on; from 2 to 2 it stops, even if these are new steps.
    if (due().length >= left.length) break;
  }
}

function sign(me: Regular): void {
  if (!me.isOpen(FunID.SIGN)) return;
  // The position in the list is the day that is sent, counted from 0.
  for (const [days, { state0 }] of me.knows(SignCmd.INFO)!.infos.entries())
    if (state0 === SignState.DUE) me.ask(SignCmd.CLAIM, { type: SignPrize.FREE, days });
}

/** The goals of events that cost nothing. */
function events(me: Regular): void {
  for (const { activeID, status, taskinfo } of me.told.events.values()) {
    if (!isShown(status)) continue;
    for (const { val1: subID, val2: reached, val3: claimed } of taskinfo) {
      const goal = goals.get(`${activeID} ${subID}`);
      // A goal without a row or without a reward is passed over. Reaching the mark exactly is
      // enough: with key1 at 5, a count of 5 is asked for and 4 is not.
      if (goal && !claimed && goal.rwd.length && Number(reached) >= goal.key1)
        me.ask(ActivityCmd.OPERATE, { activeID, operate: ActOperate.PRIZE, operateParm: goal.subID });
    }
  }
  // Object.entries gives the keys as strings, while the events are looked up by number; without
  // Number() the Map would find nothing.
  for (const [actID, { claim }] of Object.entries(PLAN_CMDS)) {
    const infos = me.told.events.get(Number(actID))?.cpinfos ?? [];
    // Tasks that carry a giftID are left alone, even when finished.
    for (const { tpl } of planTasksOf(Number(actID), infos).filter(isFinished))
      if (!tpl.giftID) me.ask(claim, { id: tpl.id });
  }
}

function guild(me: Regular): void {
  if (!guildOf(me.player)) {
    me.ask(ClanCmd.REQ_CLAN_LIST, { notFull: true });
    // Asks one guild after another and looks again before each request, so that nothing more is
    // sent once one has taken him in.
    for (const { ClanInfo } of me.knows(ClanCmd.RET_CLAN_LIST)?.ClanMsg ?? [])
      if (!guildOf(me.player)) me.ask(ClanCmd.REQ_CLAN_ADD, { clanID: ClanInfo!.clanID });
  }
  // Asked for whether or not the search above found him a guild.
  me.ask(ClanCmd.REQ_CLAN_GIVE_ITEM, { nIndex: 1 });
  for (const index of [1, 2, 3, 4]) me.ask(ClanTaskCmd.REQ_CLAN_ACTIVE, { index });
}

function peerage(me: Regular): void {
  const rank = () => me.knows(JueweiCmd.MSG_INFO)!.level;
  // Starting from -1 lets the first round run even at rank 0. At rank 2 he hands in the tasks of
  // row 3 and asks to rise; at rank 3 he goes on, still at 2 the loop ends.
  for (let before = -1; before < rank(); ) {
    before = rank();
    // Above the highest row there are no tasks, and only the request to rise is sent.
    for (const nIndex of peerageRow(before + 1)?.task ?? []) me.ask(DailyTaskCmd.REQ_CPL_ACH, { nIndex });
    me.ask(JueweiCmd.REQ_OPER, { eType: JueweiOper.RANK_UP });
  }
  // Comes last, when his rank has gone as far as it will today.
  me.ask(JueweiCmd.REQ_OPER, { eType: JueweiOper.DAILY_REWARD });
}

/** What gathers all the time. */
export function claim(me: Regular): void {
  campaign(me);
  tasks(me);
  achievements(me);
  me.ask(MailCmd.REQ_GET_ALLMAIL);
}

/** What there is once a day. */
export function claimDaily(me: Regular): void {
  sign(me);
  events(me);
  if (me.isOpen(FunID.CLAN)) guild(me);
  if (me.isOpen(FunID.GOLD)) me.ask(GoldCmd.EXCHANGE, { index: 1 });
  if (me.isOpen(FunID.JUEWEI)) peerage(me);
}
