/*
 * Runs packs in which each step has a free prize and a bought one, both tied to the stars of one
 * hero. Deeds about heroes begin packs or raise their star level, claims and purchases set one bit
 * per step, and entering or a new day mails what is still due from ended packs. Both kinds share
 * this code through the Kind record that is passed along. A pack stays in its list after it ends,
 * and several checks rely on that.
 */
import { CusLockCode, GrowthCode, GrowthGiftCmd } from '#features/growthGift/GrowthGiftCmd';
import { CusGrowthGiftTpl, GrowthGiftTpl } from '#features/growthGift/GrowthGiftTpl';
import { isBought, isDue, isReached, isTaken, type Step } from '#features/growthGift/growthRules';
import { BuyCode } from '#features/recharge/RechargeCmd';
import type { pbHeroGrowGiftGetReward, stHeroGrowGiftInfo } from '#game/kyr/netconnection/command';
import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { type HeldHero, heroesOf, heroStars } from './card/index.ts';
import {
  type Feature,
  FunID,
  type Goods,
  isOpen,
  kept,
  need,
  needOpen,
  type Player,
  reward,
  table,
} from './kit/index.ts';
import { sendMail } from './mail/index.ts';

/** One of the two kinds of packs. They differ only in how a pack begins. */
interface Kind {
  /**
   * The steps of one hero, or those of all heroes together.
   */
  steps: { rows(hero: number): readonly Step[]; readonly all: readonly Step[] };
  packsOf(player: Player): stHeroGrowGiftInfo[];
  /**
   * The command under which the whole list of this kind is sent.
   */
  told: (typeof GrowthGiftCmd)['RET_HEROPACKS_INFOS' | 'RET_CUS_HEROPACKS_INFOS'];
  funcId: number;
}

const WON: Kind = {
  steps: table(GrowthGiftTpl),
  packsOf: kept('growthGift', (): stHeroGrowGiftInfo[] => []),
  told: GrowthGiftCmd.RET_HEROPACKS_INFOS,
  funcId: FunID.GROWTH_GIFT,
};
const CHOSEN: Kind = {
  steps: table(CusGrowthGiftTpl),
  packsOf: kept('growthGift.chosen', (): stHeroGrowGiftInfo[] => []),
  told: GrowthGiftCmd.RET_CUS_HEROPACKS_INFOS,
  funcId: FunID.CUS_GROWTH_GIFT,
};
const KINDS = [WON, CHOSEN];

/**
 * Leads from a recharge id back to the step it pays for. Both kinds share one map and a later
 * entry replaces an earlier one, so an id must not occur twice.
 */
const soldAs = new Map(
  KINDS.flatMap((kind) => kind.steps.all.map((step) => [step.nrechargeid, { kind, step }] as const)),
);

/**
 * Lists both prizes of every step, whether or not anybody can reach it.
 */
export const growthPrizes = (): Goods =>
  KINDS.flatMap(({ steps }) => steps.all).map(({ freeReward, payReward }) => [freeReward, payReward]);

const packOf = (player: Player, { packsOf }: Kind, hero: number) =>
  packsOf(player).find(({ heroType }) => heroType === hero);

/**
 * The end itself no longer belongs to the pack: with an endTime of 1000 it runs at 999 and is over
 * at 1000.
 */
const isOver = ({ now }: Player, { endTime }: stHeroGrowGiftInfo) => now >= endTime;

const tell = (player: Player, { told, packsOf }: Kind) => player.send(told, { giftInfo: packsOf(player) });

/**
 * The hero must have at least one step, since the first one gives the duration; both callers check
 * that beforehand. The pack starts at the most stars among the cards held of him: with cards of 3
 * and 5 stars it starts at 5, and with none at 0.
 */
function begin(player: Player, kind: Kind, heroType: number): void {
  const stars = heroesOf(player)
    .map(({ cardid }) => heroStars.row(cardid))
    .map(({ sign, star }) => (sign === heroType ? star : 0));
  const endTime = player.now + kind.steps.rows(heroType)[0]!.contTime;
  kind.packsOf(player).push({ heroType, starLv: Math.max(0, ...stars), freeReward: 0, buyReward: 0, endTime });
  tell(player, kind);
}

/** A pack goes by the most stars that its hero has had. */
function noteHero(player: Player, { hero }: { hero: HeldHero }): void {
  const { sign, star } = heroStars.row(hero.cardid);
  // An ended pack is still found here, so winning the same hero again doesn't begin a second one.
  const isFirst = WON.steps.rows(sign).length > 0 && !packOf(player, WON, sign);
  if (isFirst && isOpen(player, WON.funcId)) begin(player, WON, sign);
  for (const kind of KINDS) {
    const pack = packOf(player, kind, sign);
    // The level only rises, so a card with fewer stars changes nothing, and stars gained after the
    // end don't count.
    if (!pack || pack.starLv >= star || isOver(player, pack)) continue;
    pack.starLv = star;
    tell(player, kind);
  }
}

/** Whoever was won before there were packs brings his when they open. */
function noteAll(player: Player): void {
  if (isOpen(player, WON.funcId)) for (const hero of heroesOf(player)) noteHero(player, { hero });
}

/** What was reached before a pack ended comes by mail. */
function settle(player: Player): void {
  const goods = KINDS.flatMap(({ steps, packsOf }) => {
    const ended = packsOf(player).filter((pack) => isOver(player, pack));
    return ended.flatMap((pack) => {
      const due = steps.rows(pack.heroType).filter((step) => isDue(pack, step));
      // Sets the same bits as a claim does, so a step that was mailed is also marked as taken.
      for (const { subIdx } of due) pack.freeReward = BitTools.setBit(pack.freeReward, subIdx, 1);
      return due.map(({ freeReward }) => freeReward);
    });
  });
  const text = '礼包到期了，你还有免费的那份没领。点灯司替你收着，随信奉上。';
  if (goods.length) sendMail(player, { title: '成长礼包奖励补发', text, goods });
}

function greet(player: Player): void {
  // Settling comes first so that the lists sent next already show the mailed steps as taken.
  settle(player);
  for (const kind of KINDS) tell(player, kind);
}

function claim(player: Player, kind: Kind, { heroType, subId }: pbHeroGrowGiftGetReward): void {
  const pack = need(packOf(player, kind, heroType), GrowthCode.NO_SUCH_PACK);
  const step = need(
    kind.steps.rows(heroType).find(({ subIdx }) => subIdx === subId),
    GrowthCode.BAD,
  );
  need(!isOver(player, pack), GrowthCode.OVER);
  need(isReached(pack, step), GrowthCode.TOO_FEW_STARS);
  need(!isTaken(pack, step), GrowthCode.TAKEN);
  // The bit is the step's subIdx, which equals subId here. It is set after all the checks, so a
  // refused claim leaves the pack as it was.
  pack.freeReward = BitTools.setBit(pack.freeReward, subId, 1);
  reward(player, step.freeReward);
  tell(player, kind);
}

/** Packs that grow with the stars of a hero: of those that are won for the first time, and of one that is chosen. */
export const growthGift: Feature = {
  after: ['card'],
  enter: greet,
  newDay: greet,
  deeds: { gotHero: noteHero, starredHero: noteHero, reachedLevel: noteAll },
  requests: {
    [GrowthGiftCmd.REQ_HEROPACKS_PRIZE]: (player, request) => claim(player, WON, request),
    [GrowthGiftCmd.REQ_CUS_HEROPACKS_PRIZE]: (player, request) => claim(player, CHOSEN, request),
    [GrowthGiftCmd.REQ_CUS_LOCK](player, { heroType }) {
      needOpen(player, CHOSEN.funcId);
      // The choice holds for good: even an ended pack keeps the list from being empty.
      need(!CHOSEN.packsOf(player).length, CusLockCode.FINAL);
      // Turns away a hero of 0 and one without steps, for whom begin would find no duration.
      need(heroType && CHOSEN.steps.rows(heroType).length, CusLockCode.WRONG_HERO);
      begin(player, CHOSEN, heroType);
    },
  },
  seller: {
    // A step whose recharge id is 0 would also be in the map, so that tier is excluded by itself.
    sells: (tier) => tier !== 0 && soldAs.has(tier),
    check(player, tier, count) {
      const { kind, step } = soldAs.get(tier)!;
      const pack = need(packOf(player, kind, step.serType), BuyCode.NOT_ON_SALE);
      need(!isOver(player, pack) && isReached(pack, step), BuyCode.NOT_ON_SALE);
      // A step has a single bit for its purchase, so it sells once and one at a time.
      need(!isBought(pack, step) && count === 1, BuyCode.LIMIT_REACHED);
    },
    // Looks at neither the time nor the stars again, so a pack that ends between check and
    // delivery still gives what was paid for.
    deliver(player, tier) {
      const { kind, step } = soldAs.get(tier)!;
      const pack = packOf(player, kind, step.serType)!;
      pack.buyReward = BitTools.setBit(pack.buyReward, step.subIdx, 1);
      reward(player, step.payReward);
      tell(player, kind);
    },
  },
  veteran: noteAll,
};
