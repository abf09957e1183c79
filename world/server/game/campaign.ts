import { AutoHuntingTpl } from '#features/campaign/AutoHuntingTpl';
import { AdventureOptType, AdventureCode as Code } from '#features/campaign/CampaignCmd';
import {
  HuntBonus,
  isCompleted,
  longestIdleSeconds,
  nextNoobPrize,
  noobPrizeWaits,
  QUICK_MINUTES,
  quickBattles,
  stepPrizes,
  yieldsOf,
} from '#features/campaign/campaignRules';
import { StageNoobRwdTpl } from '#features/campaign/StageNoobRwdTpl';
import { StageRwdTpl } from '#features/campaign/StageRwdTpl';
import { CombatCmd } from '#features/combat/CombatCmd';
import { AdvType } from '#features/Others/AdvCmd';
import { runningFor } from './activity/index.ts';
import { Mode, monsterSide, teamSide } from './combat/index.ts';
import { FmtType, teamOf } from './format/index.ts';
import {
  asItems,
  Coin,
  countOf,
  DAILY,
  did,
  FAILED,
  type Feature,
  FunID,
  facet,
  type Goods,
  give,
  HOUR,
  kept,
  lotsOf,
  MINUTE,
  need,
  needOpen,
  needRoom,
  type Player,
  parameter,
  pay,
  refuse,
  reward,
  table,
  times,
} from './kit/index.ts';
import { levelOf } from './role.ts';
import { privilegeOf, SPType, VipPrivilegeType, vipRowOf } from './vip/index.ts';

/** What the player is told that his heroes have found. Whoever lets them find more adds it. */
interface Hunted {
  shown?: Goods[];
}

declare module './kit/deeds.ts' {
  interface Deeds {
    clearedStage: { stage: number };
    /** He has seen what waits in it. */
    lookedIntoChest: Hunted;
    claimedIdleRewards: Hunted;
    foughtQuickly: Hunted;
  }
}

const stages = table(AutoHuntingTpl);
const steps = table(StageRwdTpl);
const noobPrizes = table(StageNoobRwdTpl);

/** `starttick` is since when the heroes hunt on their own. */
export const campaignOf = kept('campaign', () => ({
  curroundindex: 1,
  finishedroundindex: 0,
  starttick: 0,
  stepprize: [] as number[],
  newplayerprize: [] as number[],
}));
/** The minutes for which he has had things, since they last came out even. */
const chestPaidOf = kept('campaign.chest', () => ({ minutes: 0 }));
const todayOf = kept('campaign.today', () => ({ quickdaytimes: 0, quickdaytimesbuy: 0 }), DAILY);

/** The last stage that somebody has won. */
export const clearedOf = facet('campaign', {
  player: (player) => campaignOf(player).finishedroundindex,
  resident: ({ level }, chance) => Math.min(stages.all.length, Math.floor((level * chance.between(85, 125)) / 100)),
});

/** Where the player's heroes hunt. */
export const huntedStage = (player: Player) => stages.row(campaignOf(player).curroundindex);

const tell = (player: Player) => player.send(CombatCmd.UPDATE_HUNT_INFO, { ...campaignOf(player), ...todayOf(player) });

/** The player has won all stages up to this one. */
export function reach(player: Player, stage: number): void {
  need(stage === 0 || stages.get(stage));
  const curroundindex = stages.get(stage + 1) ? stage + 1 : stage;
  Object.assign(campaignOf(player), { curroundindex, finishedroundindex: stage });
  tell(player);
}

function succeed(player: Player, opttype: number, found: Goods = []): void {
  player.send(CombatCmd.RET_CHLG_OPER, { thecode: Code.EC_SUCC, opttype, items: asItems(found) });
  tell(player);
}

// ---- bosses ----

const bossFights = new Mode<{ stage: number }>('campaign', {
  busy: Code.EC_TIME,
  settle(player, { win, ticket: { stage } }) {
    if (!win) return;
    const prize = stages.row(stage).bossRwd;
    const addexp = lotsOf(prize).find(({ itemid }) => itemid === Coin.EXP)?.itemcount;
    const expdetail = { oldlevel: levelOf(player), oldexp: countOf(player, Coin.EXP), addexp };
    reach(player, stage);
    did(player, 'clearedStage', { stage });
    return { prize, expdetail };
  },
});

function fightBoss(player: Player): void {
  const { id: stage, insID, bossChlgLev } = huntedStage(player);
  need(!isCompleted(campaignOf(player)), Code.EC_PASSED);
  need(levelOf(player) >= bossChlgLev, Code.EC_LEVEL);
  const setups = insID.map((ins, team) => {
    const left = teamSide(teamOf(player, FmtType.HUNT_NORMAL[team]!));
    need(left.fighters.length, Code.EC_FORMATION);
    return { ins, left, right: monsterSide(ins) };
  });
  bossFights.needIdle(player);
  player.send(CombatCmd.RET_CHLG_OPER, { thecode: Code.EC_SUCC, opttype: AdventureOptType.AOT_ELITEFIGHT });
  if (setups.length > 1) bossFights.fightSeries(player, setups, 'all', { stage });
  else bossFights.fight(player, setups[0]!, { stage });
}

// ---- the idle hunt ----

/** For how long the chest takes things. */
export const chestSeconds = (player: Player): number => longestIdleSeconds(parameter, vipRowOf(player));

/** What a minute brings, with all that raises it. */
function yieldFor(player: Player) {
  const bonus = (kind: number): number =>
    player.game.features.having('huntBonus').reduce((sum, { huntBonus }) => sum + huntBonus(player, kind), 0);
  return yieldsOf(huntedStage(player), vipRowOf(player), {
    gold: bonus(HuntBonus.GOLD),
    heroExp: bonus(HuntBonus.HERO_EXP),
  });
}

/** The gold and the heroes' experience of so many minutes. */
export function idleEarnings(player: Player, minutes: number): Goods {
  const { gold, heroExp } = yieldFor(player);
  return times(
    [
      [Coin.GOLD, gold],
      [Coin.CARD_EXP, heroExp],
    ],
    minutes,
  );
}

const secondsInChest = (player: Player) =>
  Math.max(0, Math.min(player.now - campaignOf(player).starttick, chestSeconds(player)));

/** What lies in the chest: the stage's yield by whole minutes, and as many things as quick battles of that time would find. */
function chestOf(player: Player): Goods {
  const minutes = Math.floor(secondsInChest(player) / MINUTE);
  const paid = chestPaidOf(player).minutes;
  const { gold, heroExp, exp, energy } = yieldFor(player);
  const earned: Goods = [
    [Coin.GOLD, gold],
    [Coin.CARD_EXP, heroExp],
    [Coin.EXP, exp],
    [Coin.ENERGY, energy],
  ];
  const things = lotsOf(huntedStage(player).quickHuntRwd).filter(({ itemid }) => !Coin.isCoin(itemid));
  const foundBy = (count: number, until: number) => Math.floor((count * until) / QUICK_MINUTES);
  const found = things.map(({ itemid, itemcount }): Goods => {
    return [itemid, foundBy(itemcount, paid + minutes) - foundBy(itemcount, paid)];
  });
  return [times(earned, minutes), found];
}

/** Energy for bounty orders beyond what the VIP level holds is lost. */
function bringHome(player: Player, found: Goods): Goods[] {
  const room = Math.max(0, vipRowOf(player).maxEnergy - countOf(player, Coin.ENERGY));
  const fitting = lotsOf(found).map(
    ({ itemid, itemcount }): Goods => [itemid, itemid === Coin.ENERGY ? Math.min(room, itemcount) : itemcount],
  );
  give(player, fitting);
  return fitting;
}

function emptyChest(player: Player, found: Goods): void {
  const seconds = secondsInChest(player);
  const chest = chestPaidOf(player);
  chest.minutes = (chest.minutes + Math.floor(seconds / MINUTE)) % QUICK_MINUTES;
  // the minute that has begun isn't lost
  campaignOf(player).starttick = player.now - (seconds % MINUTE);
  const shown = bringHome(player, found);
  did(player, 'claimedIdleRewards', { shown });
  succeed(player, AdventureOptType.AOT_GETPRIZENOMAL, shown);
}

function claimChest(player: Player): void {
  const found = chestOf(player);
  need(lotsOf(found).length, Code.EC_NOPRIZE);
  needRoom(player, found, Code.EC_PACK);
  emptyChest(player, found);
}

/** The video has been watched and counted, so a full bag is no reason to refuse: what has no room comes by mail. */
function doubleChest(player: Player): void {
  const found = times(chestOf(player), 2);
  if (found.length) emptyChest(player, found);
  else player.send(CombatCmd.RET_CHLG_OPER, { thecode: Code.EC_NOPRIZE });
}

function fightQuickly(player: Player): void {
  needOpen(player, FunID.QUICKHUNT, Code.EC_ETC);
  const { quickHuntRwd, orderEff } = huntedStage(player);
  const today = todayOf(player);
  const { free, paid, price } = quickBattles(today, parameter, {
    free: privilegeOf(player, SPType.FREE_QUICK_HUNT),
    paid: privilegeOf(player, SPType.PAY_QUICK_HUNT) + privilegeOf(player, VipPrivilegeType.QUICKHUNT),
    event: runningFor(player, FunID.QUICKHUNT_ACT) !== undefined,
  });
  need(free || paid, Code.EC_NOTIMES);
  needRoom(player, quickHuntRwd, Code.EC_PACK);
  if (!free) pay(player, [Coin.YB, price], Code.EC_NOYB);
  today[free ? 'quickdaytimes' : 'quickdaytimesbuy']++;
  const shown = bringHome(player, [quickHuntRwd, [Coin.ENERGY, QUICK_MINUTES * orderEff]]);
  did(player, 'foughtQuickly', { shown });
  succeed(player, AdventureOptType.AOT_GETPRIZEQUICK, shown);
}

// ---- prizes ----

function claimStepPrize(player: Player, id: number): void {
  const { tpl, canGet, hasGet } = need(stepPrizes(campaignOf(player)).find((prize) => prize.tpl.id === id));
  need(!hasGet, Code.EC_GOT);
  need(canGet, Code.EC_VALUE);
  needRoom(player, tpl.rwdInfo, Code.EC_PACK);
  campaignOf(player).stepprize.push(id);
  reward(player, tpl.rwdInfo);
  succeed(player, AdventureOptType.AOT_STEPPRIZE);
}

function claimNoobPrize(player: Player, id: number): void {
  const record = campaignOf(player);
  const { rwd } = need(noobPrizes.get(id));
  need(!record.newplayerprize.includes(id), Code.EC_GOT);
  need(nextNoobPrize(record)?.id === id && noobPrizeWaits(record), Code.EC_VALUE);
  needRoom(player, rwd, Code.EC_PACK);
  record.newplayerprize.push(id);
  reward(player, rwd);
  succeed(player, AdventureOptType.AOT_NEWPLAYERPRIZE);
}

const OPERATIONS: Record<number, (player: Player, param: number) => void> = {
  [AdventureOptType.AOT_GETPRIZENOMAL]: claimChest,
  [AdventureOptType.AOT_GETPRIZEQUICK]: fightQuickly,
  [AdventureOptType.AOT_ELITEFIGHT]: fightBoss,
  // the heroes always hunt as far ahead as they can
  [AdventureOptType.AOT_ENTERROUND]: (player, stage) =>
    refuse(stage === huntedStage(player).id ? Code.EC_ALREADYIN : Code.EC_CANTIN),
  [AdventureOptType.AOT_STEPPRIZE]: claimStepPrize,
  [AdventureOptType.AOT_NEWPLAYERPRIZE]: claimNoobPrize,
};

/** The chain of stages, and what the heroes find there meanwhile. No function of the client opens before it knows of it. */
export const campaign: Feature = {
  begin(player) {
    campaignOf(player).starttick = player.now;
  },
  // whoever had won the last stage goes on if there are more by now
  enter: (player) => reach(player, clearedOf(player)),
  newDay: tell,
  requests: {
    [CombatCmd.REQ_CHLG_OPER]: (player, { opttype, param }) => need(OPERATIONS[opttype])(player, param),
    [CombatCmd.REQ_RWD_PREVIEW](player) {
      const shown = [chestOf(player)];
      did(player, 'lookedIntoChest', { shown });
      player.send(CombatCmd.RET_RWD_PREVIEW, { prizes: asItems(shown) });
    },
  },
  refused: (player, code) => player.send(CombatCmd.RET_CHLG_OPER, { thecode: code === FAILED ? Code.EC_ETC : code }),
  deeds: {
    watchedVideo(player, { of }) {
      if (of === AdvType.AFK_RWD) doubleChest(player);
    },
  },
  standing: { stage: clearedOf },
  veteran(player) {
    reach(player, 96);
    const record = campaignOf(player);
    record.starttick -= 7 * HOUR;
    record.stepprize = steps.all.filter(({ reqStage }) => reqStage <= 70).map(({ id }) => id);
    record.newplayerprize = noobPrizes.all.slice(0, -1).map(({ id }) => id);
  },
  wishes: { '角色/通关': { hint: '已通关的关卡序号', grant: (player, stage = 0) => reach(player, stage) } },
};
