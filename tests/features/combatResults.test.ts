/*
 * Feeds hand-built battle reports to a game client and checks what follows a battle: the result
 * panels and their timing, the way back to the mode, sounds, statistics, log, status list and
 * automatic runs. Small builders nest into one another: hits go into skills, skills and statuses
 * into rounds, rounds into a report. A battle starts when the report is sent as INFO_COMBAT, and
 * its outcome arrives apart from it as INFO_CHLG_RET. The usual order is therefore begin,
 * checkFinishChlg, answer, and tests that leave it do so to catch a state in between. The client's
 * own request for the outcome is stubbed, so each test supplies the result itself.
 */
import { expect, test, vi } from 'vitest';
import type { Box } from '#engine';
import { CombatCmd } from '#features/combat/CombatCmd';
import { ActionType, BuffUpdateType, CombatCardType, ResolveEffType } from '#features/combat/CombatConst';
import { DmgType } from '#features/combat/DmgType';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import type { Partly, pbEffectDetail, pbFightResult, pbSingletarget } from '#game/kyr/netconnection/command';
import { setLevel } from '../../world/server/game/role.ts';
import { battlesOfEverything } from '../harness/battles.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** A battle of a type that no mode has taken. */
const TRANSPORT = { ins: 2028, type: 28 };
/**
 * The numbers carry the line-up, since unit derives side and place from them: above 10 is side 1,
 * and the last digit less one is the position. FOE, 11, thus stands on side 1 at position 0, and
 * OTHER_FOE, 12, beside it at 1.
 */
const [HERO, FRIEND, RELIC, FOE, OTHER_FOE] = [1, 2, 3, 11, 12];
const [ATTACK, EAGER, GOLD, POTION] = [210101, 3001, 701003, 330001];

/**
 * What is passed in more is spread last and so wins over the defaults, which is how a relic gets
 * its own card type and position.
 */
const unit = (tmpid: number, more = {}) => ({
  ...{ tmpid, side: Number(tmpid > 10), cardpos: (tmpid % 10) - 1, cardType: CombatCardType.HERO },
  ...{ cardid: 210105, belongtype: 2101, cardlev: 1, cardstar: 5, nowhp: 1000, maxhp: 1000 },
  feature: [{ itemid: 0, itemcount: 2101 }],
  ...more,
});
/**
 * A loss is a negative changehp. Nothing here computes finalhp or carries it on to the next hit,
 * so a test must keep the chain consistent by hand: 1000 with -300 gives 700, and the next blow
 * starts from there.
 */
const hit = (tmpid: number, changehp: number, finalhp: number, damagemask: number = DmgType.NORMAL, more = {}) => ({
  ...{ tmpid, changehp, finalhp, damagemask },
  ...more,
});
/**
 * Each skill has one info with one direct target. Whatever the blow sets off besides, such as
 * reflected or splashed damage, goes into triggerTargets.
 */
const skill = (tmpid: number, target: Partly<pbSingletarget>, ...triggerTargets: Partly<pbSingletarget>[]) => ({
  ...{ detailType: ActionType.SKILL, tmpid, id: ATTACK, lev: 1 },
  infos: [{ target, triggerTargets }],
});
/**
 * Statuses that are to stack on one unit share the id but need a detailonlyid of their own.
 */
const status = (tmpid: number, detailonlyid: number, cd: number) => ({
  ...{ detailType: ActionType.STATUS, changeType: BuffUpdateType.ADD, id: EAGER, lev: 1 },
  ...{ tmpid, detailonlyid, cd },
});
/**
 * Rounds are numbered from 1 in the order given. The units are built anew on each call, so a test
 * may push another into carobjs without touching other reports. It counts as won unless the caller
 * overrides win.
 */
const reportOf = (...rounds: { before?: Partly<pbEffectDetail>[]; infos: Partly<pbEffectDetail>[] }[]) => ({
  insid: TRANSPORT.ins,
  win: true,
  carobjs: [HERO, FRIEND, FOE, OTHER_FOE].map((id) => unit(id)),
  newrounds: { rounds: rounds.map((round, i) => ({ roundindex: i + 1, ...round })) },
});
/**
 * The foe is left with 700 of 1000, so nobody falls in this battle; the outcome rests on the
 * result that is sent after it.
 */
const duel = reportOf({ infos: [skill(HERO, hit(FOE, -300, 700))] });

/** A player with a mode whose way back is the mailbox, and whose results the test decides. */
async function withMode(enter = enterAsVeteran) {
  const game = await enter();
  const { CombatFieldBase } = await import('#features/combat/CombatFieldBase');
  class Field extends CombatFieldBase {
    override initManager() {
      // Registering the type ties battles of TRANSPORT to this field, and endOpenPanel is where
      // the player lands after the result. Hence the tests look at mailManager.isOpen to see
      // whether he was led back.
      this.register(TRANSPORT.type);
      this.endOpenPanel = game.managers.mailManager;
    }
  }
  const field = Field.getMe();
  // the world has fought none of these battles, and would refuse
  const asked = vi.spyOn(game.managers.combatChlgManager, 'reqChlgRet').mockReturnValue().mock.calls;
  const answer = async (result: object) => {
    game.player!.send(CombatCmd.INFO_CHLG_RET, { insid: TRANSPORT.ins, ...result });
    await game.settle();
  };
  // Waits until the battle has really begun, as checkFinishChlg and the driver need a battle to
  // work on.
  const begin = async (report: Partly<pbFightResult>) => {
    game.player!.send(CombatCmd.INFO_COMBAT, report);
    await game.until(() => field.battle?.begun, 'the battle');
  };
  // The win of the result is independent of the one in the report, so a test about defeat has to
  // pass it here.
  const fight = async (result: object, report: Partly<pbFightResult> = duel) => {
    await begin(report);
    field.checkFinishChlg();
    await answer(result);
  };
  return { game, field, asked, begin, answer, fight };
}

test('a victory shows its loot one by one, and leads back when its time is up', async () => {
  const { game, field, fight } = await withMode();
  await fight({ win: true, items: [GOLD, POTION].map((itemid) => ({ itemid, itemcount: 5 })) });
  await game.until(() => game.rows('listRwd').length === 1, 'the first item alone');
  await game.sees('秒后关闭');
  await game.pass(4000);
  // Both items are out by now. The leap of a whole minute must not use up the countdown: the panel
  // is still open after it, and closes within the next 1300 ms that pass normally.
  expect(game.rows('listRwd')).toHaveLength(2);
  // he looks at something else, and has seen no more of it by then
  game.engine.clock.advance(60_000);
  expect(field.isOpen).toBe(true);
  await game.pass(1300);
  expect([field.isOpen, game.managers.mailManager.isOpen]).toEqual([false, true]);
});

// The last column holds words by which the panel is recognised: 当前战斗： stands for the victory, 怎样变强
// for the defeat.
test.each([
  ['victory', { win: true }, '当前战斗：'],
  ['defeat', { win: false }, '怎样变强'],
])('a %s waits until the player is back, however long the line is lost', async (_, result, words) => {
  const { game, field, fight } = await withMode(() => enterGame({ level: 30 }));
  await fight(result);
  await game.sees(words);
  // Refusing the version request keeps the client from getting back by itself, so the outage lasts
  // the full 30 seconds. A result that went on counting down would be gone by then.
  game.world.faults.set('/api/getVer.php', 'refuse');
  game.world.game.cut();
  await game.pass(30_000);
  game.world.faults.clear();
  await game.tap('重 连');
  await game.sees(words);
  await game.tap('确 定');
  expect([field.isOpen, game.managers.mailManager.isOpen]).toEqual([false, true]);
});

test('a line that is lost while a result is being loaded, or over a battle, hides nothing of it', async () => {
  const { game, field, begin } = await withMode();
  await begin(duel);
  // Taken before the cut and compared after 8 seconds without a line: the battle must not have
  // moved on to another round meanwhile.
  const { round } = field.battle!.driver;
  game.world.faults.set('/api/getVer.php', 'refuse');
  game.world.game.cut();
  await game.pass(8000);
  expect(field.battle!.driver.round).toBe(round);
  game.world.faults.clear();
  await game.until(() => game.player?.entered, 'the way back');
  field.checkFinishChlg();
  // Sent directly because answer also waits for the game to settle, and the line has to be lost
  // while the panel is still on its way.
  game.player!.send(CombatCmd.INFO_CHLG_RET, { insid: TRANSPORT.ins, win: true });
  const { ChlgRwdPanel } = await import('#features/combat/ChlgRwdPanel');
  await game.until(() => ChlgRwdPanel.getMe().isComing, 'the result');
  await game.loseLine();
  await game.sees('当前战斗：');
});

test('who is told over a defeat that he plays elsewhere still reads it when he is back', async () => {
  const { game, field, fight } = await withMode(() => enterGame({ level: 30 }));
  await fight({ win: false });
  await game.sees('怎样变强');
  game.player!.line!.close(LoginCmd.INFO_LOGIN_ELSEWHERE);
  await game.sees('下线提醒');
  await game.pass(20_000);
  // This confirms the notice about the other login. The same words further down belong to the
  // defeat panel beneath it, which has outlasted the 20 seconds.
  await game.tap('确 定');
  await game.sees('怎样变强');
  await game.tap('确 定');
  expect(field.isOpen).toBe(false);
});

test('who goes back to the mode from one battle is left where he is after the next, which he has left to itself', async () => {
  const { game, field, fight, answer } = await withMode(() => enterGame({ level: 30 }));
  await fight({ win: false });
  await game.tap('btnBack2Sys');
  await game.press('Escape');
  // With finishAtStart set, the test neither waits for the battle to begin nor calls
  // checkFinishChlg; the answer alone brings up the defeat.
  field.finishAtStart = true;
  game.player!.send(CombatCmd.INFO_COMBAT, { ...duel, win: false });
  await answer({ win: false });
  await game.sees('怎样变强');
  await game.pass(11_000);
  // The panel has closed by itself after 11 seconds, yet the mailbox stays shut, unlike after the
  // battles above that were watched.
  expect([game.drawn.includes('怎样变强'), game.managers.mailManager.isOpen]).toEqual([false, false]);
});

test('whoever looks at what he has won is not called away from it', async () => {
  const { game, field, fight } = await withMode();
  await fight({ win: true, items: [{ itemid: POTION, itemcount: 5 }] });
  await game.until(() => game.rows('listRwd').length === 1, 'the item');
  await game.row('listRwd', 0).tap('boxIcon');
  // The open item view holds the countdown, so 15 seconds later the result is still there once
  // Escape has closed that view.
  await game.pass(15_000);
  expect(field.isOpen).toBe(true);
  await game.press('Escape');
  await game.sees('当前战斗：');
  await game.tap('btnDone');
  expect([field.isOpen, game.managers.mailManager.isOpen]).toEqual([false, true]);
});

test('a defeat offers four ways at most, of those that are open, and takes the place of a victory', async () => {
  const veteran = await withMode();
  await veteran.game.open(veteran.game.managers.mailManager);
  await veteran.fight({ win: true });
  await veteran.game.sees('当前战斗：');
  // A second answer without a new battle: the defeat must replace the victory panel instead of
  // lying over it.
  await veteran.answer({ win: false });
  await veteran.game.sees('怎样变强');
  expect(veteran.game.drawn.join()).not.toContain('当前战斗：');
  expect(veteran.game.rows('listStronger').flat()).toEqual(['提升英雄', '锻造装备', '召唤英雄', '强化神器']);

  // A second game at level 9. Two of the veteran's four ways are missing here, and others move up
  // so that the list is filled to four again.
  const { game, fight, field } = await withMode(() => enterGame({ level: 9 }));
  await fight({ win: false });
  await game.sees('怎样变强');
  await game.tap('btnStatistics');
  await game.pass(15_000);
  await game.press('Escape');
  expect(game.rows('listStronger').flat()).toEqual(['提升英雄', '召唤英雄', '快速作战', '逛逛商店']);
  await game.row('listStronger', 0).tap();
  await game.until(() => game.managers.cardBagManager.isOpen, 'the heroes');
  expect(game.drawn).not.toContain('怎样变强');
  expect(field.isOpen).toBe(false);
});

test('who has lost only because the rounds were over is told so', async () => {
  const { game, fight } = await withMode();
  // In all 15 rounds only HERO falls, so FRIEND is still standing at the end and the defeat is due
  // to the round limit.
  const rounds = Array.from({ length: 15 }, () => ({ infos: [skill(FOE, hit(HERO, -1000, 0))] }));
  await fight({ win: false }, { ...reportOf(...rounds), win: false });
  await game.sees('15回合打完仍未取胜');
  await game.press('Escape');

  // Replaces one of the 15 rounds, so the count stays 14 + 1 = 15, but now FRIEND falls as well.
  // Nobody is left, and the message about the rounds must not appear.
  const last = { infos: [skill(FOE, hit(FRIEND, -1000, 0))] };
  await fight({ win: false }, { ...reportOf(...rounds.slice(1), last), win: false });
  await game.sees('怎样变强');
  await game.seesNo('回合打完');
});

test('the clash that opens a battle and each fall are heard, and a level that it brings after its victory', async () => {
  const { game, field, answer, begin } = await withMode();
  const heard: string[] = [];
  const { sound } = game.engine;
  // Bound before the spy takes its place, so that the mock can still play the sound without
  // calling itself.
  const play = sound.play.bind(sound);
  vi.spyOn(sound, 'play').mockImplementation((url, options) => {
    // Cuts the path and everything from .mp3 on, which leaves the bare name, such as fight_fall.
    heard.push(url.replace(/.*\/|\.mp3.*/g, ''));
    return play(url, options);
  });
  const level = game.managers.levChange;
  // Brings the player to 69 first and clears away any level panel and its sounds, so that only the
  // step to 70 is counted below.
  setLevel(game.player!, 69);
  await game.pass(1000);
  if (level.isOpen) level.closeMe();
  heard.length = 0;
  await begin(reportOf({ infos: [skill(HERO, hit(FOE, -1000, 0))] }));
  // The level rises while the battle is still running; its panel and sound have to wait until the
  // victory is closed.
  setLevel(game.player!, 70);
  await game.until(() => !field.combating, 'the end');
  await answer({ win: true });
  await game.sees('当前战斗：');
  await game.tap('btnDone');
  await game.until(() => level.isOpen, 'the new level');
  await game.pass(1000);
  const wanted = ['fight_clash', 'fight_fall', 'ty_victory', 'ty_levelup'];
  // Other sounds are filtered out, but the order of those that remain is checked, with a single
  // fall for the single foe that dies.
  expect(heard.filter((name) => /clash|fall|victory|up$/.test(name))).toEqual(wanted);
});

test('the statistics credit each result to its cause, and the log tells the same battle in words', async () => {
  const { game, fight } = await withMode();
  // For reflected and splashed damage prottmpid names the one who caused it. For shared pain it
  // names the one who was spared, so those 40 count as damage by FOE, who struck.
  const reflected = hit(HERO, -50, 950, DmgType.REFLECT, { effecttype: ResolveEffType.REFLECT_DMG, prottmpid: FOE });
  const splash = hit(OTHER_FOE, -1000, 0, DmgType.NORMAL, { effecttype: ResolveEffType.SPLASH, prottmpid: HERO });
  const absorbed = hit(FOE, -100, 0, DmgType.SHIELD, { prottmpid: HERO });
  const guards = hit(FRIEND, -40, 960, DmgType.NORMAL, { effecttype: ResolveEffType.SHARE_PAIN, prottmpid: HERO });
  const report = reportOf(
    {
      infos: [
        skill(HERO, hit(FOE, -300, 700, DmgType.CRIT), reflected),
        skill(FRIEND, hit(HERO, 20, 970, DmgType.HEAL)),
      ],
    },
    {
      before: [skill(FRIEND, hit(HERO, 30, 1000, DmgType.HEAL))],
      infos: [
        skill(FOE, hit(RELIC, 0, 0, DmgType.DODGE)),
        skill(FOE, hit(HERO, 0, 1000), guards),
        skill(HERO, hit(FOE, -700, 0), absorbed, splash),
      ],
    },
  );
  report.carobjs.push(unit(RELIC, { cardType: CombatCardType.GODWEAPON, cardid: 1, cardstar: 0, cardpos: -1 }));
  await fight({ win: false }, report);
  await game.tap('btnStatistics');
  await game.sees('第2/');
  const figures = (list: string) => game.rows(list).map((texts) => texts.slice(-3).join(' '));
  // The figures are damage, healing and suffering. HERO did 300 + 700 + 100 on the shield + 1000
  // splash = 2100. The 30 healed before round two counts for HERO, who received it, which leaves
  // FRIEND 20. FOE did 50 reflected + 40 shared = 90 and suffered 300 + 700 + 100 = 1100. The
  // relic has no row.
  expect(figures('listSelf')).toEqual(['2100 30 50', '0 20 40']);
  expect(figures('listTarget')).toEqual(['90 0 1100', '0 0 1000']);
  expect(game.rows('listSelf').map((texts) => texts.includes('首功'))).toEqual([true, false]);

  await game.tap('btnReport');
  await game.sees('1/2');
  const log = game.rows('listReport').map((texts) => texts.join(' '));
  expect(log.filter((row) => row.includes('VS'))).toEqual(['回合 1/2 存活 2VS2', '回合 2/2 存活 2VS0']);
  // Only the first match of each row is taken, and rows without one drop out, so the dodge leaves
  // no entry. The value before the arrow comes from the result itself: 970 after a gain of 20
  // reads 950→970.
  expect(log.flatMap((row) => row.match(/\d+→\d+|阵亡/) ?? [])).toEqual([
    '1000→700',
    '950→970',
    '970→1000',
    '1000→1000', // a friend takes that blow
    '700→0',
    '0→0', // of the shield, before it tells the death, and only once
    '阵亡',
    '阵亡', // of the splash, which has no line
  ]);
});

test('whoever scrolls the log by hand turns on from the round that he reads', async () => {
  const { game, fight } = await withMode();
  const blows = { infos: Array.from({ length: 40 }, () => skill(HERO, hit(FOE, -1, 999))) };
  await fight({ win: true }, reportOf(blows, blows, blows, blows));
  await game.tap('btnStatistics');
  await game.tap('btnReport');
  await game.sees('1/4');
  const { CombatFieldReport } = await import('#features/FieldReport/CombatFieldReport');
  const { listReport } = CombatFieldReport.getMe().view;
  listReport.scrollTo(100);
  await game.tap('btnLast');
  await game.sees('1/4');
  listReport.scrollTo(100);
  await game.tap('btnNext');
  // Turning on from the round last shown, 1, would give 2. Reaching 3 proves that the scrolled
  // position, in round 2, is what counts.
  await game.sees('3/4');
});

test('in random battles with every skill and status the statistics add up, and the log has words for all', async () => {
  const { game, field, begin } = await withMode();
  const { logRows } = await import('#features/FieldReport/logRows');
  const { statisticsOf } = await import('#features/combat/statistics');
  const { cardOfUnit } = await import('#features/combat/cardOfUnit');
  const { detailsOf, resultsOf } = await import('#features/combat/report');
  // Adds absolute amounts, so losses and gains both count as positive.
  const sum = (amounts: unknown[]) => amounts.reduce((all: number, one) => all + Math.abs(Number(one)), 0);
  const battles = battlesOfEverything(TRANSPORT.ins).filter(({ isNew }) => isNew);
  for (const { seed, report: sent, hp } of battles) {
    await begin(sent);
    const report = field.lastChlgInfo!;
    field.checkFinishChlg();
    await game.settle();
    const details = detailsOf(report);
    const results = details.flatMap(resultsOf);
    const losses = results.filter(({ changehp }) => Number(changehp) < 0);

    const sides = statisticsOf(report);
    const listed = sides.flat();
    for (const { unit, suffer } of listed) {
      const lost = losses.filter(({ tmpid }) => tmpid === unit.tmpid);
      expect(suffer, `seed ${seed}`).toBe(sum(lost.map(({ changehp }) => changehp)));
      expect(cardOfUnit(unit).isKnown).toBe(true);
    }
    // relics and summoned ones have no row; given one, each point that anybody has lost or gained is somebody's doing
    const cast = [...report.carobjs, ...details.flatMap(({ objsChange }) => objsChange)];
    // Everyone who took part, including those who joined during the battle, is passed off as a
    // hero, because only then does each get a row and can the totals be complete.
    const all = statisticsOf({
      ...report,
      carobjs: cast.map((one) => ({ ...one, cardType: CombatCardType.HERO })),
    }).flat();
    const lost = sum(losses.map(({ changehp }) => changehp));
    // As sum ignores signs, the total holds both kinds: a loss of 300 and a gain of 20 make 320,
    // and taking off the 300 leaves 20.
    const gained = sum(results.map(({ changehp }) => changehp)) - lost;
    const totals = (['dmg', 'suffer', 'heal'] as const).map((kind) => sum(all.map((one) => one[kind])));
    expect(totals, `seed ${seed}`).toEqual([lost, lost, gained]);

    const rows = logRows(report);
    const lines = rows.flatMap((row) => (row.isRound ? [] : row.info.str));
    // hp holds what each unit has left at the end, so a missing or zero entry means fallen. The
    // last round row of the log has to show the same survivors.
    const left = sides.map((side) => side.filter(({ unit }) => hp[unit.tmpid]).length).join('VS');
    expect(rows.findLast((row) => row.isRound)?.info, `seed ${seed}`).toMatchObject({ liveNum: left });
    // Catches texts with gaps: a missing value, an empty name in brackets, or a bracketed digit
    // left standing.
    expect(lines.filter((line) => /undefined|【】|\[\d\]/.test(line))).toEqual([]);
    const told = lines.join();
    // Only direct targets are checked, since results that a blow sets off may have no line of
    // their own.
    const wounds = details.flatMap(({ infos }) => infos).filter(({ target }) => Number(target!.changehp) < 0);
    const untold = wounds.filter(({ target }) => !told.includes(`→${target!.finalhp}`));
    expect(untold, `seed ${seed}`).toEqual([]);
    const fallen = listed.filter(({ unit }) => !hp[unit.tmpid]).map(({ unit }) => cardOfUnit(unit).Name);
    expect(
      fallen.filter((name) => !told.includes(`${name}}阵亡`)),
      `seed ${seed}`,
    ).toEqual([]);
    const revivals = results.filter(({ effecttype }) => effecttype === ResolveEffType.REVIVE);
    expect(
      lines.filter((line) => line.includes('复活，')),
      `seed ${seed}`,
    ).toHaveLength(revivals.length);
  }
}, 120_000);

test('during a battle that may not be left, the statuses of all can be read, and not after it', async () => {
  const { game, field, begin, answer } = await withMode();
  const stacked = [status(HERO, 1, 5), status(HERO, 2, 5), status(HERO, 3, -1), status(FOE, 4, 5)];
  // These blows go to OTHER_FOE because FOE falls in the first round; they keep the battle going
  // long enough to open the list.
  const blows = { infos: [skill(HERO, hit(OTHER_FOE, -1, 999))] };
  await begin(reportOf({ infos: [...stacked, skill(HERO, hit(FOE, -1000, 0))] }, blows, blows));
  await game.until(() => field.curRound === 2, 'the second round');
  // Stops the battle clock, so that the round cannot change while the panels are read.
  game.engine.battleClock.scale = 0;
  await game.tap('btnAllBuff');
  await game.sees('战斗状态');
  // HERO's three statuses of the same id are shown as one with the count 3, while FRIEND has none.
  // FOE has lost its status by falling, and its card is gray.
  expect(game.rows('listSelf').map((texts) => texts.includes('3'))).toEqual([true, false]);
  expect(game.row('listFoe', 0).rows('listBuffs')).toEqual([]);
  expect(game.row('listFoe', 0).find<Box>('boxCard').gray).toBe(true);
  await game.row('listSelf', 0).tap();
  await game.sees('【鼓劲】×3');
  expect(game.texts).toEqual(expect.arrayContaining(['永久', '攻击提升20%']));
  await game.press('Escape');
  await game.press('Escape');

  // also while he waits to hear how it went
  field.checkFinishChlg();
  await game.tap('btnAllBuff');
  expect(game.rows('listSelf')).toHaveLength(2);
  await answer({ win: true });
  await game.tap('确 定');
  await game.sees('一键领取');
  await game.press('Escape');
  await game.seesNo('战斗状态');
});

test.each([
  ['a defeat', { win: false }, 3],
  ['a refusal that it does not know', { thecode: 10 }, 2],
])('an automatic run fights unseen until %s, pays at its end, and only once a day', async (_, end, rows) => {
  const { game, field, asked, answer } = await withMode();
  const { AutomaticCombatManager } = await import('#features/AutomaticCombat/AutomaticCombatManager');
  const start = () =>
    AutomaticCombatManager.getMe().open(TRANSPORT.type, () => game.player!.send(CombatCmd.INFO_COMBAT, duel));
  const won = { win: true, items: [{ itemid: GOLD, itemcount: 5 }] };
  start();
  for (const [i, result] of [won, won, end].entries()) {
    // Each answer waits for a request of its own: the first for one call, the third for three.
    // Answering earlier would reach the run before it has asked.
    await game.until(() => asked.length > i, 'the next battle');
    await answer(result);
  }
  // Leaves time for a fourth battle, which must not come. The defeat is listed as a third record,
  // the refusal is not.
  await game.pass(3000);
  expect([asked.length, game.rows('listRecord').length, field.isOpen]).toEqual([3, rows, false]);
  await game.tap('btnSure');
  // The loot of both victories is paid as one sum, 5 + 5 = 10.
  expect(await game.obtained()).toEqual(['金币×10']);
  expect([field.finishAtStart, field.inAutoSkipBattle]).toEqual([false, false]);

  // The daily limit has to hold after a reconnection too, and is lifted only by the next day.
  await game.loseLine();
  start();
  await game.floats('每天仅能使用一次，请明日再试');
  await game.nextDay();
  expect(AutomaticCombatManager.getMe().getCanOpen(TRANSPORT.type)).toBe(true);
});
