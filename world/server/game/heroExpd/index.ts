/*
 * Handles a player's way through an expedition: choosing a difficulty, moving from level to level,
 * fighting, resting, shopping, sweeping and starting over. The state is the run and the history
 * from run.ts, and most requests check it, change it and then send it. A stage is either finished
 * on arrival or stays begun, as a shop does until it is left and a won fight until a buff is
 * picked. While one is begun, needFreeHands blocks moving, sweeping and the next floor. Finishing
 * a stage is what raises the level.
 */
import type { Spot } from '#features/heroExpd/expdRules';
import { isDifficultyOpen, mayMove, spoilsOf } from '#features/heroExpd/expdRules';
import { HExpdStageType, isFoe } from '#features/heroExpd/HExpdStageType';
import { ExpdCode, ExpdParam, ExpdResetCode, HeroExpdCmd, SWEEP_ITEM } from '#features/heroExpd/HeroExpdCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { runningFor } from '../activity/index.ts';
import { carried, Mode, teamSide } from '../combat/index.ts';
import { FmtType, powerOf, teamOf } from '../format/index.ts';
import {
  DAILY,
  did,
  type Feature,
  FunID,
  type Goods,
  give,
  need,
  type Player,
  parameter,
  pay,
  reward,
} from '../kit/index.ts';
import { vipOf } from '../role.ts';
import { waresOf } from '../shop/shelves.ts';
import {
  beginStage,
  begunStage,
  buffs,
  finishStage,
  forgetRun,
  historyOf,
  isOver,
  layFloor,
  levels,
  needStage,
  residentOf,
  rowAt,
  rowsOf,
  runOf,
  type Stage,
  statusesFor,
  WAYSIDE_SHOP,
} from './run.ts';
import {
  hitPoints,
  resets,
  resetsLeft,
  tavernHeroes,
  tellBuffs,
  tellFoe,
  tellHeroes,
  tellRun,
  tellShop,
  tellTavern,
} from './tell.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    wonInExpedition: Plain;
    /** By the difficulty `of`. */
    finishedExpedition: Plain;
  }
}

const { SHOP, FUNTAIN, REVIVE, TAVERN, TREASURE, PORTAL } = HExpdStageType;
const OFFERED = 3;

/** All that an expedition may bring. */
export const expeditionYield = () => [
  levels.all.map(({ mobRwd, eliteRwd }) => [mobRwd, eliteRwd]),
  waresOf(WAYSIDE_SHOP).map(({ itemID }) => [itemID, 1] as const),
];

/** During the contest of expeditions foes pay more tokens. */
const bonusOf = (player: Player) => (runningFor(player, FunID.EXPED_RANK) ? parameter(ExpdParam.CONTEST_BONUS) : 0);

/**
 * The ticket carries the table row and the kind of stage from the start of the fight to its
 * settlement, where the prize is read from them.
 */
const fighting = new Mode<Spot & { row: number; kind: number }>('heroExpd', {
  busy: ExpdCode.FIGHTING,
  // Own wounds are kept whatever the outcome. After a win the stage is finished, or left begun
  // with buffs on offer; after a defeat the foe's wounds may be kept for the next try.
  settle(player, { win, gaveUp, isOvertaken, left, right, ticket }) {
    const stage = needStage(player, ticket);
    // Merges rather than replaces, so heroes who sat this fight out keep their shares.
    Object.assign(runOf(player).hp, left.hp);
    // This win skips the choice of a buff, so the stage has to be finished here.
    if (win && isOvertaken) finishStage(player, stage);
    else if (win) offerBuffs(player, ticket.lev, stage);
    // who has run away has wounded nobody, and a foe that fell with the last hero stands up again
    else if (!gaveUp && Object.values(right.hp).some(Boolean)) Object.assign(stage.hp, right.hp);
    tellRun(player);
    if (!win) return;
    did(player, 'wonInExpedition');
    return { prize: spoilsOf(levels.row(ticket.row), ticket.kind, bonusOf(player)) };
  },
});

/** Stronger foes leave better things. Nobody gets the very same one twice. */
function offerBuffs(player: Player, lev: number, stage: Stage): void {
  const run = runOf(player);
  // Weights for qualities 1, 2 and 3. With one buff of each left, a mob offers the best with
  // weight 1 of 10, any other foe with 3 of 7.
  const odds = stage.nType === HExpdStageType.MOB ? [6, 3, 1] : [1, 3, 3];
  // The stage stays begun until a buff is picked, which holds the player here.
  beginStage(player, lev, stage);
  while (run.offered.length < OFFERED) {
    // Leaves out the buffs he owns and those already drawn in this round, so the table must have
    // enough others to fill the offer.
    const left = buffs.all.filter(({ id }) => !run.buffs.includes(id) && !run.offered.includes(id));
    run.offered.push(player.chance.pick(left, ({ quality }) => odds[quality - 1]!).id);
  }
}

/** Whoever has been out stays with the run, also if he is reborn meanwhile. */
const isFit = (player: Player, { lev, cardonlyid }: { lev: number; cardonlyid: Id }): boolean =>
  lev >= parameter(ExpdParam.LEAST_LEVEL) || cardonlyid in runOf(player).hp;

function fight(player: Player, spot: Spot, stage: Stage): void {
  const run = runOf(player);
  const { id: row, insID: ins } = rowAt(player, spot.lev)!;
  // until a line-up is saved the main one stands in, with whoever is in it
  const team = teamOf(player, FmtType.HERO_EXPEDITION);
  // A share of 0 means fallen, while no entry means that the hero hasn't fought yet and may go.
  // The demand for a level applies to the player's own heroes, not to hired ones.
  const members = team.members.filter(
    ({ held, owner }) => (owner !== player || isFit(player, held)) && run.hp[held.cardonlyid] !== 0,
  );
  need(members.length, ExpdCode.NO_LINE_UP);
  const side = carried(teamSide({ ...team, members }), run.hp);
  // Statuses are picked for each fighter, since a buff may help one job or camp and not the next.
  const left = { ...side, fighters: side.fighters.map((one) => ({ ...one, buffs: statusesFor(one.sign, run.buffs) })) };
  // The foe comes with the shares left from earlier tries at this stage.
  const right = carried(teamSide(teamOf(residentOf(player, stage.resident))), stage.hp);
  fighting.fight(player, { ins, left, right }, { ...spot, row, kind: stage.nType });
}

/**
 * Sets the chosen shares to 1, which is full. Heroes without an entry have lost nothing and need
 * none.
 */
function heal(player: Player, whom: (share: number) => boolean): void {
  const { hp } = runOf(player);
  for (const [id, share] of Object.entries(hp)) if (whom(share)) hp[Number(id)] = 1;
}

/** All that isn't a fight or a shop is over at once. */
function visit(player: Player, { lev }: Spot, stage: Stage, hero: Id): void {
  if (stage.nType === TAVERN) {
    const held = need(
      tavernHeroes(player, stage).find(({ cardonlyid }) => cardonlyid === hero),
      ExpdCode.OUT_OF_REACH,
    );
    // The lender is stored with the hero because the line-up later looks a hired hero up by both.
    runOf(player).hired.push({ lender: stage.resident, held });
  } else if (stage.nType === TREASURE) reward(player, spoilsOf(rowAt(player, lev)!, TREASURE, bonusOf(player)));
  else heal(player, (share) => (stage.nType === REVIVE ? share === 0 : share > 0));
  // Nothing more is asked of the player here, so the level rises at once.
  finishStage(player, stage);
}

/** The last foe is beaten, and nothing stands between him and the last chest any more. */
function hasEnded(player: Player): boolean {
  // The last row is the chest, so the last foe is in the one before it. Without a chosen
  // difficulty there are no rows, and the answer is false. The comparison relies on ids that rise
  // along the way.
  const lastFoe = rowsOf(player).at(-2);
  return lastFoe !== undefined && rowAt(player, runOf(player).level)!.id >= lastFoe.id;
}

/** What it holds, unless he has opened it. */
function openLastChest(player: Player): Goods {
  // Keeps the chest from being paid twice, by a reset and again as unclaimed goods.
  if (isOver(player)) return [];
  // Must be read before finishing, which raises the level by one; the spoils below need the
  // chest's own level.
  const lev = runOf(player).level + 1;
  finishStage(player, needStage(player, { lev, pos: 0 }));
  return spoilsOf(rowAt(player, lev)!, TREASURE, bonusOf(player));
}

/**
 * What moving, sweeping and changing floors have in common: no fight under way, a difficulty
 * chosen, the end not reached and no stage left begun.
 */
function needFreeHands(player: Player): void {
  fighting.needIdle(player);
  need(runOf(player).difficulty, ExpdCode.NO_SUCH_STAGE);
  need(!isOver(player), ExpdCode.ALL_CLEARED);
  need(!begunStage(player), ExpdCode.STAGE_UNFINISHED);
}

/** Asks about a stage of some kinds from afar. */
function lookAt(player: Player, spot: Spot, isKind: (kind: number) => boolean, tell: typeof tellFoe): void {
  // Changes nothing and doesn't ask whether the stage is within reach, only whether it exists and
  // is of the right kind.
  const stage = needStage(player, spot);
  need(isKind(stage.nType), ExpdCode.NO_SUCH_STAGE);
  tell(player, spot, stage);
}

function tellAll(player: Player): void {
  tellRun(player);
  tellHeroes(player);
  tellBuffs(player);
}

/** The hero expedition, one a day. Its foes are residents of about the player's strength. */
export const heroExpd: Feature = {
  funcId: FunID.HERO_EXPEDITION,
  enter: tellRun,
  newDay: tellRun,
  unclaimed: [
    {
      name: '远征宝箱',
      period: DAILY,
      goods(player) {
        // a buff that he hasn't picked would keep him from it
        if (runOf(player).offered.length) finishStage(player, begunStage(player)!.stage);
        // Goods are owed only if nothing but the chest was left; a run given up earlier brings
        // none.
        return hasEnded(player) ? openLastChest(player) : [];
      },
    },
  ],
  deeds: {
    reachedVip: tellRun,
    // a potion would still be taken to revive one who is gone
    lostHeroes(player, { heroes }) {
      for (const { cardonlyid } of heroes) delete runOf(player).hp[cardonlyid];
    },
  },
  // A refused reset is answered under its own command, and every other refusal under a common one.
  refused: (player, code, cmd) =>
    player.result(cmd === HeroExpdCmd.REQ_HEROEXPD_RESET ? cmd : HeroExpdCmd.REFUSAL, code),
  lineUps: {
    [FmtType.HERO_EXPEDITION]: {
      // Hired heroes are admitted whatever their level.
      admits: (player, hero) =>
        isFit(player, hero) || runOf(player).hired.some(({ held }) => held.cardonlyid === hero.cardonlyid),
      hired(player, lender, id) {
        // Both lender and id must match. A hero who isn't hired gives undefined.
        const held = runOf(player).hired.find((one) => one.lender === lender && one.held.cardonlyid === id)?.held;
        return held && { held, owner: residentOf(player, lender), isAlone: true };
      },
      hpOf: (player, { held, attrs }) =>
        hitPoints(Math.floor(attrs[AttrType.MAX_HP]!), runOf(player).hp[held.cardonlyid]),
    },
  },
  requests: {
    [HeroExpdCmd.REQ_UPDATE_INFO]: tellAll,
    [HeroExpdCmd.REQ_STAGE_INFO]: (player, { subId, pos }) => lookAt(player, { lev: subId, pos }, isFoe, tellFoe),
    [HeroExpdCmd.REQ_SHOP_ITEMS]: (player, { subID, pos }) =>
      lookAt(player, { lev: subID, pos }, (kind) => kind === SHOP, tellShop),
    [HeroExpdCmd.REQ_TAVERN_INFO]: (player, { subId, pos }) =>
      lookAt(player, { lev: subId, pos }, (kind) => kind === TAVERN, tellTavern),

    [HeroExpdCmd.REQ_SEL_LEV](player, { nModel }) {
      const { chosen } = historyOf(player);
      need(!runOf(player).difficulty, ExpdCode.CHOSEN_ALREADY);
      // Difficulties count from 1 and the list from 0, so a number outside the list finds
      // undefined and is refused.
      need(chosen[nModel - 1] !== undefined && isDifficultyOpen(nModel, chosen, parameter));
      chosen[nModel - 1]!++;
      // Has to come before the floor is laid: the difficulty selects the rows, and foes are
      // measured against this power.
      Object.assign(runOf(player), { difficulty: nModel, power: powerOf(player) });
      layFloor(player, 1);
      tellRun(player);
    },
    [HeroExpdCmd.REQ_MOVE](player, { subId, pos, parm }) {
      const spot = { lev: subId, pos };
      const { stages, level } = runOf(player);
      needFreeHands(player);
      const stage = needStage(player, spot);
      // A portal isn't entered by a move; it has its own request.
      need(mayMove(stages, level, spot) && stage.nType !== PORTAL, ExpdCode.OUT_OF_REACH);
      // Here a stage with a foe isn't begun yet. That happens after a win, so after a defeat
      // another stage of the level can still be chosen.
      if (isFoe(stage.nType)) fight(player, spot, stage);
      else if (stage.nType === SHOP) beginStage(player, spot.lev, stage);
      else visit(player, spot, stage, parm);
      tellRun(player);
      // These three heal or hire, so the list of heroes has changed as well.
      if ([FUNTAIN, REVIVE, TAVERN].some((kind) => kind === stage.nType)) tellHeroes(player);
    },
    [HeroExpdCmd.REQ_GOTO_NEXT_LEV](player) {
      const { stages, level, floor } = runOf(player);
      needFreeHands(player);
      // Levels count from 1 and the array from 0, so the index level is the next level: at level 3
      // it is the fourth entry.
      need(stages[level]?.[0]?.nType === PORTAL, ExpdCode.FLOOR_UNFINISHED);
      layFloor(player, floor + 1);
      tellRun(player);
    },
    [HeroExpdCmd.REQ_GET_BUFF](player, { pos }) {
      const run = runOf(player);
      // A position outside the offer, or an offer already emptied by an earlier pick, gives
      // undefined and is refused.
      run.buffs.push(need(run.offered[pos], ExpdCode.CHOSEN_ALREADY));
      run.offered = [];
      // Completes the stage that the won fight had left begun, and so frees the way.
      finishStage(player, begunStage(player)!.stage);
      tellBuffs(player);
      tellRun(player);
    },
    [HeroExpdCmd.REQ_BUY_ITEM](player, { goodsID, giveup }) {
      const begun = begunStage(player);
      // The shop must be the stage that is begun now, so one seen from afar sells nothing.
      const { stage, ...spot } = need(begun?.stage.nType === SHOP && begun, ExpdCode.OUT_OF_REACH);
      if (!giveup) {
        const goods = need(
          stage.goods.find(({ id, isSold }) => id === goodsID && !isSold),
          ExpdCode.CHOSEN_ALREADY,
        );
        const { moneyType, price, itemID, itemNum } = waresOf(WAYSIDE_SHOP).find(({ id }) => id === goods.id)!;
        pay(player, [moneyType, price], ExpdCode.TOO_LITTLE);
        // Marked before the shop is sent, so the client sees the item as sold.
        goods.isSold = true;
        tellShop(player, spot, stage);
        reward(player, [itemID, itemNum]);
      }
      // The shop closes when the player leaves or when its last item is sold. Until then he can't
      // move on.
      if (giveup || stage.goods.every(({ isSold }) => isSold)) finishStage(player, stage);
      tellRun(player);
    },
    [HeroExpdCmd.REQ_USE_RELIVE_ITEM](player) {
      fighting.needIdle(player);
      need(!isOver(player), ExpdCode.ALL_CLEARED);
      // Wounds alone aren't enough to use the potion; somebody must have fallen.
      need(Object.values(runOf(player).hp).includes(0), ExpdCode.NOBODY_FALLEN);
      pay(player, [parameter(ExpdParam.REVIVE_ITEM), 1], ExpdCode.TOO_LITTLE);
      // Heals the wounded along with the fallen.
      heal(player, () => true);
      tellHeroes(player);
      tellRun(player);
    },
    [HeroExpdCmd.REQ_SWEEP](player) {
      const run = runOf(player);
      needFreeHands(player);
      // Sweeping needs a difficulty that was cleared at least once before, and a high enough VIP
      // level.
      need(historyOf(player).cleared[run.difficulty - 1] && vipOf(player) >= parameter(ExpdParam.SWEEP_VIP));
      pay(player, [SWEEP_ITEM, 1], ExpdCode.TOO_LITTLE);
      // Taken before the run is moved forward, because the prizes and the count of foes below
      // cover just the rows not yet passed.
      const ahead = rowsOf(player).filter(({ id }) => id > rowAt(player, run.level)!.id);
      const { floor } = ahead.at(-1)!;
      // Goes straight to the last floor. Floors in between are never laid, but their rows are in
      // the list and are paid for.
      if (floor > run.floor) layFloor(player, floor);
      // Finishes one reachable stage per level up to the end. The last of them also records the
      // clearing and its deed, as in a run on foot.
      while (!isOver(player)) {
        const lev = run.level + 1;
        finishStage(player, run.stages[run.level]!.find((_, pos) => mayMove(run.stages, run.level, { lev, pos }))!);
      }
      // Each row pays like a chest, with wipeRwd in the place of eliteRwd.
      reward(
        player,
        ahead.map((row) => spoilsOf({ ...row, eliteRwd: row.wipeRwd }, TREASURE, bonusOf(player))),
      );
      // the foes whom he rides past count as beaten
      const foes = ahead.filter(({ infoStr }) => infoStr.split('|').some((kind) => isFoe(Number(kind)))).length;
      // Counts levels with a foe, not single foes: a level that offers several counts once.
      if (foes) did(player, 'wonInExpedition', { count: foes });
      tellRun(player);
    },
    [HeroExpdCmd.REQ_HEROEXPD_RESET](player) {
      need(runOf(player).difficulty, ExpdResetCode.NOT_BEGUN);
      // A won last fight whose buff is still unpicked doesn't count as the end, since the level
      // hasn't risen yet.
      need(hasEnded(player), ExpdResetCode.NOT_ENDED);
      need(resetsLeft(player), ExpdResetCode.NONE_LEFT);
      // the last chest isn't lost by it
      reward(player, openLastChest(player));
      resets.add(player, 1);
      // Comes after the chest, which is read from the run that is wiped here.
      forgetRun(player);
      tellRun(player);
      player.result(HeroExpdCmd.REQ_HEROEXPD_RESET, ExpdResetCode.DONE);
    },
  },
  veteran(player) {
    // The lists go by difficulty: the first was chosen 9 times and cleared 8 times. The first two
    // can therefore be swept, given the VIP level.
    Object.assign(historyOf(player), { chosen: [9, 4, 1, 0], cleared: [8, 3, 0, 0] });
    give(player, [
      [parameter(ExpdParam.REVIVE_ITEM), 3],
      [SWEEP_ITEM, 2],
    ]);
  },
  wishes: {
    '副本/远征重新开始': {
      hint: '今天的远征作废',
      grant(player) {
        // A fight under way would otherwise settle on a stage that no longer exists.
        fighting.needIdle(player);
        // Unlike the reset request, this uses up no reset and leaves the last chest unopened.
        forgetRun(player);
        tellAll(player);
      },
    },
  },
};
