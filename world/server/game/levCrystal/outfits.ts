// What the top heroes lend, and what becomes of a wish when they lend something else.

import { lentBy, Shared, TOP_HEROES } from '#features/equip/resonance';
import { PlanDraft } from '#features/equipCrystal/PlanDraft';
import {
  emptyPlan,
  FATE_CELLS,
  firstPieces,
  GEM_GROUPS,
  GLORY_SLOTS,
  gemFieldsOf,
  NORMAL_SLOTS,
  type Offer,
  RUNE_SOCKETS,
  rollFrom,
  slotOfPiece,
} from '#features/equipCrystal/planRules';
import { wearObstacle } from '#features/fate/fateRules';
import { awakenedOn, gemRow, isUnderCap, POSITIONS } from '#features/gem/socketRules';
import type {
  stAwakenGemstoneInfo,
  stBaseItemInfo,
  stCrystalPlan,
  stItemForFate,
} from '#game/kyr/netconnection/command';
import type { HeldHero } from '../card/index.ts';
import { asRolled, attrPools, runeKinds, skillPools } from '../rune/rolls.ts';
import { bare, type Outfit } from './state.ts';

/**
 * Marks an empty position. A stoneid of 0 is what counts as no gem, so the list of awakened gems
 * keeps its length.
 */
const NO_GEM: stAwakenGemstoneInfo = { onlyid: 0, stoneid: 0, exp: 0 };
/**
 * Sockets in the order of their groups. Lists built from this are read by socket number elsewhere,
 * so the order has to match the numbers.
 */
const SOCKETS = GEM_GROUPS.flatMap(({ sockets }) => sockets);

/**
 * In these entries itemcount is no amount but the socket's number. A gem 140103 with itemcount 2
 * becomes [0, 0, 140103, 0, ...], where 0 is an empty socket.
 */
const inSockets = (gems: readonly stBaseItemInfo[]): number[] =>
  SOCKETS.map((socket) => gems.find(({ itemcount }) => itemcount === socket)?.itemid ?? 0);

/**
 * The two gem lists hold an entry even for empty places, so their contents are tested and not
 * their length.
 */
export const isNothing = ({ equips, amulets, fates, gemstones, awakenstone }: Outfit): boolean =>
  !equips.length &&
  !amulets.length &&
  !fates.length &&
  !gemstones.some(Boolean) &&
  !awakenstone.some(({ stoneid }) => stoneid);

/** One for each place that has any, as far as they go together; once all places have one, the others to choose from. */
function oneEach<Thing>(places: readonly Thing[][], fits: (thing: Thing, taken: readonly Thing[]) => boolean): Thing[] {
  // Grows while the places are gone through, so each choice is tested against the earlier ones,
  // and none is taken back.
  const taken: Thing[] = [];
  for (const things of places) taken.push(...things.filter((thing) => fits(thing, taken)).slice(0, 1));
  // From [a, b] and [c], if all fit, come a, c and then b. With a third place that is empty, only
  // a and c are returned and b is held back.
  return taken.length < places.length ? taken : [...taken, ...places.flat().filter((thing) => !taken.includes(thing))];
}

/** Each socket that all have filled lends a rune of the least kind among them, with any roll that this can have. */
function runesOn(top: readonly HeldHero[]) {
  // A socket for which nothing is lent drops out here.
  const lent = RUNE_SOCKETS.flatMap((socket) => lentBy(top, Shared.RUNE, socket)[0] ?? []);
  // Sorts a copy, because the runes below are numbered by their order in lent.
  const [least] = [...lent].sort((a, b) => a.tpl.crystalLev - b.tpl.crystalLev);
  const kind = least && runeKinds.row(least.equip.baseid);
  const levels = lent.flatMap(({ equip }) => equip.dattrs[0]!.skills.map(({ itemcount }) => itemcount));
  // No skill may be rolled higher than the weakest lent one or than the kind allows: a superLev of
  // 5 and skills of 4, 3 and 6 give 3. Without any runes it is 0, and all pools stay empty.
  const itemcount = Math.min(kind?.superLev ?? 0, ...levels);
  const [amuletAttr1 = [], amuletAttr2 = [], amuletAttr3 = []] = kind
    ? attrPools(kind).map((pool) => pool.map(asRolled))
    : [];
  const [amuletSkill1 = [], amuletSkill2 = []] = kind
    ? skillPools(kind).map((pool) => pool.map((itemid) => ({ itemid, itemcount })))
    : [];
  // Each rune keeps its id but takes the least kind. Its roll is left open, since fitted picks one
  // from the pools by what the wearer asked for.
  const amulets = lent.map(({ equip }, pos) => ({ onlyid: equip.onlyid, baseid: kind!.id, pos, dattrs: [] }));
  return { amulets, amuletAttr1, amuletAttr2, amuletAttr3, amuletSkill1, amuletSkill2 };
}

function leastAwakened(top: readonly HeldHero[], position: number): stAwakenGemstoneInfo | null {
  const worn = top.flatMap((hero) => awakenedOn(hero, position) ?? []);
  const levelOf = ({ stoneid }: stAwakenGemstoneInfo) => gemRow(stoneid)!.crystalLev;
  // One top hero without an awakened gem here is enough for nothing to be lent. Among equals the
  // earlier hero's gem wins, as the sort is stable.
  return worn.length < TOP_HEROES ? null : worn.sort((a, b) => levelOf(a) - levelOf(b))[0]!;
}

/** Who has an awakened gem in a position holds the others back in none of its sockets. */
function gemsOn(top: readonly HeldHero[], position: number) {
  const { sockets } = GEM_GROUPS[position]!;
  const plain = top.find((hero) => !awakenedOn(hero, position));
  // An awakened hero is counted as if he wore the first plain hero's gems: A (awakened), B and C
  // lend as B, B and C. If all are awakened nobody is left to lend plain gems.
  const lenders = plain ? top.map((hero) => (awakenedOn(hero, position) ? plain : hero)) : [];
  // Every entry is a new object, so equal gems from two heroes stay two things, each of which can
  // be handed out once.
  const places = sockets.map((itemcount) =>
    lentBy(lenders, Shared.GEM, itemcount).map(({ equip }) => ({ itemid: equip, itemcount })),
  );
  return oneEach(places, ({ itemid, itemcount }, taken) =>
    isUnderCap({ gemstones: inSockets(taken), awakenstone: [] }, itemcount, gemRow(itemid)!),
  );
}

/** A plan wishes for a kind of fate, so there is one of each: that which it brings. */
const kindsOf = (fates: readonly stItemForFate[]): stItemForFate[] =>
  fates.filter(({ baseId }, i) => fates.findIndex((other) => other.baseId === baseId) === i);

export function offerOf(top: readonly HeldHero[]): Offer {
  const pieces = (slots: readonly number[]) =>
    slots.flatMap((slot) => lentBy(top, Shared.EQUIP, slot).map(({ equip }) => equip));
  // Weakest first, by level and then by stars, so that the one fate chosen for a cell is the least
  // that fits. Levels 30, 20 and 30 with 1, 5 and 2 stars come out as 20, then 30 with 1 star,
  // then 30 with 2.
  const fates = FATE_CELLS.map((cell) =>
    lentBy(top, Shared.FATE, cell)
      .map(({ equip }) => equip)
      .sort((a, b) => a.level - b.level || a.starlv - b.starlv),
  );
  return {
    equips: pieces(NORMAL_SLOTS),
    gloryEquips: pieces(GLORY_SLOTS),
    fates: kindsOf(oneEach(fates, ({ baseId }, taken) => !wearObstacle(baseId, taken))),
    ...runesOn(top),
    gemstones1: gemsOn(top, 0),
    gemstones2: gemsOn(top, 1),
    gemstones3: gemsOn(top, 2),
    gemstones4: gemsOn(top, 3),
    skillGemstones: gemsOn(top, 4),
    awakengemstones_1: leastAwakened(top, 0),
    awakengemstones_2: leastAwakened(top, 1),
    awakengemstones_3: leastAwakened(top, 2),
    awakengemstones_4: leastAwakened(top, 3),
  };
}

/** Hands out each thing once: first to those who have wished for just that, then to the others what is left and fits. */
function handOut<Wish, Thing>(
  wishes: readonly Wish[],
  things: readonly Thing[],
  isWished: (wish: Wish, thing: Thing) => boolean,
  tryOn: (wish: Wish, thing: Thing) => boolean,
): void {
  // Sets let both passes share what remains, and allow a wish to be removed while the loop runs
  // over them.
  const [waiting, left] = [new Set(wishes), new Set(things)];
  for (const suits of [isWished, () => true]) {
    for (const wish of waiting) {
      // tryOn puts the thing on as well as testing it, so it must come after suits, and the search
      // must stop at its first success. If the second wish asks for x, the first can't take x
      // until the second has had its turn.
      const thing = [...left].find((one) => suits(wish, one) && tryOn(wish, one));
      if (!thing) continue;
      waiting.delete(wish);
      left.delete(thing);
    }
  }
}

function fitFates(outfit: Outfit, wish: Outfit, offer: Offer): void {
  handOut(
    FATE_CELLS.flatMap((cell) => wish.fates.find(({ cellIndex }) => cellIndex === cell) ?? []),
    offer.fates,
    (wished, fate) => wished.baseId === fate.baseId,
    ({ cellIndex }, fate) => !wearObstacle(fate.baseId, outfit.fates) && outfit.fates.push({ ...fate, cellIndex }) > 0,
  );
}

function fitGems(outfit: Outfit, wish: Outfit, offer: Offer): void {
  outfit.gemstones = SOCKETS.map(() => 0);
  outfit.awakenstone = POSITIONS.map(() => NO_GEM);
  for (const [position, { sockets, offer: pool, awakened }] of GEM_GROUPS.entries()) {
    // A wished awakened gem claims all sockets of its group, so that plain gems can fill them if
    // no awakened one is on offer.
    const wanted = sockets.filter((socket) => wish.gemstones[socket] || awakenedOn(wish, position));
    const awake = awakened && offer[awakened];
    // Set before any plain gem is handed out, because isUnderCap judges each of those by the whole
    // outfit, this gem included.
    if (awake && wanted.length) outfit.awakenstone[position] = awake;
    handOut(
      wanted,
      offer[pool],
      (socket, { itemid }) => wish.gemstones[socket] === itemid,
      (socket, { itemid }) => {
        if (isUnderCap(outfit, socket, gemRow(itemid)!)) outfit.gemstones[socket] = itemid;
        // Only sockets still at 0 are tried, so anything else here means that the gem has just
        // gone in.
        return outfit.gemstones[socket] !== 0;
      },
    );
  }
}

/** Each place that the wish fills gets what was wished if that is on offer, or else what is. Nothing else is ever worn. */
export function fitted(wish: Outfit, offer: Offer): Outfit {
  const outfit = bare();
  const pieces = [...offer.equips, ...offer.gloryEquips];
  // Wished pieces are put in front of the full offer so that they are met first for their slot. If
  // 7 is wished and 5 and 7 are offered, the order is 7, 5, 7.
  const wished = pieces.filter(({ i64ItemID }) => wish.equips.some((piece) => piece.i64ItemID === i64ItemID));
  outfit.equips = firstPieces([...wished, ...pieces], [...new Set(wish.equips.map(slotOfPiece))]);
  outfit.amulets = offer.amulets.flatMap((rune) => {
    const asked = wish.amulets.find(({ pos }) => pos === rune.pos);
    // The rune itself comes from the offer; the wish has a say only in its roll.
    return asked ? { ...rune, dattrs: [rollFrom(offer, asked.dattrs[0])] } : [];
  });
  fitFates(outfit, wish, offer);
  fitGems(outfit, wish, offer);
  // The copy keeps later changes to a wish from reaching the offer or the plan it was made from.
  return structuredClone(outfit);
}

/**
 * The way back from asPlan: both kinds of equipment share one list, and gems are laid out by
 * socket with zeros for the empty ones.
 */
export function outfitIn(plan: stCrystalPlan): Outfit {
  return {
    equips: [...plan.equips, ...plan.gloryequips],
    amulets: plan.amulets,
    fates: plan.fates,
    gemstones: inSockets(GEM_GROUPS.flatMap((fields) => plan[fields.plan])),
    awakenstone: GEM_GROUPS.flatMap(({ awakened }) => (awakened ? (plan[awakened] ?? NO_GEM) : [])),
  };
}

export function asPlan(page: number, szname: string, outfit: Outfit): stCrystalPlan {
  const { equips, amulets, fates, gemstones } = outfit;
  const plan = { ...emptyPlan(page), szname, amulets, fates };
  plan.equips = firstPieces(equips, NORMAL_SLOTS);
  plan.gloryequips = firstPieces(equips, GLORY_SLOTS);
  for (const [position, fields] of GEM_GROUPS.entries()) {
    // Empty sockets are left out of a plan rather than sent as 0.
    plan[fields.plan] = fields.sockets.flatMap((itemcount) =>
      gemstones[itemcount] ? { itemid: gemstones[itemcount], itemcount } : [],
    );
    if (fields.awakened) plan[fields.awakened] = awakenedOn(outfit, position) ?? null;
  }
  return plan;
}

/** The editor can't add equipment or runes, so a plan comes with all of them that are lent. */
export const withAllLent = (wish: Outfit, { equips, gloryEquips, amulets }: Offer): Outfit => ({
  ...wish,
  equips: [...wish.equips, ...equips, ...gloryEquips],
  amulets: [...wish.amulets, ...amulets],
});

/** What has been lent only since a plan was applied, as the editor would put it where the plan has nothing. */
export function lentSince(plan: Outfit, offer: Offer): Outfit {
  // Fits the plan with everything lent, lets the draft fill it up as the editor would, and turns
  // the result back into an outfit. Page 0 and the empty name only serve this passage and are not
  // kept.
  const { equips, amulets, fates, gemstones, awakenstone } = outfitIn(
    new PlanDraft(asPlan(0, '', fitted(withAllLent(plan, offer), offer)), offer).plan,
  );
  // A group with even one gem counts as the player's own choice and is left alone.
  const bareGroups = GEM_GROUPS.filter(
    ({ sockets }, position) => !awakenedOn(plan, position) && !sockets.some((socket) => plan.gemstones[socket]),
  );
  // Judged place by place for equipment and runes: a plan with slot 1 filled and slot 2 empty
  // gains only the piece for slot 2. Fates are added only to a plan that has none. Both gem lists
  // keep their full length, as joined goes by their positions.
  return {
    equips: equips.filter((piece) => !plan.equips.some((planned) => slotOfPiece(planned) === slotOfPiece(piece))),
    amulets: amulets.filter(({ pos }) => !plan.amulets.some((planned) => planned.pos === pos)),
    fates: plan.fates.length ? [] : fates,
    gemstones: gemstones.map((gem, socket) => (bareGroups.includes(gemFieldsOf(socket)) ? gem : 0)),
    awakenstone: awakenstone.map((gem, position) => (bareGroups.includes(GEM_GROUPS[position]!) ? gem : NO_GEM)),
  };
}

/** What is there already stays. */
export const joined = (wish: Outfit, more: Outfit): Outfit => ({
  equips: [...wish.equips, ...more.equips],
  amulets: [...wish.amulets, ...more.amulets],
  fates: [...wish.fates, ...more.fates],
  gemstones: more.gemstones.map((gem, socket) => wish.gemstones[socket] || gem),
  awakenstone: more.awakenstone.map((gem, position) => awakenedOn(wish, position) ?? gem),
});
