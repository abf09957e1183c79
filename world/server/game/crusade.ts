/*
 * Runs two boss events in which zones that meet share the same bosses, each event being one
 * `Crusade` with its own stored state. A request comes in through `answer`, which first catches up
 * on the residents' hourly blows and then shows something or starts a fight. Blows of players and
 * residents alike end in `hurt`, which fells a boss, mails the prizes and raises its level. A
 * player's own damage is counted separately as a deed, and from that count come his damage prizes.
 */
import { ActOperate } from '#features/activity/activityRules';
import { BERSERK_MOST } from '#features/activity/berserk';
import type { CrusadeId } from '#features/activity/crusade/CrusadeCmd';
import {
  BOSS_TYPES,
  CrusadeCode as Code,
  CRUSADE_COMMANDS,
  CrusadeCmd,
  CrusadeRows,
} from '#features/activity/crusade/CrusadeCmd';
import { bossAmong, CrusadeRwdTpl, CrusadeTpl, prizesIn } from '#features/activity/crusade/CrusadeTpl';
import { isWaiting, thresholdsOf } from '#features/activity/newSer/thresholds';
import { MapActType } from '#features/map/MapActType';
import type { pbTaofaOnQuery } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { Run } from './activity/calendar.ts';
import { withDayTasks } from './activity/dayTasks.ts';
import { bitsOf, countedOf, during, meetingIn, runningFor, shownRun } from './activity/index.ts';
import type { EventRules } from './activity/progress.ts';
import { claimThresholds } from './activity/thresholds.ts';
import { compose, monsterSide, pooled, teamSide } from './combat/index.ts';
import type { Feature } from './Feature.ts';
import { teamOf } from './format/index.ts';
import type { Person } from './kit/index.ts';
import {
  asItems,
  did,
  FunID,
  give,
  HOUR,
  kept,
  need,
  needCount,
  parameter,
  pay,
  refuse,
  table,
  times,
} from './kit/index.ts';
import { faceOf } from './ladder/series.ts';
import { sendMail } from './mail/index.ts';
import type { Player } from './Player.ts';
import { asEntry, rankingOf } from './rank/rankings.ts';
import type { Zone } from './Zone.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** So many tickets, and so much damage, in the event `of`. */
    foughtInCrusade: Plain;
    /**
     * `damageOf` reads this count back, so it decides which damage prizes a player has reached.
     */
    hurtCrusadeBoss: Plain;
  }
}

const bosses = table(CrusadeTpl);
const prizes = table(CrusadeRwdTpl);

/**
 * Used for the mails and again for the list of kills. A kill doesn't store its prize, so a change
 * here also changes what is shown for older kills.
 */
const KILL_PRIZE = { killer: '701002_200|320001_2', lucky: '701002_100' };
/** What the residents of all zones take off each boss in an hour. */
const RESIDENTS_HOURLY = 4_000_000;
const KEPT_KILLS = 40;

/**
 * `damage` is what the boss has taken at this level, not what it has left; `hurt` and `setLevel`
 * put it back to 0.
 */
interface Boss {
  type: number;
  level: number;
  damage: number;
  /** Who has hurt it at this level. */
  fighters: Id[];
}

/**
 * `tellKills` sends the first three fields on under these very names, so renaming one changes the
 * message.
 */
interface Kill {
  nType: number;
  nLev: number;
  nTime: number;
  killer: Id;
  lucky: Id;
}

/** One of the two events. Nothing of it is shared with the other. */
class Crusade {
  private readonly commands;
  /** Of the first zone of those that meet in it. */
  private readonly wars;
  /** The places of the damage prizes that a player has claimed. */
  private readonly shareOf;
  /** Those who have looked at the bosses. */
  private readonly watching = new WeakSet<Player>();

  constructor(readonly id: CrusadeId) {
    // A function, because bosses are changed in place: each war needs objects of its own.
    const fresh = () => BOSS_TYPES.map((type): Boss => ({ type, level: 1, damage: 0, fighters: [] }));
    this.commands = CRUSADE_COMMANDS[id];
    this.wars = kept(`crusade.${id}`, () => ({ bosses: fresh(), kills: [] as Kill[], hours: 0 }), during(id));
    this.shareOf = kept(`crusade.share.${id}`, () => ({ claimed: [] as number[] }), during(id));
  }

  /**
   * The day tasks come first in the spread, so that the three members below take precedence over
   * theirs.
   */
  readonly rules: EventRules = {
    ...withDayTasks,
    // AUTO claims the damage prizes; any other operation goes on to the day tasks.
    operate: (player, { operate, operateParm }, run, claimTask) =>
      operate === ActOperate.AUTO ? this.claim(player, run, operateParm) : claimTask(),
    owes: (player, run) =>
      this.thresholds(player, run)
        .filter(isWaiting)
        .map(({ tpl }) => tpl.rwd),
    // `oneVal` holds a 1 or 0 for each prize row: with the first of two claimed it is [1, 0].
    record: (player, run) => ({
      value2: this.damageOf(player, run),
      oneVal: this.thresholds(player, run).map(({ hasGet }) => Number(hasGet)),
      awardedBit: bitsOf(this.shareOf(player).claimed),
    }),
  };

  answer(player: Player, { etVal, parm1, parm2, parm3 }: pbTaofaOnQuery): void {
    const run = need(shownRun(player, this.id), Code.SHUT);
    // This has to come before anything is shown or fought, since it may fell a boss and change its
    // level.
    this.letResidentsFight(player, run);
    this.watching.add(player);
    if (etVal === CrusadeCmd.OPT_ET_MAIN) this.tellMain(player, run);
    else if (etVal === CrusadeCmd.OPT_ET_BOSS) player.send(this.commands.boss, this.bossInfo(player.zone));
    else if (etVal === CrusadeCmd.OPT_ET_RECORD) this.tellKills(player);
    else if (etVal === CrusadeCmd.OPT_ET_FIGHT) this.fight(player, parm1, parm2, parm3 || 1);
    else refuse(Code.SHUT);
  }

  // ---- the bosses ----

  private warOf(zone: Zone) {
    // The state lies with the first of the zones that meet, so a player of any of them reaches the
    // same bosses.
    return this.wars(meetingIn(zone, this.id)[0]!);
  }

  /**
   * The row is there as long as levels are only set after `bossAmong` has found them, as `hurt`
   * and `setLevel` do.
   */
  private rowOf({ type, level }: Boss): CrusadeTpl {
    return bossAmong(bosses.rows(this.id), type, level)!;
  }

  /** A boss that falls comes back a level higher, or the same at its last. */
  private hurt(person: Person, boss: Boss, damage: number, time: number): void {
    const { zone } = person;
    const { maxHp, name } = this.rowOf(boss);
    // Each fighter is listed once however often he strikes, so all have one entry in the lucky
    // draw. The killer is added before the draw, so the list is never empty and he can be drawn
    // too.
    if (!boss.fighters.includes(person.id)) boss.fighters.push(person.id);
    boss.damage += damage;
    if (boss.damage < maxHp) return;
    const war = this.warOf(zone);
    const lucky = zone.chance('crusade', this.id, time).pick(boss.fighters);
    const kill = { nType: boss.type, nLev: boss.level, nTime: time, killer: person.id, lucky };
    // Only the newest kills stay.
    war.kills = [...war.kills, kill].slice(-KEPT_KILLS);
    for (const role of ['killer', 'lucky'] as const) {
      // Where `playerOf` finds nobody, no mail is sent, but the kill stays on record.
      const winner = zone.game.playerOf(kill[role]);
      const text = `${name}倒下了，${role === 'killer' ? '最后一击是你打的' : '点灯司在参战的人里抽中了你'}。`;
      if (winner)
        sendMail(winner, { title: role === 'killer' ? '终结首领奖励' : '参战幸运奖励', text, goods: KILL_PRIZE[role] });
    }
    const hasNext = bossAmong(bosses.rows(this.id), boss.type, boss.level + 1) !== undefined;
    // This comes last, because the draw and the record need the old level and fighters. Damage
    // beyond the maximum is lost: with 1000 hit points, 900 taken and a blow of 300, the next boss
    // starts at 0, not at 200.
    Object.assign(boss, { level: boss.level + Number(hasNext), damage: 0, fighters: [] });
  }

  private letResidentsFight({ zone, now }: Player, run: Run): void {
    const war = this.warOf(zone);
    const zones = meetingIn(zone, this.id);
    const start = zone.startOf(run.start);
    // Only full hours count, and none after the end: 3 hours 40 minutes after the start this is 3,
    // so the hours 0, 1 and 2 are played. The stored `war.hours` keeps an hour from being played
    // twice, whoever asks next.
    const hours = Math.floor((Math.min(now, zone.startOf(run.end)) - start) / HOUR);
    for (; war.hours < hours; war.hours++) {
      for (const boss of war.bosses) {
        const chance = zones[0]!.chance('crusader', this.id, start, war.hours, boss.type);
        // A draw of 0.25 would make this 4,000,000 * 0.75 = 3,000,000.
        const damage = Math.floor(RESIDENTS_HOURLY * (0.5 + chance.next()));
        // A moment within the hour being played, not the present, so that a kill is dated to when
        // it would have happened.
        const time = start + war.hours * HOUR + chance.between(0, HOUR - 1);
        this.hurt(
          chance.pick(chance.pick(zones).residents, ({ zeal }) => zeal),
          boss,
          damage,
          time,
        );
      }
    }
  }

  private fight(player: Player, type: number, level: number, tickets: number): void {
    // `answer` only asked for a run that is shown; a fight needs one that is running.
    const run = need(runningFor(player, this.id), Code.SHUT);
    const { key3: coin, rwd } = run.rows.find(({ subType }) => subType === CrusadeRows.CRUSADE)!;
    const boss = need(
      this.warOf(player.zone).bosses.find((one) => one.type === type),
      Code.NO_SUCH_BOSS,
    );
    // The level is the one the player saw. If he sends 3 and the boss has since risen to 4, he is
    // refused rather than set against a stronger one.
    need(boss.level === level, Code.FINISHED);
    needCount(tickets, parameter(BERSERK_MOST), Code.SHUT);
    const left = teamSide(teamOf(player));
    need(left.fighters.length, Code.NO_TEAM);
    // Payment comes after the other checks, so a refused fight costs no tickets.
    pay(player, [coin, tickets], Code.NO_TICKET);

    // Read before `hurt`, which may raise the boss to another level.
    const { insId, maxHp } = this.rowOf(boss);
    const right = pooled(monsterSide(insId), maxHp, maxHp - boss.damage);
    const { report, outcome } = compose({ ins: insId, left, right }, player.chance, player.now);
    // One battle is fought and its damage counted once per ticket: 20 damage with 3 tickets makes
    // 60.
    const damageVal = outcome.damage * tickets;
    // A win passes the full `maxHp`, so the boss falls whatever the battle counted. The player's
    // own total still grows by `damageVal`.
    this.hurt(player, boss, outcome.win ? maxHp : damageVal, player.now);
    const gotItems = give(player, times(rwd, tickets));
    did(player, 'fought', { of: MapActType.CRUSADE, win: outcome.win });
    did(player, 'foughtInCrusade', { of: this.id, count: tickets });
    did(player, 'hurtCrusadeBoss', { of: this.id, count: damageVal });
    // `myVal` is read after the deeds are recorded, so that this battle can be part of it.
    player.send(this.commands.fight, { result: report, gotItems, damageVal, myVal: this.damageOf(player, run) });
    // Only those present who have asked about this event before are told; the fighter has his own
    // answer.
    for (const other of meetingIn(player.zone, this.id).flatMap(({ present }) => present)) {
      if (other !== player && this.watching.has(other)) other.send(this.commands.boss, this.bossInfo(other.zone));
    }
  }

  /** Both bosses come anew at a level. */
  setLevel(player: Player, level: number): void {
    const run = need(shownRun(player, this.id));
    const { bosses: standing } = this.warOf(player.zone);
    // The fighters are emptied too, so earlier blows give no place in the next lucky draw. Kills
    // and played hours stay as they are.
    for (const boss of standing) {
      need(bossAmong(bosses.rows(this.id), boss.type, level));
      Object.assign(boss, { level, damage: 0, fighters: [] });
    }
    this.tellMain(player, run);
  }

  // ---- the player's share ----

  private damageOf(player: Player, run: Run): number {
    // `actionSub` matches the `of` of the deed, which keeps the two events' damage apart.
    return countedOf(player, run, { actionID: 'hurtCrusadeBoss', actionSub: this.id });
  }

  private thresholds(player: Player, run: Run) {
    const { claimed } = this.shareOf(player);
    // The prize rows depend on the round of the run.
    const rows = prizesIn(prizes.rows(this.id), run.round);
    return thresholdsOf(rows, this.damageOf(player, run), (place) => claimed.includes(place));
  }

  private claim(player: Player, run: Run, upTo: number): void {
    claimThresholds(player, this.thresholds(player, run), upTo, this.shareOf(player).claimed);
  }

  // ---- what it tells ----

  private bossInfo(zone: Zone) {
    // `val2` is the damage taken; whoever wants the remaining hit points must subtract it from the
    // maximum.
    return {
      infos: this.warOf(zone).bosses.map(({ level, damage, type }) => ({ val1: level, val2: damage, val3: type })),
    };
  }

  private tellMain(player: Player, run: Run): void {
    const { rankType } = run.rows.find(({ subType }) => subType === CrusadeRows.RANK)!;
    const tops = rankingOf(player.zone, rankType).slice(0, 3).map(asEntry);
    player.send(this.commands.main, { bossinfo: this.bossInfo(player.zone), tops, myVal: this.damageOf(player, run) });
  }

  private tellKills(player: Player): void {
    // Gives undefined for somebody who can't be found; the kill is listed all the same.
    const shown = (id: Id) => {
      const person = player.game.personOf(id);
      return person && faceOf(person);
    };
    const records = this.warOf(player.zone).kills.map(({ killer, lucky, ...kill }) => ({
      ...kill,
      killer: shown(killer),
      killerPrize: asItems(KILL_PRIZE.killer),
      luckyer: shown(lucky),
      luckyerPrize: asItems(KILL_PRIZE.lucky),
    }));
    player.send(this.commands.records, { records });
  }
}

/**
 * The id goes into the storage keys, the commands and the table rows, so the two never mix.
 */
const ofGrainRain = new Crusade(FunID.CRUSADE);
const ofFestival = new Crusade(FunID.FESTIVAL_CRUSADE);

/** Bosses that neighbouring zones wear down together. */
export const crusade: Feature = {
  events: { [FunID.CRUSADE]: ofGrainRain.rules, [FunID.FESTIVAL_CRUSADE]: ofFestival.rules },
  requests: {
    [CrusadeCmd.REQ_CRUSADE]: (player, request) => ofGrainRain.answer(player, request),
    [CrusadeCmd.REQ_CRUSADE_1]: (player, request) => ofFestival.answer(player, request),
  },
  wishes: {
    '活动/讨伐首领等级': {
      hint: '活动编号 等级，例如 336 5',
      grant(player, id, level = 1) {
        // An id that is neither event's finds nothing, and `need` deals with that before a level
        // is set.
        need([ofGrainRain, ofFestival].find((one) => one.id === id)).setLevel(player, level);
      },
    },
  },
  veteran: (player) => void give(player, '701076_14|701060_14'),
};
