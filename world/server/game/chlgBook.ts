/*
 * Runs a ladder of boss groups: unlock() opens the next one, challenge() starts a fight and
 * settle() marks the win, which may open another group. callForHelp() puts a line in the chat, and
 * help() or residentHelps() adds to the group's helpers until there are enough for the whole team
 * to fight with the group's extra skill. A player's groups live in `bookOf`, while the best fights
 * for each boss and the residents' hourly call are shared by the zone.
 */
import { ChatType } from '#features/chat/ChatCmd';
import { bitOf, deadlineOf, isComplete, isPassed, isReached } from '#features/chlgBook/bookRules';
import {
  ChlgBookParameter,
  ChlgBookType,
  ChlgBookCmd as Cmd,
  ChlgBookCode as Code,
  HELP_CHANNELS,
} from '#features/chlgBook/ChlgBookCmd';
import { ChlgBookTpl } from '#features/chlgBook/ChlgBookTpl';
import type { Id } from '#game/kyr/netconnection/Id';
import { pauseIn, say, takeTheWord } from './chat/index.ts';
import type { Fought } from './combat/index.ts';
import { compose, Mode, monsterSide, teamSide } from './combat/index.ts';
import type { Levelled } from './combat/setup.ts';
import type { Feature } from './Feature.ts';
import { teamOf, topPowerOf } from './format/index.ts';
import type { Person } from './kit/index.ts';
import { Counter, DAILY, FunID, HOUR, isOpen, kept, need, parameter, Resident, reward, table } from './kit/index.ts';
import { faceOf } from './ladder/series.ts';
import type { Player } from './Player.ts';
import { FightType, hold, keepBattle } from './video/records.ts';
import type { Zone } from './Zone.ts';

const bosses = table(ChlgBookTpl);

/** Between two calls for help, and between two residents who answer one, in seconds. */
const PAUSE = { calls: 60, answers: 300 };
/** So many bosses are beaten by residents each day for the replay hall. */
const SHOWN = 4;
/** The `btLine` that makes a line of the chat a link. */
const CALL_FOR_HELP = 1;

interface Group {
  group: number;
  /**
   * A bit mask of the beaten bosses, by `bitOf`. It is 0 until one of the group is beaten, which
   * is what unlock() tests.
   */
  index: number;
  unlocktime: number;
  /**
   * Not a time but a mask like `index`: the bosses beaten by a fight that began before their
   * deadline.
   */
  gotTimelimitprizetime: number;
  /**
   * Nobody is in it twice: help() refuses whoever is there already, and residentHelps() draws from
   * the others.
   */
  helpers: Id[];
  /** When he has last called for help, or a resident has answered. */
  waitsSince?: number;
}

interface Best {
  holder: Id;
  scoreVal: number;
  battleRound: number;
  fightId: number;
}

/**
 * `groups` has no gaps, since unlock() looks for group `groups.length + 1`. `called` is his last
 * call for any group, 0 before the first.
 */
const bookOf = kept('chlgBook', () => ({ groups: [] as Group[], called: 0 }));
const helps = new Counter('chlgBook.helps', DAILY);
/** Of a zone, by the boss's battle. */
const recordsOf = kept('chlgBook.records', (): Record<number, { round?: Best; scoreval?: Best }> => ({}));

/** Of a zone: which resident has last called for help, in which hour, and who has come. */
const callOf = kept('chlgBook.call', () => ({ hour: 0, asker: 0 as Id, group: 0, helpers: [] as Id[] }));

const byLevel = (a: Resident, b: Resident) => b.level - a.level;
const groupOf = (player: Player, id: number) => bookOf(player).groups.find(({ group }) => group === id);
const hasAllHelpers = ({ helpers }: Group) => helpers.length >= parameter(ChlgBookParameter.HELPERS);
const facesOf = ({ game }: Player, ids: readonly Id[]) => ids.flatMap((id) => game.personOf(id) ?? []).map(faceOf);

/**
 * The helpers go out as faces instead of ids; an id that belongs to nobody known is dropped.
 */
function tell(player: Player): void {
  const infos = bookOf(player).groups.map(({ helpers, ...group }) => ({ ...group, crets: facesOf(player, helpers) }));
  player.send(Cmd.MSG_DATA, { respondVal: helps.of(player), infos });
}

const unlocked = (group: number, { now }: Player): Group => ({
  group,
  index: 0,
  unlocktime: now,
  gotTimelimitprizetime: 0,
  helpers: [],
});

/**
 * The day must be past `srvDay`: with 3, the boss opens when the zone's day is 4.
 */
const isDue = (player: Player, { srvDay, reqCp }: ChlgBookTpl) =>
  player.zone.day > srvDay && topPowerOf(player) >= reqCp;

/**
 * The next group comes on its day, once the first boss of the last one is beaten and the player may fight the next: from then
 * on its extra prizes run out. Tells whether one came.
 */
function unlock(player: Player): boolean {
  const { groups } = bookOf(player);
  const last = groups.at(-1);
  const [first] = bosses.rows(groups.length + 1);
  // The first group needs only the open feature. With two groups there, the rows of group 3 are
  // looked up, and without such rows nothing more comes.
  if (!first || !isOpen(player, FunID.CHLG_BOOK) || (last && !(last.index && isDue(player, first)))) return false;
  groups.push(unlocked(first.group, player));
  return true;
}

function greet(player: Player): void {
  unlock(player);
  tell(player);
}

// ---- the bosses ----

const fighting = new Mode<{ id: number; order: number; began: number }>('chlgBook', {
  busy: Code.FIGHTING,
  // `began` is the moment of the challenge, so a fight begun before the deadline earns the extra
  // prize however late it is settled. The win is marked before greet(), because unlock() wants the
  // last group's `index` set.
  settle(player, { win, ticket: { id, order, began } }) {
    if (!win) return;
    const { group, boss } = needBoss(player, id, order);
    const isInTime = began < deadlineOf(group, boss);
    group.index |= bitOf(boss);
    if (isInTime) group.gotTimelimitprizetime |= bitOf(boss);
    greet(player);
    return { prize: [boss.rwd, isInTime ? boss.limitRwd : []] };
  },
});

function needBoss(player: Player, id: number, order: number) {
  const boss = bosses.rows(id).find((row) => row.order === order);
  return { group: need(groupOf(player, id), Code.NO_SUCH_BOSS), boss: need(boss, Code.NO_SUCH_BOSS) };
}

/**
 * Fewer rounds and less team power are better, and a tie breaks nothing. Against records of 6
 * rounds and 8000 power, a win in 5 rounds with 9000 breaks only `round`.
 */
function noteRecords(person: Person, { insId }: ChlgBookTpl, fought: Fought, scoreVal: number): void {
  const { zone } = person;
  const { win, rounds: battleRound } = fought.outcome;
  const records = recordsOf(zone)[insId] ?? {};
  const broken = [
    ...(battleRound < (records.round?.battleRound ?? Infinity) ? ['round' as const] : []),
    ...(scoreVal < (records.scoreval?.scoreVal ?? Infinity) ? ['scoreval' as const] : []),
  ];
  if (!win || !broken.length) return;
  const fightId = keepBattle(zone, FightType.CHLG_BOOK, fought).fightindex;
  for (const kind of broken) {
    // A fight that breaks both records is held twice, so losing one of them later gives back only
    // one hold.
    hold(zone, fightId, 1);
    if (records[kind]) hold(zone, records[kind].fightId, -1);
    records[kind] = { holder: person.id, scoreVal, battleRound, fightId };
  }
  recordsOf(zone)[insId] = records;
}

function challenge(player: Player, order: number, id: number): void {
  const { group, boss } = needBoss(player, id, order);
  need(!isPassed(group, boss), Code.PASSED);
  need(isReached(group, bosses.rows(id), boss) && isDue(player, boss), Code.NOT_YET);
  const team = teamOf(player);
  need(team.members.length, Code.NO_TEAM);
  const side = teamSide(team);
  // The skill stands in the group's first row. It is added to copies of all fighters, for this
  // fight only.
  const skill = hasAllHelpers(group) && bosses.rows(id)[0]!.skills;
  const gift: Levelled[] = skill ? [[skill.dwBaseId, skill.dwLevel]] : [];
  const left = { ...side, fighters: side.fighters.map((one) => ({ ...one, skills: [...one.skills, ...gift] })) };
  const setup = { ins: boss.insId, left, right: monsterSide(boss.insId) };
  // This must come before the player's own fight is noted: once a boss has any record, noteFirst()
  // does nothing, and the residents would never get theirs.
  noteFirst(player.zone, boss);
  noteRecords(player, boss, fighting.fight(player, setup, { id, order, began: player.now }), team.power);
}

/**
 * Residents well above a boss's level have been there before any player: the strongest for the fewest rounds, the weakest for
 * the least power.
 */
function noteFirst(zone: Zone, boss: ChlgBookTpl): void {
  // If no resident is strong enough, or those who try lose, there is still no record and a later
  // call tries again.
  if (recordsOf(zone)[boss.insId]) return;
  const early = zone.residents.filter(({ level }) => level > boss.recLev + 20).sort(byLevel);
  const chance = zone.chance('chlgBook', boss.insId);
  // The set keeps a lone candidate from fighting twice; without candidates it holds only
  // undefined, which is skipped.
  for (const resident of new Set([early[0], early.at(-1)])) {
    if (!resident) continue;
    const team = teamOf(resident);
    const setup = { ins: boss.insId, left: teamSide(team), right: monsterSide(boss.insId) };
    const fought = compose(setup, chance, chance.between(zone.startOf(zone.day), zone.game.clock.seconds));
    noteRecords(resident, boss, fought, team.power);
  }
}

function tellRecords(player: Player, order: number, id: number): void {
  const { zone } = player;
  const { boss } = needBoss(player, id, order);
  noteFirst(zone, boss);
  const { round, scoreval } = recordsOf(zone)[boss.insId] ?? {};
  const shown = (best?: Best) => best && { ...best, cret: facesOf(player, [best.holder])[0] };
  player.send(Cmd.MSG_RECORD, { round: shown(round), scoreval: shown(scoreval) });
}

// ---- help ----

const lineFor = (id: number) => ({
  szChatMsg: `挑战书第${id}组有点扎手，点这里来助阵！`,
  btLine: CALL_FOR_HELP,
  i32parm1: id,
});

function callForHelp(player: Player, id: number, channel: number): void {
  const book = bookOf(player);
  const group = need(groupOf(player, id), Code.NO_SUCH_BOSS);
  need(!isComplete(group, bosses.rows(id)), Code.PASSED);
  need(!hasAllHelpers(group), Code.HELPERS_FULL);
  need(HELP_CHANNELS.includes(channel), Code.OTHER);
  // The longer of both waits counts: 15 seconds left of the pause between calls and 20 of the
  // channel's make 20. It is answered here and not by a refusal, since the client needs the
  // number.
  const wait = Math.max(book.called + PAUSE.calls - player.now, pauseIn(player, channel));
  if (wait > 0) {
    player.result(Cmd.REQ_CHA, Code.TOO_SOON, { parm1: wait });
    return;
  }
  const { OTHER } = Code;
  const codes = { TOO_SOON: OTHER, LOCKED: OTHER, NO_GUILD: OTHER, NOT_FRIENDS: OTHER, BANNED: OTHER, TOO_POOR: OTHER };
  // Speaking may cost gold, so this comes after all other checks. Its refusals are turned into
  // this feature's own code.
  takeTheWord(player, channel, codes);
  book.called = player.now;
  // A repeated call doesn't put off the residents, whose time runs on from the first.
  group.waitsSince ??= player.now;
  say(player, channel, lineFor(id));
  player.result(Cmd.REQ_CHA, Code.ASKED);
}

/** The helpers whom a call has found so far, if it still holds. */
function helpersFor(player: Player, askerId: Id, id: number): Id[] {
  // What is returned is the stored list itself, to which help() adds. An `asker` of 0 means that
  // no resident has called yet.
  const call = callOf(player.zone);
  if (call.asker && askerId === call.asker && id === call.group) return call.helpers;
  // the residents who have called before have managed by now
  need(!(player.game.personOf(askerId) instanceof Resident), Code.NO_HELP_NEEDED);
  const asker = need(player.game.players.get(askerId), Code.ASKER_AWAY);
  const group = need(asker !== player && groupOf(asker, id), Code.OTHER);
  need(group.waitsSince, Code.OTHER);
  need(!isComplete(group, bosses.rows(id)), Code.NO_HELP_NEEDED);
  return group.helpers;
}

function help(player: Player, askerId: Id, id: number): void {
  const helpers = helpersFor(player, askerId, id);
  need(!helpers.includes(player.id), Code.HELPED_ALREADY);
  need(helpers.length < parameter(ChlgBookParameter.HELPERS), Code.HELPERS_FULL);
  need(helps.of(player) < parameter(ChlgBookParameter.HELPS_A_DAY), Code.HELPS_USED);
  helps.add(player, 1);
  helpers.push(player.id);
  reward(player, bosses.rows(id)[0]!.supRwd);
  player.result(Cmd.REQ_CHA, Code.HELPED);
  tell(player);
  // A resident who asked isn't among the players, so nobody is told then.
  const asker = player.game.players.get(askerId);
  if (asker) tell(asker);
}

/**
 * Each hour a resident calls for help with the last bosses that he has come to, so that nobody waits for other players to earn
 * something by it.
 */
function residentCalls({ zone, now }: Player): void {
  const call = callOf(zone);
  const hour = Math.floor(now / HOUR);
  if (call.hour === hour) return;
  // The first look at a zone only notes the hour; the first call comes in a later one.
  const isFirst = !call.hour;
  call.hour = hour;
  if (isFirst) return;
  const lastOf = ({ level }: Resident) =>
    bosses.all.findLast(({ recLev, srvDay }) => recLev <= level && srvDay < zone.day);
  const able = zone.residents.filter(lastOf);
  // in a young zone nobody is that far, and the keenest tries
  const asker = zone.chance('call', hour).pick(able.length ? able : zone.residents.toSorted(byLevel).slice(0, 1));
  const { group } = lastOf(asker) ?? bosses.all[0]!;
  // The fresh list lets those who helped in an earlier hour help again, within their daily limit.
  Object.assign(call, { asker: asker.id, group, helpers: [] });
  say(asker, ChatType.WORLD, lineFor(group));
}

function residentHelps({ zone }: Player, { helpers, group }: Group): void {
  const free = zone.residents.filter(({ id }) => !helpers.includes(id));
  // The number of helpers is part of the draw's key, so each further place is drawn anew.
  helpers.push(zone.chance('helper', group, helpers.length).pick(free).id);
}

/**
 * The two numbers differ by request: `order` and group for a challenge or the records, group and
 * channel for a call.
 */
const ASKED: Record<number, (player: Player, parm1: number, parm2: number) => void> = {
  [ChlgBookType.REQ_CHA]: challenge,
  [ChlgBookType.REQ_SUP]: callForHelp,
  [ChlgBookType.REQ_RECORD]: tellRecords,
};

/** Bosses that are beaten once each, with the help of whoever answers a call in the chat. */
export const chlgBook: Feature = {
  after: ['format'],
  funcId: FunID.CHLG_BOOK,
  enter: greet,
  newDay: greet,
  // His power may pass `reqCp` through things outside the book, so it is looked at here too.
  afterwards(player) {
    if (unlock(player)) tell(player);
  },
  meanwhile(player) {
    residentCalls(player);
    for (const group of bookOf(player).groups) {
      const { length } = group.helpers;
      // they have also come while he was away
      while (group.waitsSince && !hasAllHelpers(group) && player.now >= group.waitsSince + PAUSE.answers) {
        // Moving on by whole pauses keeps the remainder: from 1000, at 1950, residents come for
        // 1300, 1600 and 1900, and the next is due at 2200.
        group.waitsSince += PAUSE.answers;
        residentHelps(player, group);
      }
      if (group.helpers.length > length) tell(player);
    }
  },
  requests: {
    [Cmd.REQ_CHA]: (player, { etype, parm1, parm2 }) => need(ASKED[etype], Code.OTHER)(player, parm1, parm2),
    [Cmd.REQ_SUP]: (player, { releaseOnlyId, parm }) => help(player, releaseOnlyId, parm),
  },
  refused: (player, code) => player.result(Cmd.REQ_CHA, code),
  exhibits: {
    [FightType.CHLG_BOOK](zone, chance) {
      for (const boss of chance.some(bosses.all, SHOWN)) noteFirst(zone, boss);
    },
  },
  wishes: {
    '活动/挑战书组数': {
      hint: '从第一组到这一组全部重新解锁，例如 6',
      grant(player, last = 1) {
        need(bosses.rows(last).length);
        // This replaces all groups, so beaten bosses and helpers are forgotten as well.
        bookOf(player).groups = Array.from({ length: last }, (_, i) => unlocked(i + 1, player));
        tell(player);
      },
    },
  },

  veteran(player) {
    const unlocktime = player.now - HOUR;
    // Three groups with three bosses beaten, then one with two and one with a single boss, all
    // within their deadlines.
    const groups = [0b1110, 0b1110, 0b1110, 0b0110, 0b0010].map(
      (index, i): Group => ({ group: i + 1, index, unlocktime, gotTimelimitprizetime: index, helpers: [] }),
    );
    residentHelps(player, groups[3]!);
    bookOf(player).groups = groups;
  },
};
