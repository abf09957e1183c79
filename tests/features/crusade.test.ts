/*
 * Checks the crusade events 336 and 357, which share their code but must keep their costs,
 * counters and bosses apart. The first tests play through the client, from the event's window to
 * the battle and its rewards. The later ones use a bare server, where `BarePlayer` sends a request
 * with `ask` and reads the latest answer of a kind with `last`. There the subject is what zones
 * share and how much the residents achieve on their own.
 */
import { expect, test } from 'vitest';
import { CrusadeCmd } from '#features/activity/crusade/CrusadeCmd';
import { CrusadeTpl } from '#features/activity/crusade/CrusadeTpl';
import { CombatCmd } from '#features/combat/CombatCmd';
import { MailCmd } from '#features/mail/MailCmd';
import { RankID } from '#features/rank/RankID';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { compose, monsterSide, pooled, teamSide } from '../../world/server/game/combat/index.ts';
import { crusade } from '../../world/server/game/crusade.ts';
import { teamOf } from '../../world/server/game/format/index.ts';
import { DAY, did, give, table } from '../../world/server/game/kit/index.ts';
import { scoreOf } from '../../world/server/game/rank/rankings.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { fight, veteranDuring } from './events.ts';

const Coin = { WRIT: 59, FESTIVAL_WRIT: 60 };

test('with both crusades open, a battle costs, counts and ends in the one that it was fought in', async () => {
  const game = await veteranDuring(336, 357);
  // Event 336 stays untouched throughout, as the control: whatever the battle in 357 changes must
  // not show up here.
  const [other] = game.managers.activityManager.modulesOf(336);
  const [crusade] = game.managers.activityManager.modulesOf(357);
  const before = [game.wealth(Coin.WRIT), game.wealth(Coin.FESTIVAL_WRIT)] as const;
  await game.skip(14 * 3_600_000 - 60_000);
  await game.open(crusade!);
  await game.tap('结伙首领');
  await game.tap('checkCrazy');
  await game.tap('btnBattle');
  await fight(game, game.managers.crusadeField);
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toEqual([]);
  // Only the festival writs go down, by 10; the writs of the other crusade stay as they were.
  expect([game.wealth(Coin.WRIT), game.wealth(Coin.FESTIVAL_WRIT)]).toEqual([before[0], before[1] - 10]);
  expect([crusade!.isOpen, other!.isOpen, other!.info.value2]).toEqual([true, false, 0]);

  await game.tap('btnTask');
  // The single battle above, fought with `checkCrazy` tapped, is enough for a task that asks for
  // three.
  await game.row('listTask', '今日讨伐3次').tap('btnGet');
  expect(await game.obtained()).toContain('钻石×30');
  await game.press('Escape');
  await game.tap('boxRwd');
  await game.tap('btnDropAll');
  await game.obtained();
  expect([crusade!.info.oneVal[0], other!.info.oneVal[0]]).toEqual([1, 0]);
  await game.press('Escape');
  await game.tap('btnReport');
  await game.sees('终结1级夜羽之母');
});

test('who finds that the boss has fallen while he chose his heroes fights the one after it', async () => {
  const game = await veteranDuring(336);
  await game.open(game.managers.activityManager.modulesOf(336)[0]!);
  await game.tap('btnBattle');
  // the window beneath would hear of it in ten minutes
  const { faults } = game.world.game;
  // With pushes silenced for four hours the client keeps the boss that it saw last. Saving the
  // team then brings the news that it has fallen, and the battle still begins without another tap.
  faults.silent = true;
  await game.skip(4 * 3_600_000);
  faults.silent = false;
  await game.tap('btnSave');
  await game.floats('首领已被击败');
  await fight(game, game.managers.crusadeField);
  expect(game.managers.activityManager.modulesOf(336)[0]!.info.value2).toBeGreaterThan(0);
});

test('neighbouring zones wear the same bosses down, and are ranked and paid together', () => {
  const game = bareServer();
  const [anna, bert, carl] = [24, 22, 21].map((zone) => new BarePlayer(game, `of ${zone}`, zone)) as [
    BarePlayer,
    BarePlayer,
    BarePlayer,
  ];
  // Opened through zone 24 alone. Zone 22 takes part all the same, while Carl in zone 21 is
  // answered with a refusal code.
  openEvent(anna.player.zone, 357);
  for (const { player } of [anna, bert]) {
    setLevel(player, 60);
    give(player, [Coin.FESTIVAL_WRIT, 10]);
  }
  const look = (player: BarePlayer) => {
    player.ask(CrusadeCmd.REQ_CRUSADE_1, { etVal: 1 });
    return player.last(CrusadeCmd.RET_CRUSADE_MAIN_UI_1)!;
  };
  look(bert); // so that the residents have fought until now
  // Granted through Bert in zone 22, yet the boss that Anna hits from zone 24 is the one with
  // `val1` 3, so both zones have the same one.
  crusade.wishes!['活动/讨伐首领等级']!.grant(bert.player, 357, 3);
  anna.ask(CrusadeCmd.REQ_CRUSADE_1, { etVal: 4, parm1: 1, parm2: 3, parm3: 10 });
  const { damageVal } = anna.last(CrusadeCmd.RET_CRUSADE_FIGHT_1)!;
  expect(Number(damageVal)).toBeGreaterThan(0);
  const hurt = { val1: 3, val2: damageVal, val3: 1 };
  // The order matters: `last` first reads what Anna's battle pushed to Bert without his asking,
  // and only then does `look` request the state anew. Both must show the same damage.
  expect([bert.last(CrusadeCmd.RET_CRUSADE_BOSS_1)!, look(bert).bossinfo!].map(({ infos }) => infos[0])).toEqual([
    hurt,
    hurt,
  ]);
  expect(carl.ask(CrusadeCmd.REQ_CRUSADE_1, { etVal: 1 })).toEqual(['31.169:5']);

  // Amounts meant to outdo the residents, so that the first two places are known: 9e9 before 8e9,
  // though the two players come from different zones.
  did(anna.player, 'hurtCrusadeBoss', { of: 357, count: 9e9 });
  did(bert.player, 'hurtCrusadeBoss', { of: 357, count: 8e9 });
  expect(
    look(bert)
      .tops.slice(0, 2)
      .map(({ szName }) => szName),
  ).toEqual(['of 24', 'of 22']);
  // Eight days take the clock past the end of the event, when the rewards are mailed. If each zone
  // were ranked for itself, Bert would not be second.
  game.clock.skip(8 * DAY);
  for (const [player, place] of [
    [anna, 1],
    [bert, 2],
  ] as const) {
    player.ask(MailCmd.REQ_MAIL_LIST);
    // The place stands in the letter's body, which has to be requested by its id; the list serves
    // to find that id by title.
    const mail = player.last(MailCmd.RET_MAIL_LIST)!.mails.find(({ szTitle }) => szTitle === '节日讨伐奖励')!;
    player.ask(MailCmd.REQ_MAIL_INFO, { dwMailID: mail.dwMailID });
    expect(JSON.stringify(player.last(MailCmd.RET_MAIL_INFO))).toContain(`你排在第${place}名`);
  }
});

test('in a young zone and in an old one residents do to a boss what their teams can, in some dozens of fights', () => {
  const game = bareServer();
  const zones = [game.zone(22), game.zone(1)];
  for (const zone of zones) openEvent(zone, 336);
  game.clock.skip(6.5 * DAY);
  const early = table(CrusadeTpl)
    .rows(336)
    .filter(({ type, lev }) => type === 2 && lev <= 5);
  for (const zone of zones) {
    // The first resident stands for the zone: his own team is set against the early bosses, and
    // his own score is measured by the result.
    const keenest = zone.residents[0]!;
    const damages = early.map(({ insId, maxHp }) => {
      // One computed battle against each early boss, on a pool of its full `maxHp`, gives the
      // damage that this team can do at a time.
      const setup = { ins: insId, left: teamSide(teamOf(keenest)), right: pooled(monsterSide(insId), maxHp) };
      return compose(setup, zone.chance('crusade', maxHp), 0).outcome.damage;
    });
    const usual = damages.reduce((sum, damage) => sum + damage, 0) / damages.length;
    // The score divided by the average damage gives the number of battles it would have taken. A
    // score of 3,000,000 at 100,000 a battle makes 30, which lies between the bounds of 8 and 150.
    const fights = scoreOf(keenest, RankID.CRUSADE).dwValue / usual;
    expect(fights).toBeGreaterThan(8);
    expect(fights).toBeLessThan(150);
  }
});
