import type { pbClanWarSyancSeasontask } from '#game/kyr/netconnection/command';
import { TaskType } from '../../../dailyTask/DailyTaskCmd.ts';
import type { Task } from '../../../dailyTask/taskRules.ts';
import { ClanTaskTpl } from '../tpl/ClanTaskTpl.ts';

/** The tasks of the season, by what has been counted under each name and by the bits of those claimed. */
export function seasonTasksOf({ infos, log }: pbClanWarSyancSeasontask): Task[] {
  return ClanTaskTpl.all.map((row) => {
    const value = Number(infos.find(({ behavname }) => behavname === row.type)?.value ?? 0);
    return {
      tpl: { ...row, gameactionID: 0 },
      type: TaskType.WAR_SEASON,
      value,
      canGet: value >= row.cnt4Cpl,
      hasGet: (log & (1 << row.index)) !== 0,
      look: false,
    };
  });
}
