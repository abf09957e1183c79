// Events in which players are ranked by what they do while it runs.

import { actionKey } from '#features/activity/activityRules';
import { toHero } from '#features/card/strength/Hero';
import { RankID } from '#features/rank/RankID';
import { RankRwdTpl } from '#features/rank/tpl/RankRwdTpl';
import { contendersOf, rate } from '../card/index.ts';
import { mightOf } from '../clan/guilds.ts';
import { powerOf } from '../format/teams.ts';
import { type Goods, type Person, type Player, Resident, table, type Zone } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { placesIn, rankRows, scoreOf } from '../rank/rankings.ts';
import { levelOf } from '../role.ts';
import { controls, details, type Run, runOf } from './calendar.ts';
import { allOf } from './saved.ts';

const prizes = table(RankRwdTpl);

/** The row that says what a ranking counts, and how far the keenest resident gets. */
type Contest = Run['rows'][number];

const isContest = ({ rankType, best }: Contest) => rankType > 0 && best > 0;

/** What anybody can look up of a resident, so that a contest can't make it up. The luck is his in this run. */
const KNOWN: Readonly<Record<string, (resident: Resident, kind: number, luck: number) => number>> = {
  power: (resident) => powerOf(resident),
  topFloor: (resident) => scoreOf(resident, RankID.TOWER).dwValue,
  heroPower(resident, sign, luck) {
    const team = rate(
      contendersOf(resident, () => true),
      resident,
    );
    const inTeam = team.find(({ held }) => toHero(held).sign === sign);
    // whom he doesn't line up is weaker than those whom he does
    return inTeam?.power ?? Math.floor(Math.min(...team.map(({ power }) => power)) * luck);
  },
};

/** How steeply scores fall from the keenest on: few pay, and whoever does all that is free is to stand right behind those. */
const STEEPNESS = 6;

/**
 * What a fight of somebody with so much power does to the boss of a contest, where the table says how many the keenest resident
 * fights: damage that is right for a young zone would be nothing in an old one.
 */
const BLOWS: Readonly<Record<string, (power: number) => number>> = {
  hurtTrialBoss: (power) => 3.5 * power,
  hurtCrusadeBoss: (power) => power ** 2 / 80_000,
};

function scoreOfResident(resident: Resident, run: Run, { actionID, actionSub, best }: Contest): number {
  const { zone, id, zeal } = resident;
  const luck = zone.chance(id, 'event', run.id, run.start).between(50, 100) / 100;
  const [begin, end] = [zone.startOf(run.start), zone.startOf(run.end)];
  // what he has reached since then no longer counts
  const inTime = (look: () => number) => (zone.day < run.end ? look() : zone.game.clock.asOf(end - 1, look));
  const known = KNOWN[actionID];
  if (known) return inTime(() => known(resident, actionSub, luck));
  // who has come to its level since it began hasn't had all of its time
  const { level } = controls.row(run.id);
  const missed = resident.levelBy(begin) < level ? (resident.reached(level) - begin) / (end - begin) : 0;
  const share = Math.max(0, zone.game.clock.progress(begin, end) - missed);
  const blow = BLOWS[actionID];
  if (blow) return Math.floor(best * luck * share * blow(inTime(() => mightOf(resident))));
  return Math.floor(best * zeal ** STEEPNESS * luck * share);
}

function scoreIn(person: Person, run: Run, contest: Contest): number {
  if (levelOf(person) < controls.row(run.id).level) return 0;
  if (person instanceof Resident) return scoreOfResident(person, run, contest);
  const { actionID, actionSub } = contest;
  const progress = allOf(person)[run.id];
  return progress?.start === run.start ? (progress.counts[actionKey(actionID, actionSub)] ?? 0) : 0;
}

/** Events that never run at once may share a ranking. */
function scoreToday(person: Person, type: number, ids: readonly number[]): number {
  for (const id of ids) {
    const run = runOf(person.zone, id);
    const contest = run?.rows.find((row) => isContest(row) && row.rankType === type);
    if (run && contest) return scoreIn(person, run, contest);
  }
  return 0;
}

const contestIds = () => new Set(details.all.filter(isContest).map(({ actID }) => actID));

let rules: Record<number, (person: Person) => number> | undefined;

/** The rankings that the rows of events fill, by their types. */
export function rankRules() {
  if (rules) return rules;
  const contests = details.all.filter(isContest);
  const entries = contests.map(({ rankType }) => {
    const ids = [...new Set(contests.filter((row) => row.rankType === rankType).map(({ actID }) => actID))];
    return [rankType, (person: Person) => scoreToday(person, rankType, ids)] as const;
  });
  rules = Object.fromEntries(entries);
  return rules;
}

/** A range of places that reaches so far is for all who have taken part, listed or not. */
const EVERYBODY = 9999;

/** By the event's own rows, or else by those of the ranking, which have more for who has paid. */
function prizeOf({ rows }: Run, type: number, place: number, recharged: number): Goods | undefined {
  const own = rows.find(
    ({ rankType, key1, key2, rwd }) => rankType === type && rwd.length > 0 && key1 <= place && place <= key2,
  );
  if (own) return own.rwd;
  const prize = prizes.rows(type).find(({ rank }) => place <= rank);
  return prize && [prize.rwd, recharged >= prize.money ? prize.rwd2 : []];
}

/** The places in which a run has ended, by the type of the ranking. */
type Final = Map<number, ReturnType<typeof placesIn>>;

/** Mails a player the prizes of his last run of an event, once that is over. */
export function rewardPlace(player: Player, id: number, final: Final = new Map()): void {
  const progress = allOf(player)[id];
  const run = progress && !progress.settled && runOf(player.zone, id, progress.start);
  if (!run || run.start !== progress.start || player.zone.day < run.end) return;
  progress.settled = true;
  // who is ranked across servers counts the days of his own
  const seenFrom = (zone: Zone): Run => {
    const later = zone.day - player.zone.day;
    return { ...run, start: run.start + later, end: run.end + later };
  };
  const contests = run.rows.filter(isContest);
  for (const contest of contests) {
    // to rank everybody takes long, and who hasn't taken part gets nothing
    if (scoreIn(player, run, contest) <= 0) continue;
    // an event with several has a page for each
    const { name } = contests.length > 1 ? rankRows.row(contest.rankType) : controls.row(id);
    const { rankType } = contest;
    const places =
      final.get(rankType) ??
      placesIn(player.zone, rankType, (person) => scoreIn(person, seenFrom(person.zone), contest));
    final.set(rankType, places);
    const place = places(player);
    const goods = prizeOf(run, rankType, place || EVERYBODY, progress.recharged);
    const text = `「${name}」结束了，${place ? `你排在第${place}名` : '多谢你来捧场'}。点灯司把奖励给你送来了。`;
    if (goods) sendMail(player, { title: `${name}奖励`, text, goods });
  }
}

/** Mails all of a zone their prizes as soon as an event is over, there or away: those who come first would begin the next one. */
export function payPlaces(zone: Zone, midnight: number): void {
  const lastDay = zone.dayOf(midnight - 1);
  const runs = [...contestIds()].flatMap((id) => runOf(zone, id, lastDay) ?? []);
  for (const { id, start } of runs.filter(({ end }) => lastDay < end && end <= zone.day)) {
    const final: Final = new Map();
    for (const player of zone.playersSince(start)) rewardPlace(player, id, final);
  }
}
