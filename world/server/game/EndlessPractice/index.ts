/*
 * Runs the endless trial, whose waves are climbed one by one. Asking for the buffs begins a run,
 * choosing one empties its offer, and only then may the fight begin; `settle` notes a win and
 * moves the run to the next wave. Three things are kept: the best wave ever, what holds for today,
 * and the run. What the waves earn gathers in `unpaid` until `endRun` pays it out, or `endDay`
 * sends it by mail.
 */
import { ChlgCode } from '#features/combat/CombatCmd';
import { EndlessCmd, EndlessCode, GP_REWARD_STEP } from '#features/EndlessPractice/EndlessCmd';
import { dailyPrizes, rankPrize } from '#features/EndlessPractice/endlessRules';
import { SupportFuncType } from '#features/EndlessPractice/SupportCmd';
import { EndlessRwdTpl } from '#features/EndlessPractice/tpl/EndlessRwdTpl';
import { EndlessTpl } from '#features/EndlessPractice/tpl/EndlessTpl';
import { HeroListType } from '#features/heroExpd/HeroExpdCmd';
import { RankID } from '#features/rank/RankID';
import { ShopGate } from '#features/shop/ShopCmd';
import { Mode } from '../combat/index.ts';
import { FmtType, shownPowerOf, teamOf } from '../format/index.ts';
import {
  DAILY,
  did,
  type Feature,
  FunID,
  facet,
  type Goods,
  kept,
  lookOf,
  need,
  type Person,
  type Player,
  parameter,
  reward,
  table,
} from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { rankingOf } from '../rank/index.ts';
import { type Buff, drawOffer, FOES, goOn, hasChoice, Party, type Run, rewardPlaces } from './waves.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    wonEndlessWave: Plain;
    /** Further than ever: `count` waves. */
    raisedEndlessTop: Plain;
  }
}

const waves = table(EndlessTpl, FOES);
const brackets = table(EndlessRwdTpl);

/** A day begins at the last choice that lies at least so many waves below the best. */
const RUN_UP = 10;
const PODIUM = 3;
/** Residents take it up at this level. */
const FIRST_LEVEL = 38;

export const endlessOf = kept('endless', () => ({
  top: 0,
  claimed: [] as number[],
  run: undefined as Run | undefined,
  /** The day on which he has last won a wave. */
  foughtOn: 0,
  /** From which wave to which he has won on that day without being paid. */
  unpaid: [] as number[],
}));
/** Where today's runs begin, the best of them, and the last wave that has been paid for. */
const daysOf = kept('endless.today', () => ({ begin: 0, top: 0, paid: 0 }), DAILY);

function todayOf(player: Player) {
  const today = daysOf(player);
  const { top } = endlessOf(player);
  // With a best of 97 this finds the last choice up to wave 88, so at least ten waves are won
  // again, 88 to 97. It is worked out once a day, while `begin` is 0, and a new best doesn't move
  // it until tomorrow. Without such a choice the day begins at wave 1.
  today.begin ||= waves.all.findLast((row) => hasChoice(row) && row.wave <= top - RUN_UP + 1)?.wave ?? 1;
  return today;
}

/**
 * The ranking and the shop both ask this, for players and residents alike. At level 58 a resident
 * has 18, for 20 levels times 0.9, and what chance adds, but no more than there are waves.
 */
const endlessTopOf = facet('endless', {
  player: (player) => endlessOf(player).top,
  resident: ({ level }, chance) =>
    level < FIRST_LEVEL
      ? 0
      : Math.min(waves.all.length, Math.round((level - FIRST_LEVEL) * 0.9) + chance.between(10, 22)),
});

/** All that the trial may bring. */
export const endlessYield = (): Goods => [
  waves.all.map(({ firstRwd, rwd }) => [firstRwd, rwd]),
  brackets.all.map(({ rwd }) => rwd),
];

const party = new Party({
  lineUp: FmtType.ENDLESS_PRACTICE,
  heroList: HeroListType.ENDLESS_PRAC,
  support: SupportFuncType.ENDLESS_PRACTICE,
  runOf: (player) => endlessOf(player).run,
});

const asItem = ([itemid, itemcount]: Buff) => ({ itemid, itemcount });

function standingOf(player: Player) {
  const { top, claimed } = endlessOf(player);
  const today = todayOf(player);
  return {
    dailyBeginIndex: today.begin,
    dailyTopIndex: today.top,
    dailyprizeindex: today.paid,
    TopIndex: top,
    firstdoneprize: claimed,
  };
}

/** Without the ranking, which takes time to work out: the page asks for that. */
const tellOwn = (player: Player) => player.send(EndlessCmd.MSG_FIGHTTEAM, standingOf(player));

function tell(player: Player): void {
  const ranking = rankingOf(player.zone, RankID.ENDLESS);
  const looks = ranking.slice(0, PODIUM).map(({ person }) => lookOf(person!));
  // Who isn't in the ranking is found at -1, which makes his rank 0. The lists about the podium
  // belong together by place, so they have to keep the same order.
  player.send(EndlessCmd.MSG_FIGHTTEAM, {
    ...standingOf(player),
    myrank: ranking.findIndex(({ person }) => person?.id === player.id) + 1,
    rankName: looks.map(({ myname = '' }) => myname),
    rankIndex: looks.map((_, i) => ranking[i]!.score.dwValue),
    rankSex: looks.map(({ sex = 0 }) => sex),
    rankHeadId: looks.map(({ headId = 0 }) => headId),
    rankBodyId: looks.map(({ bodyId = 0 }) => bodyId),
  });
}

/** What is due for the waves that have been won, which is given only once. */
function takeEarned(player: Player): Goods[] {
  // `splice` empties the saved list as it reads it, so a second call gets 0 and 0.
  const [from = 0, to = 0] = endlessOf(player).unpaid.splice(0);
  return dailyPrizes(from, to);
}

/** Each wave is paid for once a day, when the run that has won it is over. */
function endRun(player: Player): void {
  // Also called when no run stands. What is earned is taken and marked as paid before it is given,
  // so the same waves can't be paid twice.
  const earned = takeEarned(player);
  endlessOf(player).run = undefined;
  const today = todayOf(player);
  // From here on only waves above today's best are worth anything today.
  today.paid = today.top;
  if (earned.length) reward(player, earned);
}

function noteWin(player: Player, wave: number): void {
  const [state, today] = [endlessOf(player), todayOf(player)];
  today.top = Math.max(today.top, wave);
  // A day that begins at 88 and gets to 92 owes [88, 92]. Once that is paid, a second run to 95
  // owes [93, 95]. If it has only won 88 again, the range is [93, 92], which holds no wave.
  state.unpaid = [Math.max(today.begin, today.paid + 1), today.top];
  state.foughtOn = player.zone.day;
  // This counts for each win, also on waves won before; what follows is only for a new best.
  did(player, 'wonEndlessWave');
  if (wave <= state.top) return;
  // It has to come before `top` is raised, or the count would be 0.
  did(player, 'raisedEndlessTop', { count: wave - state.top });
  state.top = wave;
}

const fighting = new Mode('endless', {
  busy: EndlessCode.UNFINISHED,
  settle(player, { win, left, isOvertaken }) {
    const { run } = endlessOf(player);
    const isToday = run?.day === player.zone.day;
    // A win on the run's own day is noted even if the run is overtaken and can't go on.
    if (isToday && win) noteWin(player, run.wave);
    // The run goes without `endRun`, so `unpaid` stays as it is and is left for `endDay` to send.
    if (!isToday || isOvertaken) {
      endlessOf(player).run = undefined;
      return { thecode: ChlgCode.EC_OTHERDAY };
    }
    // There is no next wave after a defeat or after the last one. Both end the run in the same
    // way, and the waves won until then are paid.
    const next = win && waves.get(run.wave + 1);
    if (!next) {
      endRun(player);
      tell(player);
      return undefined;
    }
    // The health left by this fight goes over what was known before. The buff isn't touched: it
    // lasts until another is chosen.
    Object.assign(run, { wave: next.wave, hp: { ...run.hp, ...left.hp }, offer: drawOffer(next, player.chance) });
    party.tellHealth(player);
    return goOn(run);
  },
});

function beginRun(player: Player): Run {
  // Without heroes no run begins, so none is saved that couldn't be fought.
  need(teamOf(player, FmtType.ENDLESS_PRACTICE).members.length, EndlessCode.NO_LINE_UP);
  const first = waves.row(todayOf(player).begin);
  return { day: player.zone.day, wave: first.wave, hp: {}, buffs: [], offer: drawOffer(first, player.chance) };
}

/** He is rewarded for his place, and for a run that he has left standing. */
function endDay(player: Player, place: number): void {
  // Taking it empties `unpaid`, so a run that is ended later doesn't pay for these waves again.
  // The place is rewarded in a mail of its own, and one may come without the other.
  const earned = takeEarned(player);
  if (earned.length)
    sendMail(player, { title: '无尽试炼通关奖励', text: '天亮了，昨晚没走完的那一趟就到这里。', goods: earned });
  const goods = rankPrize(place);
  if (goods.length)
    sendMail(player, { title: '无尽试炼排名奖励', text: `你在无尽试炼排第${place}名。路还长，先把这些收好。`, goods });
}

/** The endless trial. Its waves are the same for everybody, and ever stronger. */
export const EndlessPractice: Feature = {
  after: ['combat', 'format'],
  funcId: FunID.ENDLESS_PRACTICE,
  closed: EndlessCode.CLOSED,
  refused: (player, code) => player.result(EndlessCmd.RESULT, code),
  lineUps: { [FmtType.ENDLESS_PRACTICE]: party.rules },
  ranks: { [RankID.ENDLESS]: (person: Person) => ({ dwValue: endlessTopOf(person), dwValue2: shownPowerOf(person) }) },
  shopGates: { [ShopGate.ENDLESS]: endlessTopOf },

  enter(player) {
    const state = endlessOf(player);
    if (state.run?.day !== player.zone.day) state.run = undefined;
    tellOwn(player);
    const { run } = state;
    if (!run) return;
    // If a choice is open, it is at the run's own wave; otherwise the next wave with a choice is
    // looked for. Past the last of them there is none to tell.
    const choice = run.offer.length ? run : waves.all.find((row) => row.wave > run.wave && hasChoice(row));
    party.tell(player);
    player.send(EndlessCmd.MSG_FIGHT_CONTINUE, { curchallengeindex: run.wave, nextRandomBuffIndex: choice?.wave });
  },
  closeDay: (zone, midnight) =>
    rewardPlaces(zone, midnight, RankID.ENDLESS, (player) => endlessOf(player).foughtOn, endDay),
  newDay: tellOwn,

  requests: {
    [EndlessCmd.MSG_FIGHTTEAM]: tell,
    // Pays for a run that still stands and clears it away, so that the next one begins afresh. It
    // doesn't begin one itself: that happens when the buffs are asked for.
    [EndlessCmd.REQ_CHALLENGE](player) {
      fighting.needIdle(player);
      endRun(player);
      party.tell(player);
    },
    [EndlessCmd.RET_BUFF_LIST](player) {
      const state = endlessOf(player);
      fighting.needIdle(player);
      // The run is kept with its offer, so asking again shows the same buffs and draws no others.
      state.run ??= beginRun(player);
      const { offer, wave } = state.run;
      need(offer.length, EndlessCode.NO_CHOICE_HERE);
      player.send(EndlessCmd.RET_BUFF_LIST, { buff: offer.map(asItem), nextIndex: wave });
    },
    [EndlessCmd.CHOOSE_BUFF](player, { buffid }) {
      const run = need(endlessOf(player).run, EndlessCode.NO_RUN);
      need(run.offer.length, EndlessCode.CHOSEN_ALREADY);
      // The client names the buff by its id, and only one from the saved offer is taken.
      const buff = need(
        run.offer.find(([id]) => id === buffid),
        EndlessCode.NOT_OFFERED,
      );
      // The new buff replaces the one before, so a run never has more than one, and `REQ_ENTER`
      // sends just the first. The empty offer is what lets the fight begin.
      Object.assign(run, { buffs: [buff], offer: [] });
      player.result(EndlessCmd.RESULT, EndlessCode.BUFF_CHOSEN);
    },
    [EndlessCmd.REQ_ENTER](player) {
      const run = need(endlessOf(player).run, EndlessCode.NO_RUN);
      fighting.needIdle(player);
      need(!run.offer.length, EndlessCode.NO_BUFF_YET);
      need(party.canFight(player, run), EndlessCode.ALL_DEAD);
      const row = waves.row(run.wave);
      const setup = party.against(player, run, row.insID, row);
      player.send(EndlessCmd.RET_BUFF, { index: run.wave, buff: run.buffs.map(asItem)[0] });
      fighting.fight(player, setup, undefined);
    },
    [EndlessCmd.REQ_FIRST_RWD](player, { index }) {
      const { top, claimed } = endlessOf(player);
      // Only multiples of the step have a reward, and only up to the best wave. The row comes last
      // because it is what `need` hands on, and an index without a row is refused like one not
      // reached.
      const row = need(
        index % parameter(GP_REWARD_STEP) === 0 && index <= top && waves.get(index),
        EndlessCode.NOT_REACHED,
      );
      need(!claimed.includes(index), EndlessCode.CLAIMED_ALREADY);
      // This is the saved list itself, so adding to it is enough to keep the claim.
      claimed.push(index);
      reward(player, row.firstRwd);
      tell(player);
    },
  },

  veteran(player) {
    // The claimed waves are 5, 10 and so on up to 85, so between there and 97 something is left to
    // claim.
    Object.assign(endlessOf(player), { top: 97, claimed: Array.from({ length: 17 }, (_, i) => 5 * (i + 1)) });
    // 0 makes `todayOf` work out the beginning anew from this best.
    daysOf(player).begin = 0;
  },
  wishes: {
    '副本/无尽试炼关数': {
      hint: '历史最高关数',
      grant(player, top = 0) {
        fighting.needIdle(player);
        // The number is kept between 0 and the count of waves. The run goes, as it belongs to the
        // old height.
        Object.assign(endlessOf(player), { top: Math.max(0, Math.min(top, waves.all.length)), run: undefined });
        // Today starts over as well, or its beginning and what is paid would still follow from the
        // old best.
        Object.assign(daysOf(player), { begin: 0, top: 0, paid: 0 });
        tell(player);
      },
    },
  },
};
