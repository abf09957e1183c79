// The tasks of a season. Each counts a deed by its name, or the player's kills.
import { CBOptType, WarCode } from '#features/clan/battle/cmd/ClanBattleCmd';
import { seasonTasksOf } from '#features/clan/battle/task/seasonRules';
import { ClanTaskTpl } from '#features/clan/battle/tpl/ClanTaskTpl';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { type Deed, kept, lotsOf, need, type Player, reward, table } from '../../kit/index.ts';
import { tellNews } from '../guilds.ts';
import { warOf } from './days.ts';
import type { WarQueries } from './orders.ts';
import { seasonEndAt, soldierOf, type War } from './War.ts';

const seasonTasks = table(ClanTaskTpl);

/** The war counts these itself, also those of days on which the player was away. */
const KILLS = 'kills';

interface Sheet {
  counts: Record<string, number>;
  log: number;
}

const newSheet = (): Sheet => ({ counts: {}, log: 0 });

/** By the end of its season. The war may live through that long after the player has begun the next one. */
const sheetsOf = kept('clanBattle.seasonTasks', (): Record<number, Sheet> => ({}));

function sheetOf(player: Player): Sheet {
  const end = seasonEndAt(player.zone, player.game.clock.seconds);
  sheetsOf(player)[end] ??= newSheet();
  return sheetsOf(player)[end];
}

export function countForSeason(player: Player, { name, count }: Deed): void {
  if (!seasonTasks.all.some(({ type }) => type === name)) return;
  const { counts } = sheetOf(player);
  counts[name] = (counts[name] ?? 0) + count;
}

function progressOf(player: Player, war = warOf(player.zone), { counts, log } = sheetOf(player)) {
  const all = { ...counts, [KILLS]: war.state.kills[player.id] } as Record<string, number | undefined>;
  const names = new Set(seasonTasks.all.map(({ type }) => type));
  return { log, infos: [...names].map((behavname) => ({ behavname, value: all[behavname] ?? 0 })) };
}

/** What was reached in a season that ends now, and not claimed, comes by mail. */
export function closeSeasonTasks(war: War): void {
  const { end } = war.state;
  for (const player of war.zone.players) {
    const sheets = sheetsOf(player);
    const due = seasonTasksOf(progressOf(player, war, sheets[end] ?? newSheet())).filter(
      (one) => one.canGet && !one.hasGet,
    );
    delete sheets[end];
    if (!due.length) continue;
    const text = '公会战本赛季结束了，你还有任务奖励没领，随信奉上。';
    war.post(player, '公会战任务奖励补发', text, lotsOf(due.map(({ tpl }) => tpl.rwd)));
  }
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
