import { expect, test } from 'vitest';
import { StageNoobRwdTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/campaign/StageNoobRwdTpl';
import { StageRwdTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/campaign/StageRwdTpl';
import { AutoHuntingTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/combat/AutoHuntingTpl';
import { SignTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/sign/SignTpl';
import { asItems, Coin, type Goods, items, table } from './kit/index.ts';

const stages = table('mydb_zhengzhan_tbl', AutoHuntingTpl).all;
const hunted: Goods = [stages.map(({ quickHuntRwd }) => quickHuntRwd), [Coin.ENERGY, 1]];
const won: Goods = [
  stages.map(({ bossRwd }) => bossRwd),
  table('mydb_zhengzhanjieduan_tbl', StageRwdTpl).all.map(({ rwdInfo }) => rwdInfo),
  table('mydb_zhengzhanxinshou_tbl', StageNoobRwdTpl).all.map(({ rwd }) => rwd),
];

/** A place, its number among the ways to get things, and all that it gives. */
const SOURCES: [string, number, Goods][] = [
  ['the campaign', 4, [hunted, won]],
  ['quick battles', 28, hunted],
  ['friends', 29, [Coin.SHIP_POINT, 1]],
  [
    'paying',
    31,
    [
      [Coin.COLOR_DIAMOND, 1],
      [Coin.YB, 1],
    ],
  ],
  ['the gold exchange', 45, [Coin.GOLD, 1]],
  ['signing in', 90, table('mydb_meiriqiandao_tbl', SignTpl).all.map(({ rwd }) => rwd)],
];

test.each(SOURCES)('the things that name %s as their source are those that are had there', (_, way, goods) => {
  const given = new Set(asItems(goods).map(({ itemid }) => items.row(itemid).name));
  const naming = items.all.filter(({ getWay }) => getWay.split('_').includes(String(way)));
  expect(new Set(naming.map(({ name }) => name))).toEqual(given);
});
