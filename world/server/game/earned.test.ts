// What was earned stays earned: whatever could be claimed before a turn of fate comes by mail after it.

import { expect, test } from 'vitest';
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { ActOperate } from '#features/activity/activityRules';
import { FirstChargeCmd } from '#features/activity/firstCharge/FirstChargeCmd';
import { HundredCmd } from '#features/activity/hundred/HundredCmd';
import { activationTier } from '#features/activity/hundred/hundredRules';
import { ClanLeaderCmd } from '#features/clan/leader/ClanLeaderCmd';
import { Operate } from '#features/clan/leader/chieftainRules';
import { ClanTaskCmd } from '#features/clan/task/ClanTaskCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { taskRows } from '#features/dailyTask/taskRules';
import { DilaoCmd, DilaoQuery } from '#features/dilao/DilaoCmd';
import { EndlessCmd } from '#features/EndlessPractice/EndlessCmd';
import { HeroExpdCmd } from '#features/heroExpd/HeroExpdCmd';
import { JueweiCmd, JueweiOper } from '#features/juewei/JueweiCmd';
import { MailCmd } from '#features/mail/MailCmd';
import { OthersCmd } from '#features/Others/OthersCmd';
import { RankID } from '#features/rank/RankID';
import { VipGiftCmd } from '#features/vip/VipGiftCmd';
import { ForeverCmd, WEEK_OFFER } from '#features/welfareForever/ForeverCmd';
import type { Answers } from '#game/kyr/netconnection/command';
import { BarePlayer, bareServer } from '../../../tests/harness/bare.ts';
import type { SteppedTime } from '../../../tests/harness/SteppedTime.ts';
import { controls, details } from './activity/calendar.ts';
import { openEvent } from './activity/index.ts';
import { windowOf } from './clan/chieftain.ts';
import { instances } from './combat/index.ts';
import { layFloor, rowsOf, runOf } from './heroExpd/run.ts';
import type { GameServer } from './index.ts';
import { asItems, DAY, did, FunID, type Goods, HOUR, MINUTE, usedAfter } from './kit/index.ts';
import { rankingOf } from './rank/rankings.ts';
import { deliverPaid } from './recharge/index.ts';
import { setLevel } from './role.ts';
import { VETERAN } from './veteran.ts';

/**
 * What lateOnSunday has delivered as paid; the test of the draws delivers it a second time while
 * its event is open.
 */
const HAPPY_WEEK = 18701;

/** The last seconds of a Sunday, on which the veteran has done much and claimed nothing. */
function lateOnSunday() {
  const game = bareServer();
  const { seconds, opened } = game.clock;
  // Stops ten seconds before the midnight that ends the fifth day since the opening. The fates
  // rely on this: a skip of 20 seconds lands ten seconds into the next day.
  game.clock.skip(opened + 5 * DAY - 10 - seconds);
  // He logs in after the clock has been moved, so that his login and all his deeds fall on this
  // Sunday.
  const anna = new BarePlayer(game, VETERAN, 1);
  // one of its goals is to claim five tasks
  openEvent(anna.player.zone, FunID.MERGE_ACTIVITY_TASK);
  // The deeds are reported directly instead of being played through, which is enough for whatever
  // counts them.
  for (const deed of ['signedIn', 'foughtQuickly', 'exchangedGold', 'chatted'] as const) did(anna.player, deed);
  deliverPaid(anna.player, HAPPY_WEEK);
  // his expedition has come to its last chest
  anna.ask(HeroExpdCmd.REQ_SEL_LEV, { nModel: 1 });
  const { floor, lev } = rowsOf(anna.player).at(-1)!;
  layFloor(anna.player, floor);
  // Puts him one step before the last row. If that row had lev 30 he would stand at 29, and the
  // move in claimAll, to level + 1, would reach it.
  runOf(anna.player).level = lev - 1;
  return { game, anna };
}

/** All that begins anew with a day or a week. */
function claimAll(anna: BarePlayer): void {
  anna.ask(HeroExpdCmd.REQ_MOVE, { subId: runOf(anna.player).level + 1 });
  // Every task is asked for, finished or not. The test counts only what is shown as received, so a
  // refused request does no harm.
  for (const period of [0, 1, 2]) {
    for (const { index } of taskRows(period)) anna.ask(DailyTaskCmd.REQ_CPL_TASK, { theindex: index });
    anna.ask(DailyTaskCmd.REQ_GET_LIVELESS, { tasktype: period });
  }
  // Comes after the tasks, because claiming five of them is itself a goal of the event opened in
  // lateOnSunday.
  for (const { actID, subID } of details.all.filter(({ actID }) => controls.get(actID)?.schedule?.daily))
    anna.ask(ActivityCmd.OPERATE, { activeID: actID, operate: ActOperate.PRIZE, operateParm: subID });
  for (const index of [1, 2]) anna.ask(FirstChargeCmd.CLAIM_DAILY, { index });
  anna.ask(JueweiCmd.REQ_OPER, { eType: JueweiOper.DAILY_REWARD });
  anna.ask(ForeverCmd.CARD_CLAIM);
  anna.ask(ForeverCmd.WEEK_CLAIM, { index: WEEK_OFFER });
  anna.ask(VipGiftCmd.CLAIM_CARD_PRIZE);
  for (const index of [1, 2, 3, 4, 5]) anna.ask(ClanTaskCmd.REQ_CLAN_ACTIVE, { index });
}

/**
 * Each fate takes the game past at least one midnight and returns the player through whom the
 * letters are to be read. That is a new login wherever the old one has left or has been replaced.
 */
const FATES: Record<string, (game: GameServer, anna: BarePlayer) => BarePlayer> = {
  midnight(game, anna) {
    game.clock.skip(20);
    return anna;
  },
  'a second login, and then midnight'(game) {
    // The second login happens while it is still Sunday and without a goodbye from the first, so
    // two connections of one player meet the midnight.
    const again = new BarePlayer(game, VETERAN, 1);
    game.clock.skip(20);
    return again;
  },
  'the first moment of a day, in which others thought of him'(game, anna) {
    // With the clock stopped, time itself is moved on by 20 seconds, given in milliseconds. The
    // deed is then reported in the new day before anna has asked for anything.
    game.clock.stop();
    (game.time as SteppedTime).advance(20_000);
    did(anna.player, 'killedClanBoss');
    return anna;
  },
  'two weeks away'(game, anna) {
    anna.leave();
    // Somebody else stays in the game, so that the days pass in a world that is in use while anna
    // is away.
    new BarePlayer(game, 'bert', 1);
    game.clock.skip(14 * DAY);
    return new BarePlayer(game, VETERAN, 1);
  },
  'two weeks away, and a look back at a day between'(game, anna) {
    anna.leave();
    game.clock.skip(14 * DAY);
    // Ten days before the return is four days after he left. The deed is reported as of that day,
    // while the clock already stands two weeks on and he has not logged in.
    game.clock.asOf(game.clock.seconds - 10 * DAY, () => did(game.playerOf(anna.player.id)!, 'killedClanBoss'));
    return new BarePlayer(game, VETERAN, 1);
  },
  'a day away, on which his guild has fought with him in mind'(game, anna) {
    anna.leave();
    game.clock.skip(DAY);
    new BarePlayer(game, 'bert', 1);
    // A deed is booked for him while he is offline, on a day between the Sunday and his return.
    did(game.playerOf(anna.player.id)!, 'killedClanBoss');
    game.clock.skip(DAY);
    return new BarePlayer(game, VETERAN, 1);
  },
  'a world that is stopped until morning'({ world, clock, time }) {
    clock.stop();
    // Eight hours on from ten seconds before midnight is 07:59:50. A second server then starts on
    // the same world, so whatever is owed has to be found in what the world has kept.
    (time as SteppedTime).advance(8 * HOUR * 1000);
    return new BarePlayer(bareServer({}, world), VETERAN, 1);
  },
};

const fates = Object.entries(FATES);

function lettersOf(anna: BarePlayer) {
  // The request is answered at once, so the last list heard is the one just asked for.
  anna.ask(MailCmd.REQ_MAIL_LIST);
  return anna.last(MailCmd.RET_MAIL_LIST)!.mails;
}

/** Each thing once, by its id. */
const summed = (goods: Goods) => Object.fromEntries(asItems(goods).map(({ itemid, itemcount }) => [itemid, itemcount]));

// Two equal Sundays are compared. On the first everything is claimed in time; on the second
// nothing is, and the fate takes its course. The goods shown on the first must equal those in the
// letters of the second.
test.each(fates)('what was left unclaimed comes by mail after %s', (_, turn) => {
  const { anna } = lateOnSunday();
  // Marks where the claims begin, so that goods shown at login or during the preparation are not
  // counted.
  const before = anna.heard.length;
  claimAll(anna);
  const shown = anna.heard.slice(before).filter(({ cmd }) => cmd === OthersCmd.TIP_GOT_ITEM);
  const inTime = shown.map(({ body }) => (body as Answers[typeof OthersCmd.TIP_GOT_ITEM]).infos);

  const other = lateOnSunday();
  // Other letters may arrive as well, above all after two weeks, and are left out by title.
  const letters = lettersOf(turn(other.game, other.anna)).filter(({ szTitle }) => szTitle === '未领奖励补发');
  const byMail = letters.flatMap(({ stItems }) =>
    stItems.map(({ dwItemId, dwItemNum }) => [dwItemId, dwItemNum] as const),
  );
  // Sums by item are compared, since the same goods may be split over letters differently from the
  // way they were split over claims.
  expect(summed(byMail)).toEqual(summed(inTime));
});

/** A boss whose rewards are the day's, and a wave of a run that is paid when it ends. */
function beginBattles(anna: BarePlayer): void {
  openEvent(anna.player.zone, FunID.NEWSER_BATTLE);
  anna.ask(ActivityCmd.OPERATE, { activeID: FunID.NEWSER_BATTLE, operate: ActOperate.BATTLE, operateParm: 1 });
  anna.ask(EndlessCmd.RET_BUFF_LIST);
  // A run needs a chosen buff before it is entered. The first one offered will do, as both sides
  // of the comparison choose alike.
  anna.ask(EndlessCmd.CHOOSE_BUFF, { buffid: anna.last(EndlessCmd.RET_BUFF_LIST)!.buff[0]!.itemid });
  anna.ask(EndlessCmd.REQ_ENTER);
}

test.each(fates)('battles count for the day on which they began, though their end is seen only after %s', (_, turn) => {
  // Plays the same Sunday and the same battles each time; only what happens in see, before the
  // fate, differs.
  const lettersAfter = (see: (anna: BarePlayer) => void) => {
    const { game, anna } = lateOnSunday();
    beginBattles(anna);
    see(anna);
    return lettersOf(turn(game, anna)).map(({ szTitle, stItems }) => [szTitle, stItems]);
  };
  const inTime = lettersAfter((anna) => {
    // Several instances share a combat type, so the set asks for each type once.
    for (const fighttype of new Set(instances.all.map(({ combatType }) => combatType)))
      anna.ask(CombatCmd.REQ_CHLG_RET, { fighttype });
  });
  // Guards the comparison below, which would also hold if neither side had been paid for the run.
  expect(inTime.map(([title]) => title)).toContain('无尽试炼通关奖励');
  expect(lettersAfter(() => {})).toEqual(inTime);
});

test('who comes back late is paid for the place that he had when the contest ended', () => {
  const game = bareServer();
  const [anna, bert] = [new BarePlayer(game), new BarePlayer(game, 'bert')];
  for (const [i, { player }] of [anna, bert].entries()) {
    setLevel(player, 35);
    // anna gets 400 and bert 500, so anna is second, which is the place that the letter must name.
    did(player, 'summoned', { count: 400 + 100 * i, of: 2 });
  }
  anna.leave();
  // he goes on, and so begins the next run
  game.clock.skip(7 * DAY);
  game.clock.skip(8 * DAY);
  const back = new BarePlayer(game);
  const letter = lettersOf(back).find(({ szTitle }) => szTitle === '召唤排行奖励')!;
  // The text is not read from the list; the letter has to be opened by its id first.
  back.ask(MailCmd.REQ_MAIL_INFO, { dwMailID: letter.dwMailID });
  expect(back.last(MailCmd.RET_MAIL_INFO)!.MailDetail!.szNotice).toContain('你排在第2名');
});

test('who has hurt the chieftain keeps his place, though the residents have grown by the time that he comes back', () => {
  const game = bareServer();
  const anna = new BarePlayer(game, VETERAN, 1);
  const { id, zone, now } = anna.player;
  // Goes to the last second of the contest, so that the fights still count and the ranking is as
  // good as final.
  game.clock.skip(windowOf(zone, FunID.CLAN_LEADER).end - 1 - now);
  for (let fight = 0; fight < 3; fight++) anna.ask(ClanLeaderCmd.REQ_OPERATE, { operate: Operate.FIGHT });
  // The place is taken down before he leaves, because the residents' strength changes with time.
  // An entry may have no person, hence the optional access.
  const place = rankingOf(zone, RankID.CLAN_LEADER_PLAYER).findIndex(({ person }) => person?.id === id) + 1;
  anna.leave();
  game.clock.skip(14 * DAY);
  const back = new BarePlayer(game, VETERAN, 1);
  const letter = lettersOf(back).find(({ szTitle }) => szTitle === '公会酋长个人排名奖励')!;
  back.ask(MailCmd.REQ_MAIL_INFO, { dwMailID: letter.dwMailID });
  expect(back.last(MailCmd.RET_MAIL_INFO)!.MailDetail!.szNotice).toContain(`排在第${place}名`);
});

test('minutes online count also for who never says goodbye', () => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  setLevel(anna.player, 10);
  deliverPaid(anna.player, activationTier());
  // He lingers through 65 single minutes and never leaves, so the next login has to find all 65
  // already counted.
  for (let minute = 0; minute < 65; minute++) {
    game.clock.skip(MINUTE);
    game.linger(anna.player);
  }
  expect(new BarePlayer(game).last(HundredCmd.EIGHTEEN_GOODMANNERS)!.olminute).toBe(65);
});

test('who loses a vassal is sent what that one still owed him', () => {
  const { game, anna } = lateOnSunday();
  const { player: bert } = new BarePlayer(game, 'bert', 1);
  const vassal = bert.zone.residents[130]!;
  // The bond is written straight into the state of the zone and dated five hours back, so that the
  // vassal already owes something when anna takes him.
  bert.zone.state('dilao', () => ({ bonds: [] as object[] })).bonds = [
    { vassal: vassal.id, lord: bert.id, since: bert.now - 5 * HOUR },
  ];
  anna.ask(DilaoCmd.REQ_OPER, { qType: DilaoQuery.EQ_FIGHT, parm1: vassal.id });
  const letters = lettersOf(new BarePlayer(game, 'bert', 1));
  expect(letters.map(({ szTitle }) => szTitle)).toContain('附庸留下的贡品');
});

test('what was bought and not used is there the next day, when as much can be bought again', () => {
  const { game, anna } = lateOnSunday();
  const triesLeft = () => {
    anna.ask(DilaoCmd.REQ_OPER, { qType: DilaoQuery.EQ_MAIN });
    const { myRes, myBuy } = anna.last(DilaoCmd.MSG_DATA)!;
    // What is left is bought minus used. After the purchase that is 1 - 0 = 1. The next day
    // nothing counts as bought, so the used count must stand at -1 to give 0 - (-1) = 1.
    return [myBuy - myRes, myBuy];
  };
  anna.ask(DilaoCmd.REQ_OPER, { qType: DilaoQuery.EQ_BUY });
  expect(triesLeft()).toEqual([1, 1]);
  // Three days in a row show that the unused try neither vanishes nor grows.
  for (let day = 0; day < 3; day++) {
    game.clock.skip(DAY);
    expect(triesLeft()).toEqual([1, 0]);
  }
});

// The columns are free, bought, used and the used count for the next day, where a negative number
// is a stock of paid tries. With 5 free, 1 bought and 5 used, one paid try is left, hence -1. Free
// tries that were not used leave nothing.
test.each([
  ['none bought', 5, 0, 3, 0],
  ['one bought, and all used', 5, 1, 6, 0],
  ['one bought when the free ones were used', 5, 1, 5, -1],
  ['one bought when there were free ones', 5, 1, 2, -1],
  ['two left from yesterday, and one used', 5, 0, -1, -1],
])('a day with %s leaves what was paid for', (_, free, bought, used, next) => {
  expect(usedAfter(free, bought, used)).toBe(next);
});

test('draws that were paid for and not made still pay when their event is over', () => {
  const { game, anna } = lateOnSunday();
  openEvent(anna.player.zone, FunID.TREASURE);
  // Paid again now that the event is open, so that this payment can count towards its draws.
  deliverPaid(anna.player, HAPPY_WEEK);
  game.clock.skip(7 * DAY);
  const letter = lettersOf(anna).find(({ szTitle }) => szTitle === '巨龙宝藏奖励补发')!;
  // The letter must hold exactly one kind of item, with both amounts added up to 96.
  expect(letter.stItems).toMatchObject([{ dwItemId: 701002, dwItemNum: 28 + 68 }]);
});
