/*
 * Runs the daily camp trial: one request carries an operation, `operations` picks its handler, and
 * that checks, changes the saved state and answers. The state has the progress in each camp and at
 * most one run, which holds only for the day it began on. A fight that ends comes back through
 * `settle`, where `advance` moves progress and run on. `tell` sends the whole state after a
 * change, so it has to come after the change and not before.
 */
import { CampCode, CampOperate, CampPracticeCmd } from '#features/CampPractice/CampPracticeCmd';
import { CampPracticeTpl } from '#features/CampPractice/CampPracticeTpl';
import { isClaimed, isClosing, isReached, rewardRows } from '#features/CampPractice/campRules';
import { Camp } from '#features/card/Camp';
import { ChlgCode } from '#features/combat/CombatCmd';
import { SupportFuncType } from '#features/EndlessPractice/SupportCmd';
import { HeroListType } from '#features/heroExpd/HeroExpdCmd';
import { RankID } from '#features/rank/RankID';
import { getRankRwdByRankType, rangeOf } from '#features/rank/rankRewards';
import type { Partly, pbCampFightOperate } from '#game/kyr/netconnection/command';
import { Mode } from './combat/index.ts';
import { campOn } from './EndlessPractice/support.ts';
import { type Buff, drawOffer, FOES, goOn, Party, type Run, rewardPlaces } from './EndlessPractice/waves.ts';
import { clearLineUp, FmtType, teamOf } from './format/index.ts';
import {
  did,
  FAILED,
  type Feature,
  FunID,
  facet,
  kept,
  need,
  type Person,
  type Player,
  parameter,
  reward,
  table,
} from './kit/index.ts';
import { sendMail } from './mail/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** By the camp `of`. */
    clearedCampFloor: Plain;
  }
}

const waves = table(CampPracticeTpl, FOES);

const LINE_UP = FmtType.CAMP_PRACTICE;
/** Residents take it up at this level. */
const FIRST_LEVEL = 64;

/**
 * The ranks of the camps have to follow one another in the order of the camps' numbers.
 */
const rankOf = (camp: number) => RankID.CAMP_WATER + camp;
/**
 * Gives nothing past the last wave of a floor or past the last floor. `advance` tells by this that
 * a floor or the whole trial is done.
 */
const waveAt = (camp: number, floor: number, wave: number) =>
  waves.rows(camp).find((row) => row.floor === floor && row.wave === wave);

/**
 * `maxwave` is the last wave won on `floor`, so it goes back to 0 with each new floor. `istop`
 * means that no floor follows.
 */
const atTheFoot = () => ({
  floor: 1,
  maxwave: 0,
  istop: false,
  /** All rewards up to this floor are claimed, and these above it. */
  rewardMaxFloor: 0,
  floorReward: [] as { floor: number; wave: number[] }[],
});

/**
 * Progress is looked up by the camp's number as an index, so `campArr` has to count from 0 without
 * gaps.
 */
export const campTrialOf = kept('campPractice', () => ({
  camps: Camp.campArr.map(atTheFoot),
  run: undefined as Run | undefined,
  /** The day on which he has last won a wave. */
  foughtOn: 0,
}));

const heightsOf = facet<readonly { floor: number; maxwave: number }[]>('campPractice', {
  player: (player) => campTrialOf(player).camps,
  resident: ({ level }, chance) =>
    Camp.campArr.map((camp) => {
      const rows = waves.rows(camp);
      // At level 74 this is 8, for 10 levels times 0.8, and what chance adds to it.
      const won = level < FIRST_LEVEL ? 0 : Math.round((level - FIRST_LEVEL) * 0.8) + chance.between(15, 45);
      // The row at index `won` is the first that isn't won yet: with 0 won it is wave 1 of floor
      // 1, which makes `maxwave` 0. Whoever would be past the end stands before the last wave.
      const { floor, wave } = rows[Math.min(won, rows.length - 1)]!;
      return { floor, maxwave: wave - 1 };
    }),
});

function scoreOf(person: Person, camp: number) {
  // Floor 3 with no wave won there scores 3 and 0. On floor 1 the floor counts only once a wave is
  // won, so a beginner scores 0 and 0.
  const { floor, maxwave } = heightsOf(person)[camp]!;
  return { dwValue: floor > 1 || maxwave ? floor : 0, dwValue2: maxwave };
}

const party = new Party({
  lineUp: LINE_UP,
  heroList: HeroListType.CAMP_PRAC,
  support: SupportFuncType.CAMP_PRAC,
  runOf: (player) => campTrialOf(player).run,
});

/** The run that the player would begin now. Its first choice is the same all day. */
function nextRun(player: Player): Run {
  const { zone } = player;
  const camp = campOn(zone.day);
  const { floor } = campTrialOf(player).camps[camp]!;
  // Chance is drawn from the player, the day and the floor. So `tell` can show this offer before
  // there is a run, and the run that a choice begins later has the same one.
  const offer = drawOffer(waveAt(camp, floor, 1)!, zone.chance('campBuffs', player.id, zone.day, floor));
  return { day: zone.day, wave: 1, hp: {}, buffs: [], offer };
}

const asValues = (buffs: readonly Buff[]) => buffs.map(([val1, val2]) => ({ val1, val2 }));

/**
 * Without a run of today it shows what `nextRun` would begin, and doesn't keep it. The client thus
 * has the first choice before the run exists.
 */
function tell(player: Player): void {
  const { zone } = player;
  const { camps, run } = campTrialOf(player);
  // A run of an earlier day counts as none, even if it is still saved.
  const isfighting = run?.day === zone.day;
  const { wave, buffs, offer } = isfighting ? run : nextRun(player);
  player.send(CampPracticeCmd.RET_CAMP_FIGHT, {
    opencamp: campOn(zone.day),
    nextcamp: campOn(zone.day + 1),
    changetime: zone.startOf(zone.day + 1),
    campinfo: camps.map((progress, camp) => ({ ...progress, camp, isopen: camp === campOn(zone.day) })),
    isfighting,
    tmpwave: wave - 1,
    getBuf: asValues(buffs),
    chooseBuf: asValues(offer),
  });
}

const answer = (player: Player, body: Partly<pbCampFightOperate>) => player.send(CampPracticeCmd.REQ_CAMP_FIGHT, body);

/** Gives whether there is another wave on this floor. */
function advance(player: Player, run: Run): boolean {
  const state = campTrialOf(player);
  const camp = campOn(run.day);
  const progress = state.camps[camp]!;
  // This is looked up before the progress changes, as it depends on the floor that was just
  // played.
  const next = waveAt(camp, progress.floor, run.wave + 1);
  state.foughtOn = run.day;
  // A new run begins at wave 1 again, so who has once won wave 7 and now wins wave 2 keeps his 7.
  progress.maxwave = Math.max(progress.maxwave, run.wave);
  if (next) Object.assign(run, { wave: next.wave, offer: drawOffer(next, player.chance, run.buffs) });
  else {
    // The next floor begins with nothing won. On the last one floor and `maxwave` stay as they
    // are, and `istop` keeps `needMayBegin` from letting another run begin.
    if (waveAt(camp, progress.floor + 1, 1)) Object.assign(progress, { floor: progress.floor + 1, maxwave: 0 });
    else progress.istop = true;
    did(player, 'clearedCampFloor', { of: camp });
  }
  return next !== undefined;
}

const fighting = new Mode('campPractice', {
  busy: CampCode.Battle_Busy,
  settle(player, { win, gaveUp, left, isOvertaken }) {
    const state = campTrialOf(player);
    const { run } = state;
    const isToday = run?.day === player.zone.day;
    // The order matters, for `advance` changes the progress. It is called only for a win on the
    // run's own day, and before `isOvertaken` is asked, so that such a win still counts although
    // the run ends.
    const goesOn = isToday && win && advance(player, run) && !isOvertaken;
    // Health is merged into what the run knows, so an entry that `left` doesn't name stays.
    if (goesOn) Object.assign(run.hp, left.hp);
    else state.run = undefined;
    if (gaveUp) answer(player, { operate: CampOperate.GiveUp });
    party.tellHealth(player);
    tell(player);
    if (goesOn) return goOn(run);
    return isToday && !isOvertaken ? undefined : { thecode: ChlgCode.EC_OTHERDAY };
  },
});

/**
 * Holds for a new run only. One that already stands may be fought on when the trial is closing,
 * since `fight` asks just for its day.
 */
function needMayBegin(player: Player): void {
  const { zone, now } = player;
  fighting.needIdle(player);
  need(!campTrialOf(player).camps[campOn(zone.day)]!.istop, CampCode.Top);
  need(!isClosing(now, zone.startOf(zone.day + 1), parameter), CampCode.Close);
}

/**
 * `admits` lets in heroes of today's camp, but a line-up may still be there from another camp's
 * day.
 */
const hasStrangers = (player: Player, camp: number) =>
  teamOf(player, LINE_UP).members.some(({ hero }) => hero.camp !== camp);

function fight(player: Player, run: Run, operate: number): void {
  // its camp has had its day
  need(run.day === player.zone.day, CampCode.Close);
  const camp = campOn(run.day);
  // The run doesn't keep its floor, it is the one in the progress. `advance` moves that only when
  // the run has won its last wave, and then the run ends.
  const row = waveAt(camp, campTrialOf(player).camps[camp]!.floor, run.wave)!;
  fighting.needIdle(player);
  if (hasStrangers(player, camp) || !party.canFight(player, run)) {
    // a mere refusal would leave the run standing, and the client opens neither trial while one stands
    campTrialOf(player).run = undefined;
    tell(player);
    answer(player, { operate, ret: CampCode.ErrorFormation });
    return;
  }
  const setup = party.against(player, run, row.id, row);
  tell(player);
  answer(player, { operate, battlewave: run.wave, getBuf: asValues(run.buffs) });
  fighting.fight(player, setup, undefined);
}

/**
 * `ChooseBuf` and `Fight` both end in `fight`, which answers for them; the others answer
 * themselves. The answer repeats `operate`, by which the client knows what it belongs to.
 */
const operations: Readonly<Record<number, (player: Player, wish: pbCampFightOperate) => void>> = {
  [CampOperate.OpenUI](player, { operate }) {
    needMayBegin(player);
    // Opening the page ends a run that still stands. Its floor stays, so the next run begins there
    // with wave 1.
    campTrialOf(player).run = undefined;
    if (hasStrangers(player, campOn(player.zone.day))) clearLineUp(player, LINE_UP);
    tell(player);
    // the editor opens on the line-up that it has when the heroes come
    party.tellHealth(player);
    party.tell(player);
    answer(player, { operate });
  },
  [CampOperate.ChooseBuf](player, { operate, val }) {
    const state = campTrialOf(player);
    // Only the first choice begins a run, so the conditions for beginning are checked just then.
    if (!state.run) needMayBegin(player);
    state.run ??= nextRun(player);
    // `val` is the place in the offer, not the buff itself. Buffs gather over the run, one more
    // with each choice.
    state.run.buffs.push(need(state.run.offer[val], CampCode.Invalid));
    // An empty offer is the sign that the choice is made: `Fight` asks for it, and a second choice
    // finds nothing to take.
    state.run.offer = [];
    fight(player, state.run, operate);
  },
  [CampOperate.Fight](player, { operate }) {
    const run = need(campTrialOf(player).run, CampCode.NotReady);
    need(!run.offer.length, CampCode.ChooseBuff);
    fight(player, run, operate);
  },
  // This is for a run between two fights. Giving up within a fight goes through `settle`, which
  // sends the same answer.
  [CampOperate.GiveUp](player, { operate }) {
    fighting.needIdle(player);
    campTrialOf(player).run = undefined;
    tell(player);
    answer(player, { operate });
  },
  [CampOperate.GetReward](player, { operate, camp, floor, wave }) {
    const progress = need(campTrialOf(player).camps[camp], CampCode.NoData);
    const row = need(
      rewardRows(camp, floor).find((one) => one.wave === wave),
      CampCode.NoData,
    );
    need(isReached(row, progress), CampCode.NoReward);
    need(!isClaimed(row, progress), CampCode.RewardGot);
    // There is one entry for a floor, with all waves claimed on it: waves 5 and 10 of floor 2 make
    // one entry with [5, 10].
    const claimed = progress.floorReward.find((one) => one.floor === floor);
    if (claimed) claimed.wave.push(wave);
    else progress.floorReward.push({ floor, wave: [wave] });
    reward(player, row.firstRwd);
    tell(player);
    answer(player, { operate, camp, floor, wave });
  },
};

function rewardPlace(player: Player, place: number): void {
  // The camp is that of the day he last won on, as the rank is for a day that is over. A place
  // outside all ranges brings no mail.
  const goods = rangeOf(getRankRwdByRankType(rankOf(campOn(campTrialOf(player).foughtOn))), place)?.rwd;
  if (goods)
    sendMail(player, { title: '阵营试炼排名奖励', text: `上一场阵营试炼，你排第${place}名。换一家上场了。`, goods });
}

/** Who has won all that a camp has keeps his place by coming on its day. */
function noteVisit(player: Player): void {
  const state = campTrialOf(player);
  const { day } = player.zone;
  // `needMayBegin` refuses him a run, so no win could set the day by which places are rewarded.
  if (state.camps[campOn(day)]!.istop) state.foughtOn = day;
}

/** The camp trial: another camp each day, and a run is one floor of its waves. */
export const CampPractice: Feature = {
  after: ['combat', 'format'],
  funcId: FunID.CAMP_PRAC,
  closed: CampCode.Close,
  refused: (player, code) => answer(player, { ret: code === FAILED ? CampCode.Invalid : code }),
  lineUps: {
    [LINE_UP]: {
      ...party.rules,
      isApart: true,
      // This has to stand after the spread, or the party's own `admits` would replace it and
      // heroes of any camp could get past the camp check.
      admits: (player, { camp }) => camp === campOn(player.zone.day) && party.rules.admits(player),
    },
  },
  ranks: Object.fromEntries(Camp.campArr.map((camp) => [rankOf(camp), (person: Person) => scoreOf(person, camp)])),

  enter(player) {
    const state = campTrialOf(player);
    if (state.run?.day !== player.zone.day) state.run = undefined;
    noteVisit(player);
    tell(player);
    if (state.run) party.tell(player);
  },
  closeDay(zone, midnight) {
    // Midnight already belongs to the new day, so the day that closes is found one second before
    // it.
    const type = rankOf(campOn(zone.dayOf(midnight - 1)));
    rewardPlaces(zone, midnight, type, (player) => campTrialOf(player).foughtOn, rewardPlace);
  },
  newDay(player) {
    noteVisit(player);
    tell(player);
  },
  requests: {
    [CampPracticeCmd.REQ_CAMP_FIGHT]: (player, wish) => need(operations[wish.operate], CampCode.Invalid)(player, wish),
  },

  veteran(player) {
    for (const [camp, progress] of campTrialOf(player).camps.entries()) {
      // Camps with an even number get floor 5 and odd ones floor 6, with 11 waves won. All floors
      // below count as claimed, and wave 5 on this one.
      const floor = 5 + (camp % 2);
      Object.assign(progress, { floor, maxwave: 11, rewardMaxFloor: floor - 1, floorReward: [{ floor, wave: [5] }] });
    }
  },
  wishes: {
    '副本/阵营试炼层数': {
      hint: '今天这个阵营的层数',
      grant(player, floor = 1) {
        const state = campTrialOf(player);
        const camp = campOn(player.zone.day);
        fighting.needIdle(player);
        need(waveAt(camp, floor, 1));
        // He stands at the foot of that floor, while the rewards he has claimed stay claimed.
        Object.assign(state.camps[camp]!, { floor, maxwave: 0, istop: false });
        state.run = undefined;
        tell(player);
      },
    },
  },
};
