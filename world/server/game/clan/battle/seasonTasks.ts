// The tasks of a season. Each counts a deed by its name, or the player's kills.
import { CBOptType, WarCode } from '#features/clan/battle/cmd/ClanBattleCmd';
import { seasonTasksOf } from '#features/clan/battle/task/seasonRules';
import { ClanTaskTpl } from '#features/clan/battle/tpl/ClanTaskTpl';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { type Deed, kept, need, type Player, reward, table } from '../../kit/index.ts';
import { tellNews } from '../guilds.ts';
import { warOf } from './days.ts';
import type { WarQueries } from './orders.ts';
import { seasonEndAt, soldierOf } from './War.ts';

export const seasonTasks = table(ClanTaskTpl);

/** The war counts these itself, also those of days on which the player was away. */
const KILLS = 'kills';

const sheetOf = kept(
  'clanBattle.tasks',
  () => ({ counts: {} as Record<string, number>, log: 0 }),
  (zone) => seasonEndAt(zone, zone.game.clock.seconds),
);

export function countForSeason(player: Player, { name, count }: Deed): void {
  if (!seasonTasks.all.some(({ type }) => type === name)) return;
  const { counts } = sheetOf(player);
  counts[name] = (counts[name] ?? 0) + count;
}

function progressOf(player: Player) {
  const { counts, log } = sheetOf(player);
  const all = { ...counts, [KILLS]: warOf(player.zone).state.kills[player.id] } as Record<string, number | undefined>;
  const names = new Set(seasonTasks.all.map(({ type }) => type));
  return { log, infos: [...names].map((behavname) => ({ behavname, value: all[behavname] ?? 0 })) };
}

export function tellSeasonTasks(player: Player): void {
  if (soldierOf(player).since) tellNews(player, DailyTaskCmd.MSG_CLAN_TASK, progressOf(player));
}

export const seasonTaskQueries: WarQueries = {
  [CBOptType.ET_TASK]: ({ player }) => player.send(DailyTaskCmd.MSG_CLAN_TASK, progressOf(player)),
  [CBOptType.ET_TASK_PRIZE]({ player }, { parm1: index }) {
    const task = need(
      seasonTasksOf(progressOf(player)).find(({ tpl }) => tpl.index === index),
      WarCode.ERR_DATA,
    );
    need(!task.hasGet, WarCode.REPEAT_QUERY);
    need(task.canGet, WarCode.ERR_DATA);
    sheetOf(player).log |= 1 << index;
    reward(player, task.tpl.rwd);
    tellSeasonTasks(player);
  },
};
