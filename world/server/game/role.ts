import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { clocksBetween } from '#game/kyr/render/sysTools/calendar';
import { ExpTpl } from '#game/resource/pattern/ExpTpl';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';
import type { Store } from '../Store.ts';
import { topPowerOf } from './format/topPower.ts';
import { Coin, DAY, did, type Feature, facet, give, need, type Player, pay, standingOf, table } from './kit/index.ts';
import { VETERAN_LEVEL } from './veteran.ts';
import { tellVip } from './vip/record.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    reachedLevel: { level: number };
    reachedVip: { level: number };
  }
}

interface Growth {
  level: number;
  vip: number;
  /** How much there is of each currency, by its number. */
  wealth: Record<number, number>;
}

/** Also what a new player has won in the runner, should he have played it: its levels add up to the gold and the diamonds. */
const START = { [Coin.GOLD]: 20_000, [Coin.YB]: 300, [Coin.SHIP_POINT]: 20 };

/** So far ahead screens name days and hours. */
const FORESEEN = 60 * DAY;

const levels = table(ExpTpl);
const vips = table(VIPTpl);

/** Also before the login, as the list of an account's roles needs it. */
export const growthOf = (store: Store, id: Id): Growth =>
  store.get(`role.${id}`, () => ({ level: 1, vip: 0, wealth: { ...START } }));

const roleOf = ({ game, id }: Player) => growthOf(game.world.store, id);

export const levelOf = facet('level', { player: (player) => roleOf(player).level, resident: ({ level }) => level });

export const vipOf = facet('vip', {
  player: (player) => roleOf(player).vip,
  resident: ({ level }, chance) => Math.floor((chance.next() ** 2 * level) / 14),
});

export function setLevel(player: Player, level: number): void {
  const changed = level - levelOf(player);
  roleOf(player).level = level;
  player.send(LogicCmd.UPDATE_WEALTH, { type: Coin.LEVEL, finalValue: level, changed });
  if (changed > 0) did(player, 'reachedLevel', { level, count: changed });
  else if (changed) did(player, 'strengthChanged');
}

export function setVip(player: Player, level: number): void {
  const changed = level - vipOf(player);
  roleOf(player).vip = level;
  tellVip(player, level);
  if (changed > 0) did(player, 'reachedVip', { level, count: changed });
  // only a developer takes a level back, and with it the heads that it had unlocked
  else if (changed) did(player, 'strengthChanged');
}

function change(player: Player, type: number, changed: number): void {
  const { wealth } = roleOf(player);
  wealth[type] = (wealth[type] ?? 0) + changed;
  if (type === Coin.EXP) grow(player);
  player.send(LogicCmd.UPDATE_WEALTH, { type, finalValue: wealth[type], changed });
}

/** Turns experience into levels. */
function grow(player: Player): void {
  const { level, wealth } = roleOf(player);
  let next = level;
  while (levels.get(next + 1) && wealth[Coin.EXP]! >= levels.row(next).lvlUpExp) {
    wealth[Coin.EXP]! -= levels.row(next++).lvlUpExp;
  }
  if (next > level) rise(player, next);
}

/** Each level on the way gives its reward. The client shows them by itself. */
function rise(player: Player, level: number): void {
  const rewards = levels.all.filter((row) => row.level > levelOf(player) && row.level <= level);
  setLevel(player, level);
  for (const { upLevRwd } of rewards) give(player, upLevRwd);
}

/** Who one is, what one has, and what time it is. */
export function tellBase(player: Player): void {
  const { role, game, zone } = player;
  const { level, wealth } = roleOf(player);
  player.send(LogicCmd.UPDATE_ATTR, {
    dwLevel: level,
    i64MaxExp: levels.row(level).lvlUpExp,
    rolecreatetime: zone.day - zone.dayOf(role.created),
    rolecreatets: role.created,
    dwSvrTime: player.now,
    platform: String(game.platform),
    zoneid: zone.id,
    nsex: role.sex,
    changenametime: role.renamed,
    worldlev: zone.worldLevel,
    histopstar: standingOf(player, 'maxStar'),
    normalformationscore: topPowerOf(player),
    resinfos: Object.entries(wealth).map(([type, resvalue]) => ({ restype: Number(type), resvalue })),
  });
}

/** A player's level, VIP level and currencies. */
export const role: Feature = {
  enter(player) {
    const { zone, game } = player;
    const group = zone.neighbourhood;
    const crossgroupinfo = { groupid: group[0]!.id, zoneName: group.map(({ name }) => name) };
    player.send(LogicCmd.MSG_SRV_DATA, {
      svropendate: zone.opened,
      platid: game.platform,
      crossgroupinfo,
      clocks: clocksBetween(zone.opened, player.now + FORESEEN),
    });
    tellBase(player);
    tellVip(player, vipOf(player));
  },
  newDay: tellBase,

  keeper: {
    keeps: Coin.isCoin,
    count: (player, type) => roleOf(player).wealth[type] ?? 0,
    add: change,
    remove: (player, type, count) => change(player, type, -count),
  },
  standing: { level: levelOf, vip: vipOf, day: ({ zone }) => zone.day, worldLev: ({ zone }) => zone.worldLevel },
  look: (person) => ({ lev: levelOf(person), viplev: vipOf(person) }),
  display: (person) => ({ playerlv: levelOf(person) }),

  veteran(player) {
    setLevel(player, VETERAN_LEVEL);
    setVip(player, 10);
    give(player, [
      [Coin.GOLD, 80_000_000],
      [Coin.YB, 60_000],
      [Coin.SHIP_POINT, 500],
      [Coin.EXP, Math.floor(levels.row(VETERAN_LEVEL).lvlUpExp * 0.6)],
    ]);
  },
  wishes: {
    '角色/等级': { hint: '新的等级', grant: (player, level = 0) => rise(player, need(levels.get(level)).level) },
    '角色/VIP': { hint: '新的VIP等级', grant: (player, level = 0) => setVip(player, need(vips.get(level)).level) },
    '道具/货币': {
      hint: '货币编号 增减，例如 1 50000',
      grant(player, type = Coin.GOLD, count = 0) {
        need(type > 0 && Coin.isCoin(type) && type !== Coin.LEVEL);
        (count < 0 ? pay : give)(player, [type, Math.abs(count)]);
      },
    },
  },
};
