/*
 * Keeps what a client has heard, as `note` is fed one message after another. Each body replaces
 * the last of its kind, while achievements and events are also gathered by number, so a partial
 * message leaves the others standing. Progress changes the tasks of a known event, so the event's
 * record has to be noted first.
 */
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import type {
  AnswerId,
  Answers,
  activeDetail,
  D_A_stDBInfo,
  pbActiveSubValChange,
  singleActiveDetail,
  stSyncAchievementData,
} from '#game/kyr/netconnection/command';

type Achievement = D_A_stDBInfo[][number];

/** What a client has been told, so far as it matters: the last message of each kind, and what comes in pieces put together. */
export class Memory {
  readonly achievements = new Map<number, Achievement>();
  readonly events = new Map<number, singleActiveDetail>();
  private readonly last = new Map<AnswerId, unknown>();

  note(cmd: AnswerId, body: unknown): void {
    this.last.set(cmd, body);
    if (cmd === DailyTaskCmd.ACH_INFO)
      for (const one of (body as stSyncAchievementData).infos) this.achievements.set(one.nIndex, one);
    if (cmd === ActivityCmd.RECORDS)
      for (const one of (body as activeDetail).singleDetail) this.events.set(one.activeID, one);
    if (cmd === ActivityCmd.RECORD) this.events.set((body as singleActiveDetail).activeID, body as singleActiveDetail);
    if (cmd === ActivityCmd.PROGRESS) {
      const { activeID, keyval } = body as pbActiveSubValChange;
      const reached = new Map(keyval.map(({ key, val }) => [Number(key), val]));
      // With a reached value of 3 under key 5, the task whose `val1` is 5 gets `val2` 3; tasks
      // without a matching key keep theirs.
      for (const task of this.events.get(activeID)?.taskinfo ?? [])
        task.val2 = reached.get(Number(task.val1)) ?? task.val2;
    }
  }

  of<Cmd extends AnswerId>(cmd: Cmd): Answers[Cmd] | undefined {
    return this.last.get(cmd) as Answers[Cmd] | undefined;
  }

  /**
   * Lets a caller tell a new answer from an old one, as `fight` in `Regular` does before it asks.
   * Gathered achievements and events remain.
   */
  forget(...cmds: AnswerId[]): void {
    for (const cmd of cmds) this.last.delete(cmd);
  }
}
