import { ActCode, ActOperate } from '#features/activity/activityRules';
import { NewSerBattleRwdTpl, NewSerBattleTpl } from '#features/activity/newSer/NewSerBattleTpl';
import { isWaiting, type Threshold, thresholdsOf } from '#features/activity/newSer/thresholds';
import { FmtType } from '#features/card/format/FmtType';
import { bitsOf, countedOf, type Run, runningFor } from './activity/index.ts';
import { claimThresholds } from './activity/thresholds.ts';
import { creatureFighter, Mode, pooled, teamSide, withPower } from './combat/index.ts';
import { wildSide } from './combat/sides.ts';
import { teamOf } from './format/teams.ts';
import { Coin, DAILY, did, type Feature, FunID, type Goods, kept, need, type Player, table } from './kit/index.ts';
import { vipOf } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** By so much more than before on that day. */
    hurtTrialBoss: Plain;
  }
}

const bosses = table(NewSerBattleTpl, { power: ['#战力|s', Number] });
const rewards = table(NewSerBattleRwdTpl);

const TRIAL = FunID.NEWSER_BATTLE;
const BATTLE = 2016;
const BOSS = { level: 60, star: 6, slot: 4, pool: 1e10 };
/** Each new best brings a coin for so much of the gain. */
const DAMAGE_A_COIN = 20;

/** His best damage, and the places of the rewards that he has claimed. */
const todayOf = kept('newSer.trial', () => ({ best: 0, claimed: [] as number[] }), DAILY);

/** What the best damage of the day brings. */
function rewardsToday(player: Player, run: Run): Threshold[] {
  const { best, claimed } = todayOf(player);
  const rows = rewards.rows(run.round).filter(({ day }) => day === run.nDay + 1);
  return thresholdsOf(rows, best, (place) => claimed.includes(place));
}

/** The next boss has rewards of its own. */
function leftToday(player: Player): Goods {
  const run = runningFor(player, TRIAL);
  const waiting = run ? rewardsToday(player, run).filter(isWaiting) : [];
  return waiting.map(({ tpl }) => tpl.rwd);
}

const trial = new Mode<null>('newSerBattle', {
  settle(player, { damage, gaveUp }) {
    const today = todayOf(player);
    const gain = gaveUp ? 0 : Math.max(0, damage - today.best);
    if (gain) {
      today.best = damage;
      did(player, 'hurtTrialBoss', { count: gain });
    }
    return { parm1: damage, prize: [Coin.GOLD, Math.floor(gain / DAMAGE_A_COIN)] };
  },
});

function challenge(player: Player, run: Run, day: number): void {
  need(runningFor(player, TRIAL) && day === run.nDay + 1, ActCode.NOT_OPEN);
  const { model, power } = need(
    bosses.rows(run.round).find((row) => row.day === day),
    ActCode.NOT_OPEN,
  );
  const left = teamSide(teamOf(player, FmtType.HUNT_ATK));
  need(left.fighters.length);
  trial.needIdle(player);
  const boss = { ...withPower(creatureFighter(model, BOSS.level, BOSS.star, BOSS.slot), power), boss: true };
  trial.fight(player, { ins: BATTLE, left, right: pooled(wildSide([boss]), BOSS.pool) }, null);
}

/** Gives the day's rewards up to a place. */
function claim(player: Player, run: Run, upTo: number): void {
  claimThresholds(player, rewardsToday(player, run), upTo, todayOf(player).claimed);
}

/** What the events of a zone's first days have beside their rows. */
export const newSer: Feature = {
  unclaimed: [{ name: '首领试炼', period: DAILY, goods: leftToday }],
  events: {
    [FunID.NEWSER_SELL]: { offers: (_, row, run) => run.rows[run.nDay] === row },
    [FunID.LIMIT_GIFT]: { offers: (player, { key1 }) => vipOf(player) >= key1 },
    [TRIAL]: {
      operate: (player, { operate, operateParm }, run) =>
        (operate === ActOperate.BATTLE ? challenge : claim)(player, run, operateParm),
      record(player, run) {
        const { best, claimed } = todayOf(player);
        return { value: best, value2: countedOf(player, run, run.rows[0]!), awardedBit: bitsOf(claimed) };
      },
    },
  },
};
