/*
 * Lets players raise, reroll and change the godhoods that lie in a `Hoard` or sit on a hero as
 * `MagicCrystal`. A request to raise or remould first finds its godhood in one of these places,
 * then alters that object directly, and last calls the `tell` that was found with it, since a hero
 * and the bag are reported by different messages. Camp, job and exclusive attributes are lists of
 * rolls: the first entry is in force, and a second one waits for the player's choice.
 */
import { Camp } from '#features/card/Camp';
import { GodHoodCmd, RemouldPart, RemouldStep } from '#features/card/godHood/GodHoodCmd';
import {
  classUpOf,
  copiesOfGodHood,
  creatNewGodHood,
  exclusivesOf,
  godHoodLadder,
  hasNextLevel,
  priceOfRemould,
  rowOfGodHood,
  worthOfGodHood,
} from '#features/card/godHood/godHoodRules';
import { Job } from '#features/card/Job';
import type { stMagicCrystal, stMagicCrystalAttr } from '#game/kyr/netconnection/command';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { GodHoodTpl } from '#game/resource/pattern/GodHoodTpl';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { bestHeroesOf, changeHero, type HeldHero, needHero } from './card/index.ts';
import { Hoard, HoardCode } from './Hoard.ts';
import {
  type Chance,
  did,
  type Feature,
  FunID,
  give,
  need,
  needOpen,
  type Player,
  parameter,
  pay,
  table,
} from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    raisedGodHood: Plain;
    remouldedGodHood: Plain;
  }
}

const Code = { ...HoardCode, TOO_POOR: 5, CHOOSE_FIRST: 6, NOTHING_WAITS: 7 } as const;
/** An exclusive attribute is rolled in tenths of its best value. */
const Tenths = { LEAST: 3, BEST: 10 } as const;
const Residents = { FROM_LEVEL: 94, WEAR: [180001, 180002, 180003, 180004, 180005, 180006] } as const;
const Veteran = {
  WEARS: [180007, 180005, 180003],
  GOODS: '180001_4|180002_2|180005_2|180007_1|180009_30|300016_200|300017_60',
};

const CAMPS = [...Camp.campArr, Camp.CHAOS];
const godHoods = table(GodHoodTpl, { best: '#专属上限|s' });

const bestOf = (baseId: number) => splitAsPair(godHoods.row(baseId).best);

function rollExclusive({ baseId }: stMagicCrystal, chance: Chance): stMagicCrystalAttr {
  const { type, value } = chance.pick(bestOf(baseId));
  const tenths = chance.between(Tenths.LEAST, Tenths.BEST);
  // A best value of 200 at 7 tenths gives 200 * 7 / 10 = 140. Only the full 10 tenths count as
  // perfect.
  return { attr: { attrtype: type, attrvalue: (value * tenths) / Tenths.BEST }, perfect: tenths === Tenths.BEST };
}

/** A part that this godhood has: its rolls, and how it gets one more. */
function partOf(one: stMagicCrystal, part: number): { rolls: unknown[]; roll(chance: Chance): void } | undefined {
  const { campType, jobType } = one;
  // A godhood whose row has no type has no parts at all, so it is neither rolled when made nor
  // open to remoulding.
  if (!rowOfGodHood(one)?.type) return undefined;
  // what was paid for is never what it already has
  const another = (all: readonly number[], rolls: number[]) => ({
    rolls,
    // Only the value in force is left out. The first roll of a new godhood finds no `rolls[0]`, so
    // it picks from all values.
    roll: (chance: Chance) => rolls.push(chance.pick(all.filter((value) => value !== rolls[0]))),
  });
  if (part === RemouldPart.EA_CAMP) return another(CAMPS, campType);
  if (part === RemouldPart.EA_JOB) return another(Job.FORMATSORT, jobType);
  // The exclusive parts are numbered onwards from EA_ZHUANSHU1, so the difference is an index into
  // the list. A part that this godhood lacks comes out undefined.
  const rolls = exclusivesOf(one)[part - RemouldPart.EA_ZHUANSHU1];
  return rolls && { rolls, roll: (chance) => rolls.push(rollExclusive(one, chance)) };
}

/** Rolls what it has no value for: all of a new one, and what a higher class has brought. */
function completed(one: stMagicCrystal, chance: Chance): stMagicCrystal {
  // Parts that are absent or already have a value are passed over, so calling this again on a
  // complete godhood changes nothing.
  for (const part of Object.values(RemouldPart).map((id) => partOf(one, id)))
    if (!part?.rolls.length) part?.roll(chance);
  return one;
}

const hoard = new Hoard<stMagicCrystal>('godHood', {
  bag: '神格背包',
  type: ItemType.GODHOOD,
  make: (baseId, onlyId, { chance }) => completed(creatNewGodHood(baseId, onlyId), chance),
  tellChanged: (player, infos) => player.send(GodHoodCmd.MSG_GODHOOD_UPDATE, { infos }),
  tellGone: (player, onlyIds) => player.send(GodHoodCmd.MSG_GODHOOD_BAG_DEL, { onlyIds }),
});

/** The godhood that a request names, on a hero or in the bag, and how to tell that it has changed. */
function needGodHood(player: Player, { onlyId, cardOnlyId }: { onlyId: number; cardOnlyId: number }) {
  const hero = cardOnlyId ? needHero(player, cardOnlyId, Code.NOT_FOUND) : undefined;
  // With a hero named, only what he wears is searched, and an id from the bag is not found there.
  const one = hoard.need(onlyId, hero ? [hero.MagicCrystal] : hoard.of(player));
  return { one, tell: () => (hero ? changeHero(player, hero) : hoard.tell(player, one)) };
}

/** The best values rise with the class. What was rolled keeps its share of them, so that a perfect one stays perfect. */
function liftExclusives({ baseId, zhuanshuAttr1, zhuanshuAttr2 }: stMagicCrystal, classid: number): void {
  for (const { attr } of [...zhuanshuAttr1, ...zhuanshuAttr2]) {
    // Looks up the best value of the same attribute in both classes. A roll of 150 where the best
    // is 200 becomes 150 * 300 / 200 = 225 if the next best is 300. An attribute that either class
    // lacks keeps its value.
    const [now, next] = [baseId, classid].map((id) => bestOf(id).find(({ type }) => type === attr?.attrtype));
    if (attr && now && next) attr.attrvalue = (attr.attrvalue * next.value) / now.value;
  }
}

function devour(player: Player, one: stMagicCrystal, onlyIds: number[]): void {
  need(hasNextLevel(one), Code.AT_THE_TOP);
  // A godhood raised in the bag must not be fodder for itself. For one that a hero wears, this
  // leaves nothing out.
  const others = hoard.of(player).filter((other) => other !== one);
  const fodder = hoard.needFodder(onlyIds, others);
  const exp = fodder.reduce((sum, other) => sum + worthOfGodHood(other), Number(one.expVal));
  // Experience stops at the last rung of the ladder, and the rest of the fodder's worth is lost:
  // 900 + 300 against a limit of 1000 leaves 1000.
  one.expVal = Math.min(exp, godHoodLadder(one.baseId).at(-1)!.upExp);
  hoard.take(player, fodder);
}

function classUp(player: Player, one: stMagicCrystal, onlyIds: number[]): void {
  const { classid, cost } = need(classUpOf(one.baseId), Code.AT_THE_TOP);
  const copies = hoard.needFodder(onlyIds, copiesOfGodHood(one, hoard.of(player)));
  // The number has to match exactly. Too many copies are refused as well, since all that are named
  // would be used up.
  need(copies.length === cost[0]!.value, Code.NO_FODDER);
  // Has to run while `baseId` is still the old class. After the change both lookups would find the
  // same best value, and nothing would rise.
  liftExclusives(one, classid);
  one.baseId = classid;
  // Gives a first roll to any part that only the new class has; the rolls it already had stay.
  completed(one, player.chance);
  hoard.take(player, copies);
}

/** Puts what a hero wears back into the bag, and gives it. The hero's owner isn't told of it. */
function strip(player: Player, hero: HeldHero): stMagicCrystal[] {
  const off = hero.MagicCrystal ? [hero.MagicCrystal] : [];
  hero.MagicCrystal = null;
  hoard.put(player, off);
  return off;
}

/**
 * Levels count from 1 and rungs from 0, so level 1 reads the first rung. The level has to exist on
 * the ladder.
 */
const expAt = (baseId: number, level: number) => godHoodLadder(baseId)[level - 1]!.upExp;

/**
 * One godhood a hero: it devours others, rises in class, and has its camp, job and exclusive attributes by chance. The first
 * ones are found long before heroes can wear them, and may be raised in the bag until then.
 */
export const godHood: Feature = {
  after: ['card'],
  enter: (player) => player.send(GodHoodCmd.MSG_GODHOOD_BAG, { infos: hoard.of(player) }),
  keeper: hoard.keeper,

  requests: {
    [GodHoodCmd.REQ_GODHOOD_UPLEVEL](player, request) {
      const { one, tell } = needGodHood(player, request);
      // In both cases `parms` names the godhoods to be used up: any fodder for experience, or
      // copies for a rise in class.
      (request.shengjie ? classUp : devour)(player, one, request.parms);
      tell();
      did(player, 'raisedGodHood');
      player.result(GodHoodCmd.REQ_GODHOOD_UPLEVEL, Code.DONE);
    },

    [GodHoodCmd.REQ_GODHOOD_REMOULD](player, request) {
      const { queryIndex: step, queryType: part } = request;
      const { one, tell } = needGodHood(player, request);
      const { rolls, roll } = need(partOf(one, part));
      if (step === RemouldStep.EQ_RADNDOM) {
        // Two entries mean that an earlier roll still waits, and it has to be kept or dropped
        // before another is bought.
        need(rolls.length < 2, Code.CHOOSE_FIRST);
        const { type, value } = priceOfRemould(rowOfGodHood(one)!, part, parameter);
        // Paid before the roll, so a player who can't afford it is refused with the godhood
        // unchanged.
        pay(player, [type, value], Code.TOO_POOR);
        roll(player.chance);
        did(player, 'remouldedGodHood');
      } else {
        need(step === RemouldStep.EQ_SURE || step === RemouldStep.EQ_CANCEL);
        need(rolls.length === 2, Code.NOTHING_WAITS);
        // Accepting removes the old value, and the waiting one moves up into force; cancelling
        // removes the waiting one. From 2 and 5, accepting leaves 5 and cancelling leaves 2.
        rolls.splice(step === RemouldStep.EQ_SURE ? 0 : 1, 1);
      }
      tell();
      player.result(GodHoodCmd.REQ_GODHOOD_REMOULD, Code.DONE);
    },

    [GodHoodCmd.REQ_GODHOOD_CHANGE](player, { oldOnlyId, newOnlyId, cardOnlyId }) {
      const hero = needHero(player, cardOnlyId, Code.NOT_FOUND);
      // A `newOnlyId` of 0 asks for taking off, and then `oldOnlyId` has to be the one that the
      // hero wears.
      const wanted = newOnlyId ? hoard.need(newOnlyId, hoard.of(player)) : null;
      if (wanted) {
        needOpen(player, FunID.CARD_GODHOOD);
        need(rowOfGodHood(wanted)?.type);
        hoard.take(player, [wanted]);
      } else hoard.need(oldOnlyId, [hero.MagicCrystal]);
      // The old godhood goes to the bag before `changeHero` writes the new one, which would
      // otherwise overwrite it. A null in `wanted` leaves the hero without any.
      strip(player, hero);
      changeHero(player, hero, { MagicCrystal: wanted });
      player.result(GodHoodCmd.REQ_GODHOOD_CHANGE, Code.DONE);
    },
  },

  deeds: {
    heroReborn(player, { hero, returns }) {
      returns.items.push(...strip(player, hero).map(({ baseId }) => ({ itemid: baseId, itemcount: 1 })));
    },
    lostHeroes(player, { heroes }) {
      // Saves what these heroes wore, which would otherwise be lost along with them.
      for (const hero of heroes) strip(player, hero);
    },
  },

  outfit(hero, { level }, chance) {
    if (level < Residents.FROM_LEVEL) return;
    const id = chance.pick(Residents.WEAR);
    // This one doesn't come from `hoard.make`, so its parts are rolled here. It starts with the
    // experience of a random level between 1 and 5 and borrows the hero's own id.
    hero.MagicCrystal = completed(
      { ...creatNewGodHood(id, hero.cardonlyid), expVal: expAt(id, chance.between(1, 5)) },
      chance,
    );
  },

  veteran(player) {
    bestHeroesOf(player, Veteran.WEARS.length).forEach((hero, place) => {
      const id = Veteran.WEARS[place]!;
      // Places 0, 1 and 2 get levels 4, 3 and 2, so the first hero has the most advanced one.
      changeHero(player, hero, { MagicCrystal: { ...hoard.make(player, id), expVal: expAt(id, 4 - place) } });
    });
    give(player, Veteran.GOODS);
  },
};
