import type { Id } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
import { numberOf } from '../tables.ts';
import type { Feature } from './Feature.ts';
import type { Player } from './Player.ts';

interface Growth {
  level: number;
  vip: number;
  /** How much there is of each currency, by its type. */
  wealth: Record<number, number>;
}

const EXP = 3;
const LEVEL = 20;
/** Gold, diamonds and points of friendship. */
const START = { 1: 20_000, 2: 300, 4: 20 };

/** Also for a role that isn't here, as the list of an account's roles needs it. */
export const growthOf = (store: Store, id: Id): Growth =>
  store.get(`role.${id}`, () => ({ level: 1, vip: 0, wealth: { ...START } }));

const growthOfPlayer = ({ game, role }: Player) => growthOf(game.world.store, role.id);

/** What it takes to leave a level. */
const expFor = (level: number) => numberOf('mydb_exp_tbl', level, '升级所需经验');

export const amountOf = (player: Player, type: number) => growthOfPlayer(player).wealth[type] ?? 0;

/** Gives some of a currency. With a number below 0 it is the price of something: `false` when there is too little. */
export function earn(player: Player, type: number, change: number): boolean {
  const growth = growthOfPlayer(player);
  const amount = amountOf(player, type) + change;
  if (amount < 0) return false;
  growth.wealth[type] = amount;
  if (type === EXP) grow(player, growth);
  player.send('2.2', { type, finalValue: growth.wealth[type], changed: change });
  return true;
}

/** Turns experience into levels. */
function grow(player: Player, { level, wealth }: Growth): void {
  let next = level;
  for (let need = expFor(next); wealth[EXP]! >= need && expFor(next + 1); need = expFor(next)) {
    wealth[EXP]! -= need;
    next++;
  }
  if (next > level) setLevel(player, next);
}

export function setLevel(player: Player, level: number): void {
  const growth = growthOfPlayer(player);
  const changed = level - growth.level;
  growth.level = level;
  player.send('2.2', { type: LEVEL, finalValue: level, changed });
}

export function setVip(player: Player, level: number): void {
  growthOfPlayer(player).vip = level;
  player.send('2.22', { viplevel: level });
}

/** Who one is, what one has, and what time it is. */
function sendBase(player: Player): void {
  const { role, game } = player;
  const { clock } = game;
  const { level, wealth } = growthOfPlayer(player);
  player.send('2.12', {
    dwLevel: level,
    i64MaxExp: expFor(level),
    rolecreatetime: clock.today - clock.dayOf(role.created),
    rolecreatets: role.created,
    dwSvrTime: clock.seconds,
    platform: String(game.platform),
    zoneid: role.zone,
    nsex: role.sex,
    resinfos: Object.entries(wealth).map(([type, resvalue]) => ({ restype: Number(type), resvalue })),
  });
}

export const role: Feature = {
  enter(player) {
    player.send('2.13', { svropendate: player.game.clock.opened, platid: player.game.platform });
    sendBase(player);
    player.send('2.22', { viplevel: growthOfPlayer(player).vip });
  },
  newDay: sendBase,
};
