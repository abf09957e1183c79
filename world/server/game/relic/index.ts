/*
 * Lets a player unlock relics, raise their level and star, take the level back and roll extra
 * attributes. A request's `gradetype` decides the path: `unlock` adds a relic, while `raise` finds
 * the one owned with its table entry and hands both to a function from `STEPS`. Checks and payment
 * come before any change, so a refusal leaves the relic as it was. The change is made on the kept
 * object itself, which then goes out in the reply.
 */
import { RelicCmd, RelicCode, RelicParam } from '#features/relic/RelicCmd';
import {
  entryOf,
  isLastUnlocked,
  isLocked,
  isReadyToOpen,
  levelCost,
  nextLevelOf,
  nextStarOf,
  type RefinementSlot,
  type Relic,
  type RelicEntry,
  refinementCost,
  refinementSlots,
  unlockCost,
} from '#features/relic/relicRules';
import { RelicRefinementTpl } from '#features/relic/tpl/RelicRefinementTpl';
import { getRelicTpl } from '#features/relic/tpl/RelicTpl';
import { RelicUpLevelTpl } from '#features/relic/tpl/RelicUpLevelTpl';
import type { stGodWeaponAttr } from '#game/kyr/netconnection/generated/messages';
import { VCus } from '#game/resource/pattern/VCus';
import {
  type Chance,
  did,
  FAILED,
  type Feature,
  FunID,
  type Goods,
  need,
  needGoods,
  type Player,
  parameter,
  pay,
  reward,
  table,
} from '../kit/index.ts';
import { keptRelics, relicOf, relicsOf } from './owned.ts';

const levels = table(RelicUpLevelTpl);
/** The notes name the attributes that an entry may roll, each with its perfect value. */
const refinements = table(RelicRefinementTpl, {
  attack: ['#攻击条目上限|s', VCus.cusSplitAsArr()],
  defence: ['#防御条目上限|s', VCus.cusSplitAsArr()],
});

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the relic's sign. */
    raisedRelic: Plain;
  }
}

/** In percent of the perfect value. */
const ROLLS = [40, 45, 50, 55, 60, 65, 70, 75, 80, 90, 100];
/**
 * The constants are bit positions, so both flags fit into one `state` and can be set together.
 */
const LOCKED = 1 << RelicCmd.EM_EMSTATE_ES_LOCK;
const PERFECT = 1 << RelicCmd.EM_EMSTATE_ES_PERFECT;

/** Each a sign, its level, its star and its open entries. */
const VETERANS = [
  [1, 12, 1, 0],
  [3, 24, 2, 1],
  [5, 30, 3, 2],
  [8, 36, 4, 2],
] as const;

/** All that rebirths give back. */
export const returnedByRelics = (): Goods => levels.all.map(({ reborn }) => reborn);

/**
 * Draws the attribute first, then its share of the perfect value. A perfect value of 250 with a
 * share of 45 gives 112.5, rounded to 113. A fresh roll starts unlocked, and is marked perfect
 * just at a share of 100.
 */
function roll(chance: Chance, sign: number, { index, isAttack }: RefinementSlot): stGodWeaponAttr {
  const row = refinements.row(sign);
  const { type, value } = chance.pick(isAttack ? row.attack : row.defence);
  const share = chance.pick(ROLLS);
  const attrs = [{ attrtype: type, attrvalue: Math.round((value * share) / 100) }];
  return { index, state: share === 100 ? PERFECT : 0, attrs };
}

function unlock(player: Player, index: number): Relic {
  need(!relicOf(player, index), RelicCode.EC_GOT);
  // The index comes from the request, so one without a row is refused here before anything is
  // paid.
  pay(player, unlockCost(need(getRelicTpl(index, 0), RelicCode.EC_NODATA)), RelicCode.EC_NOITEM);
  const relic = { index, lev: 0, star: 0, attrs: [] };
  keptRelics(player).relics.push(relic);
  return relic;
}

function needRefinable(relic: Relic, entry: RelicEntry): RefinementSlot[] {
  need(entry.starTpl.canReinement, RelicCode.EC_NODATA);
  return refinementSlots(relic);
}

type Step = (player: Player, relic: Relic, entry: RelicEntry, number: number) => void;

const STEPS: Record<number, Step | undefined> = {
  [RelicCmd.LEV](player, relic, entry) {
    const next = need(nextLevelOf(entry), RelicCode.EC_RMAX);
    // A shortage of `upLevelCost` has its own code, so it is looked for ahead of the payment,
    // which refuses with `EC_NORES`.
    needGoods(player, next.upLevelCost, RelicCode.EC_NOITEM);
    pay(player, levelCost(next), RelicCode.EC_NORES);
    relic.lev++;
    did(player, 'raisedRelic', { of: relic.index });
  },
  [RelicCmd.SKILL](player, relic, entry) {
    pay(player, need(nextStarOf(entry), RelicCode.EC_RMAX).upStarCost, RelicCode.EC_NOITEM);
    relic.star++;
  },
  // `levTpl` is still the row of the level held before the reset, so the refund follows that
  // level. The star and the open entries stay.
  [RelicCmd.REBORN](player, relic, { levTpl }) {
    need(relic.lev > 0, RelicCode.EC_ETC);
    relic.lev = 0;
    reward(player, [levTpl.reborn, levTpl.rebornSrc]);
  },
  [RelicCmd.ACTIVE_TYPE](player, relic, entry, number) {
    const slot = need(
      needRefinable(relic, entry).find(({ index }) => index === number),
      RelicCode.EC_NODATA,
    );
    need(isReadyToOpen(relic, slot), RelicCode.EC_ETC);
    pay(player, [parameter(RelicParam.OPENING_ITEM), slot.openCost], RelicCode.EC_NOITEM);
    relic.attrs.push(roll(player.chance, relic.index, slot));
  },
  [RelicCmd.ACTIVE_TYPE_LOCK](_player, relic, _entry, number) {
    const open = need(
      relic.attrs.find(({ index }) => index === number),
      RelicCode.EC_NODATA,
    );
    // One entry has to stay unlocked, else a refinement would be paid for and change nothing.
    need(!isLastUnlocked(relic, open), RelicCode.EC_ETC);
    // Flips the one bit, so the same request locks and unlocks, and the perfect mark is left
    // alone.
    open.state ^= LOCKED;
  },
  [RelicCmd.ACTIVE_TYPE_REFINEMENT](player, relic, entry) {
    const slots = needRefinable(relic, entry);
    need(relic.attrs.length, RelicCode.EC_NODATA);
    pay(player, [parameter(RelicParam.REFINING_ITEM), refinementCost(relic)], RelicCode.EC_NOITEM);
    // Slots without an entry drop out and locked ones keep theirs. The rest are drawn anew,
    // attribute included, even a perfect one that wasn't locked.
    relic.attrs = slots.flatMap((slot) => {
      if (!slot.nowInfo) return [];
      return isLocked(slot.nowInfo) ? slot.nowInfo : roll(player.chance, relic.index, slot);
    });
  },
};

function raise(player: Player, sign: number, gradetype: number, number: number): Relic {
  const relic = need(relicOf(player, sign), RelicCode.EC_NOGW);
  const entry = need(entryOf(sign, relic), RelicCode.EC_NODATA);
  need(STEPS[gradetype], RelicCode.EC_ETC)(player, relic, entry, number);
  return relic;
}

/** Relics strengthen all heroes of their owner, and three of them go into battle. */
export const relic: Feature = {
  funcId: FunID.RELIC,
  closed: RelicCode.EC_FUNC,

  enter(player) {
    const { relics } = keptRelics(player);
    if (relics.length) player.send(RelicCmd.MSG_RELIC_INFO, { infos: relics });
  },

  requests: {
    [RelicCmd.REQ_UP_RELIC](player, { index, gradetype, parm1 }) {
      const info = gradetype === RelicCmd.ACTIVE ? unlock(player, index) : raise(player, index, gradetype, parm1);
      player.send(RelicCmd.RET_UP_RELIC, { thecode: RelicCode.EC_SUCC, qType: gradetype, info });
      did(player, 'strengthChanged');
    },
  },
  refused: (player, code) => player.send(RelicCmd.RET_UP_RELIC, { thecode: code === FAILED ? RelicCode.EC_ETC : code }),

  owns: (person) => ({ godweapons: [...relicsOf(person)] }),

  // Replaces whatever relics he had. The last number of a row caps the entries rolled: relic 5 at
  // level 30 and star 3 gets two at most, fewer if it has fewer slots.
  veteran(player) {
    keptRelics(player).relics = VETERANS.map(([index, lev, star, entries]) => {
      const bare = { index, lev, star, attrs: [] };
      const slots = refinementSlots(bare).slice(0, entries);
      return { ...bare, attrs: slots.map((slot) => roll(player.zone.chance('relic', index, slot.index), index, slot)) };
    });
  },
};
