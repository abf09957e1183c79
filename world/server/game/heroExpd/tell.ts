/*
 * Turns the state of a player's run into messages for the client. The functions read that state
 * when they are called, so a change has to be made before it is told. Foes and tavern heroes are
 * worked out from a stage's resident, and what the run has kept, such as shares of hit points, is
 * laid over them.
 */
import type { Spot } from '#features/heroExpd/expdRules';
import { isFoe } from '#features/heroExpd/HExpdStageType';
import { HeroExpdCmd, HeroListType } from '#features/heroExpd/HeroExpdCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';

// The expedition in the words of its messages.
import { bestHeroesOf, type HeldHero, heroesOf, heroStars, ownedBy, shownHero, strengthOf } from '../card/index.ts';
import { FmtType, powerOf, teamOf, tellFullData } from '../format/index.ts';
import { Counter, DAILY, nameplateOf, type Player } from '../kit/index.ts';
import { privilegeOf, VipPrivilegeType } from '../vip/index.ts';
import { begunStage, historyOf, residentOf, rowAt, runOf, type Stage } from './run.ts';

const HEROES_A_TAVERN = 3;
/** Hired heroes are numbered from here, so that none has the id of one of the player's own. */
const FIRST_HIRED = 1_000_000_000;

export const resets = new Counter('heroExpd.resets', DAILY);

/**
 * Never below 0: with 2 resets allowed and 3 already used, the answer is 0 and not -1.
 */
export const resetsLeft = (player: Player): number =>
  Math.max(0, privilegeOf(player, VipPrivilegeType.HERO_EXPD) - resets.of(player));

/** Whoever is alive has at least one. */
export const hitPoints = (most: number, share = 1): number => Math.ceil(most * share);

/**
 * Every hire moves the numbers on by a block of three, so a later tavern can't repeat the id of a
 * hired hero: after two hires they are 1_000_000_006 to 1_000_000_008. Until somebody is hired,
 * the same stage gives the same ids again.
 */
export const tavernHeroes = (player: Player, { resident }: Stage): HeldHero[] =>
  bestHeroesOf(residentOf(player, resident), HEROES_A_TAVERN).map((held, i) => ({
    ...held,
    cardonlyid: FIRST_HIRED + runOf(player).hired.length * HEROES_A_TAVERN + i,
  }));

export function tellRun(player: Player): void {
  const { zone, now } = player;
  const { difficulty, floor, level, stages } = runOf(player);
  const { chosen, cleared } = historyOf(player);
  // Power is worked out for foes alone; other stages carry 0.
  const shown = ({ nType, nState, resident }: Stage) => ({
    nType,
    nState,
    nParm: isFoe(nType) ? powerOf(residentOf(player, resident)) : 0,
  });
  // `nSecVal` is the time left until the next day starts, not a moment. `doneLog` numbers its
  // entries from 1: a `cleared` of [2, 0] becomes item 1 with count 2 and item 2 with count 0.
  player.send(HeroExpdCmd.UPDATE_INFO, {
    nModel: difficulty,
    nIndex: floor,
    nSubID: level,
    nID: rowAt(player, level)?.id,
    nSecVal: zone.startOf(zone.day + 1) - now,
    Layers: stages.map((row) => ({ info: row.map(shown) })),
    modelchoosenumber: chosen,
    nresetcount: resetsLeft(player),
    doneLog: cleared.map((itemcount, i) => ({ itemid: i + 1, itemcount })),
  });
}

export function tellHeroes(player: Player): void {
  const { hp, hired } = runOf(player);
  const owned = ownedBy(player);
  // A lender's id marks a hired hero. Its strength is counted without what the player owns, while
  // his own heroes, with id 0, get that too.
  const entry = (held: HeldHero, hireOnlyId: Id = 0) => {
    const { attrs, power } = strengthOf(held, hireOnlyId ? {} : owned);
    const hpMax = Math.floor(attrs[AttrType.MAX_HP]!);
    return {
      hero: shownHero(held),
      hpMax,
      hpnow: hitPoints(hpMax, hp[held.cardonlyid]),
      hireOnlyId,
      hireScoreVal: power,
    };
  };
  // The test is for the key, not the value, so an own hero whose share is 0 is still listed, with
  // 0 hit points.
  player.send(HeroExpdCmd.UPDATE_HEROS, {
    funcType: HeroListType.HERO_EXPD,
    myHeros: heroesOf(player).flatMap((held) => (held.cardonlyid in hp ? entry(held) : [])),
    hireHrros: hired.map(({ held, lender }) => entry(held, lender)),
  });
  tellFullData(player, [FmtType.HERO_EXPEDITION]);
}

export function tellBuffs(player: Player): void {
  const { buffs, offered } = runOf(player);
  const begun = begunStage(player);
  // Before a stage is begun, `subId` and `pos` are undefined.
  player.send(HeroExpdCmd.UPDATE_BUFF, { allItems: buffs, waitGetItems: offered, subId: begun?.lev, pos: begun?.pos });
}

export function tellFoe(player: Player, { lev, pos }: Spot, stage: Stage): void {
  const foe = residentOf(player, stage.resident);
  const { members, power, tactic } = teamOf(foe);
  const { myname, headId, headframeid } = nameplateOf(foe);
  const infos = members.map(({ held, cell, attrs }) => {
    const maxHP = Math.floor(attrs[AttrType.MAX_HP]!);
    // Shares are kept by hero id. A foe without one counts as unhurt, since `hitPoints` then takes
    // a share of 1.
    return { _info: shownHero(held), pos: cell, maxHP, nowHP: hitPoints(maxHP, stage.hp[held.cardonlyid]) };
  });
  // The level must have a row, or this throws.
  const id = rowAt(player, lev)!.id;
  const who = { szName: myname, headid: headId, headframeid, scoreVal: power, zhenfatype: tactic };
  player.send(HeroExpdCmd.INFO_STAGE, { id, subId: lev, pos, infos, ...who });
}

export function tellShop(player: Player, { lev, pos }: Spot, stage: Stage): void {
  const goods = stage.goods.map(({ id, isSold }) => ({ nIndex: id, i64Id: id, bBuy: isSold }));
  player.send(HeroExpdCmd.UPDATE_SHOP_ITEMS, { subID: lev, pos, goods });
}

export function tellTavern(player: Player, { lev, pos }: Spot, stage: Stage): void {
  // `nId` carries the star of the hero's row, not an id.
  const infos = tavernHeroes(player, stage).map((info) => ({ info, nId: heroStars.row(info.cardid).star }));
  player.send(HeroExpdCmd.UPDATE_TAVERN, { subId: lev, pos, infos });
}
