/*
 * Keeps a player's outfit plans and dresses the guests of his crystal by them. A plan from the
 * client is first cut down to what the top heroes lend, then stored under its page and copied into
 * the wish of each guest who follows it. Changes to a single place go straight into the guests'
 * wishes and leave the page alone. Heroes wear none of this until tell lends again, so use calls
 * it after either kind of change.
 */
import { lentBy, Shared } from '#features/equip/resonance';
import { ECEquipCmd, PlanCode } from '#features/equipCrystal/ECEquipCmd';
import { LONGEST_PLAN_NAME, PLAN_PAGES, slotOfPiece } from '#features/equipCrystal/planRules';
import { LevCrystalCmd } from '#features/levCrystal/LevCrystalCmd';
import type { pbQueryUseDetailEquipFromCrystal, stCrystalPlan } from '#game/kyr/netconnection/command';
import { need, needCount, type Player, refuse } from '../kit/index.ts';
import { tell } from './lending.ts';
import { asPlan, fitted, isNothing, offerOf, outfitIn, withAllLent } from './outfits.ts';
import { type Guest, guestOf, guestsOf, plansOf, topHeroesOf } from './state.ts';

/**
 * One id that isn't in a slot refuses the whole request, before anything has been changed.
 */
const needGuests = (player: Player, ids: readonly number[]): Guest[] =>
  ids.map((id) => need(guestOf(player, id), PlanCode.NOT_IN_A_SLOT));

/** Those of these pages that were ever applied. */
export function tellPlans(player: Player, pages = Object.keys(plansOf(player).pages).map(Number)): void {
  const offer = offerOf(topHeroesOf(player));
  const infos = [...new Set(pages)].flatMap((page) => {
    const kept = plansOf(player).pages[page];
    if (!kept) return [];
    // The wish is fitted to today's offer for display, and the stored one is left as it is.
    return asPlan(page, kept.name, fitted(withAllLent(kept.wish, offer), offer));
  });
  player.send(LevCrystalCmd.RET_CRYSTAL_PLAN, { ...offer, infos });
}

export const hasPlans = (player: Player): boolean => Object.keys(plansOf(player).pages).length > 0;

/** For these, and for all who have its page already. */
export function applyPlan(player: Player, plan: stCrystalPlan, guests: readonly Guest[]): void {
  needCount(plan.page, PLAN_PAGES);
  const wish = fitted(outfitIn(plan), offerOf(topHeroesOf(player)));
  // Spreading the name cuts it by code points, so a character made of two code units is not split.
  plansOf(player).pages[plan.page] = { name: [...plan.szname].slice(0, LONGEST_PLAN_NAME).join(''), wish };
  for (const guest of guestsOf(player)) {
    if (guests.includes(guest)) guest.planId = plan.page;
    // Tested after the new guests got their page, so they and the earlier followers are both
    // served. Each gets a copy of his own, because changeOne alters a single guest's wish.
    if (guest.planId === plan.page) guest.wish = structuredClone(wish);
  }
}

/** One place is emptied for some, and filled for some with what a top hero lends there. Their plans stay as they are. */
function changeOne(player: Player, request: pbQueryUseDetailEquipFromCrystal): void {
  const { fromType, fromIndex, fromHeroOnlyId, myHeroOnlyId, myHeroRemove } = request;
  const wearers = needGuests(player, myHeroOnlyId);
  const changed = [...needGuests(player, myHeroRemove), ...wearers];
  need(changed.length, PlanCode.NOT_IN_A_SLOT);

  function change<Kind extends typeof Shared.EQUIP | typeof Shared.FATE | typeof Shared.RUNE>(kind: Kind) {
    const lent = lentBy(topHeroesOf(player), kind, fromIndex).find(({ card }) => card.cardonlyid === fromHeroOnlyId[0]);
    // Emptying a place needs no lender; only those who are to wear something do.
    need(lent || !wearers.length, PlanCode.NOT_LENT);
    return (guest: Guest) => (lent && wearers.includes(guest) ? [structuredClone(lent.equip)] : []);
  }
  // A guest named in both lists comes up twice, but the old piece is filtered out each time, so he
  // ends with just one.
  for (const guest of changed) {
    const { wish } = guest;
    if (fromType === Shared.EQUIP)
      wish.equips = [...wish.equips.filter((piece) => slotOfPiece(piece) !== fromIndex), ...change(fromType)(guest)];
    else if (fromType === Shared.FATE)
      wish.fates = [...wish.fates.filter(({ cellIndex }) => cellIndex !== fromIndex), ...change(fromType)(guest)];
    else if (fromType === Shared.RUNE)
      wish.amulets = [...wish.amulets.filter(({ pos }) => pos !== fromIndex), ...change(fromType)(guest)];
    else refuse(PlanCode.NOT_LENT);
  }
}

export function use(player: Player, request: pbQueryUseDetailEquipFromCrystal): void {
  const { plan } = request;
  if (plan) {
    // With a plan, fromHeroOnlyId names the guests who are to wear it; without one, its first
    // entry is the hero who lends.
    applyPlan(player, plan, needGuests(player, request.fromHeroOnlyId));
    tellPlans(player);
  } else changeOne(player, request);
  tell(player);
  // Looked at after tell, whose lending can fill an empty plan with what is on offer. One that is
  // still bare got nothing at all.
  const isBare = plan && isNothing(plansOf(player).pages[plan.page]!.wish);
  player.result(ECEquipCmd.REQ_ECRYSTAL_USE, isBare ? PlanCode.NOTHING_LENT : PlanCode.WORN);
}
