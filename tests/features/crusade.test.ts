import { expect, test } from 'vitest';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { crusade } from '../../world/server/game/crusade.ts';
import { DAY, did, give } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { fight, veteranDuring } from './events.ts';

const Coin = { WRIT: 59, FESTIVAL_WRIT: 60 };

test('with both crusades open, a battle costs, counts and ends in the one that it was fought in', async () => {
  const game = await veteranDuring(336, 357);
  const [other] = game.managers.activityManager!.modulesOf(336);
  const [crusade] = game.managers.activityManager!.modulesOf(357);
  const before = [game.wealth(Coin.WRIT), game.wealth(Coin.FESTIVAL_WRIT)] as const;
  await game.skip(14 * 3_600_000 - 60_000);
  await game.open(crusade!);
  await game.tap('结伙首领');
  await game.tap('checkCrazy');
  await game.tap('btnBattle');
  await fight(game, game.managers.crusadeField!);
  expect(game.sentOf('7.12')).toEqual([]);
  expect([game.wealth(Coin.WRIT), game.wealth(Coin.FESTIVAL_WRIT)]).toEqual([before[0], before[1] - 10]);
  expect([crusade!.isOpen, other!.isOpen, other!.info.value2]).toEqual([true, false, 0]);

  await game.tap('btnTask');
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

test('neighbouring zones wear the same bosses down, and are ranked and paid together', () => {
  const game = bareServer();
  const [anna, bert, carl] = [24, 22, 21].map((zone) => new BarePlayer(game, `of ${zone}`, zone)) as [
    BarePlayer,
    BarePlayer,
    BarePlayer,
  ];
  openEvent(anna.player.zone, 357);
  for (const { player } of [anna, bert]) {
    setLevel(player, 60);
    give(player, [Coin.FESTIVAL_WRIT, 10]);
  }
  const look = (player: BarePlayer) => {
    player.ask('31.169', { etVal: 1 });
    return player.last('31.171')!;
  };
  look(bert); // so that the residents have fought until now
  crusade.wishes!['活动/讨伐首领等级']!.grant(bert.player, 357, 3);
  anna.ask('31.169', { etVal: 4, parm1: 1, parm2: 3, parm3: 10 });
  const { damageVal } = anna.last('31.172')!;
  expect(Number(damageVal)).toBeGreaterThan(0);
  expect(look(bert).bossinfo!.infos[0]).toEqual({ val1: 3, val2: damageVal, val3: 1 });
  expect(carl.ask('31.169', { etVal: 1 })).toEqual(['31.169:5']);

  did(anna.player, 'hurtCrusadeBoss', { of: 357, count: 9e9 });
  did(bert.player, 'hurtCrusadeBoss', { of: 357, count: 8e9 });
  expect(
    look(bert)
      .tops.slice(0, 2)
      .map(({ szName }) => szName),
  ).toEqual(['of 24', 'of 22']);
  game.clock.skip(8 * DAY);
  for (const [player, place] of [
    [anna, 1],
    [bert, 2],
  ] as const) {
    player.ask('8.1');
    const mail = player.last('8.2')!.mails.find(({ szTitle }) => szTitle === '节日讨伐奖励')!;
    player.ask('8.3', { dwMailID: mail.dwMailID });
    expect(JSON.stringify(player.last('8.7'))).toContain(`你排在第${place}名`);
  }
});
