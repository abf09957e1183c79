/*
 * Holds a crystal plan while it is edited, apart from the source it was cloned from. The
 * constructor fills or replaces groups of the clone out of the offer, using the slot and socket
 * rules of planRules. After that, lookups and setters work on the clone alone, and they find
 * entries by the socket or cell number stored in them, not by their place in the list.
 */
import type {
  pbAmulet,
  stBaseAttrInfo,
  stBaseItemInfo,
  stCrystalPlan,
  stItem,
  stItemForFate,
} from '#game/kyr/netconnection/command';
import { runeRow } from '../rune/runeRules.ts';
import {
  FATE_CELLS,
  firstPieces,
  GEM_GROUPS,
  type GemFields,
  GLORY_SLOTS,
  gemFieldsOf,
  NORMAL_SLOTS,
  type Offer,
  RUNE_SOCKETS,
  rollFrom,
} from './planRules.ts';

/**
 * A missing rune, or one without a table row, counts as 0, so an empty plan gives way to an
 * offered rune of quality 1.
 */
const qualityOf = (rune?: pbAmulet) => (rune && runeRow(rune.baseid)?.quality) ?? 0;

function freshPieces(planned: stItem[], offered: readonly stItem[], slots: readonly number[]): stItem[] {
  // One planned piece that is still offered keeps the whole list, gone pieces included.
  const isOffered = ({ i64ItemID }: stItem) => offered.some((piece) => piece.i64ItemID === i64ItemID);
  return planned.some(isOffered) ? planned : firstPieces(offered, slots);
}

/** A plan while it is edited: a copy, in which whatever is empty or out of date has been filled from what is offered. */
export class PlanDraft {
  readonly plan: stCrystalPlan;

  constructor(
    source: stCrystalPlan,
    readonly offer: Offer,
  ) {
    const plan = structuredClone(source);
    this.plan = plan;
    plan.equips = freshPieces(plan.equips, offer.equips, NORMAL_SLOTS);
    plan.gloryequips = freshPieces(plan.gloryequips, offer.gloryEquips, GLORY_SLOTS);
    // Only the first runes are compared; with equal quality the plan keeps its own.
    if (qualityOf(offer.amulets[0]) > qualityOf(plan.amulets[0])) {
      const offered = offer.amulets.slice(0, RUNE_SOCKETS.length);
      // Each rune needs a roll of its own, because setRuneAttr and setRuneSkill splice its lists
      // in place.
      plan.amulets = offered.map((rune, pos) => ({ ...rune, pos, dattrs: [rollFrom(offer)] }));
    }
    if (!plan.fates.length)
      plan.fates = offer.fates.slice(0, FATE_CELLS.length).map((fate, cellIndex) => ({ ...fate, cellIndex }));
    for (const fields of GEM_GROUPS) this.fillGems(fields);
  }

  /** An awakened gem takes all sockets of its position. */
  private fillGems({ sockets, plan: field, offer: pool, awakened }: GemFields): void {
    const { plan, offer } = this;
    if (awakened) plan[awakened] = offer[awakened];
    // With an awakened gem nothing else counts as offered, so the position's ordinary gems are
    // emptied below.
    const offered = awakened && offer[awakened] ? [] : offer[pool];
    if (plan[field].some(({ itemid }) => offered.some((gem) => gem.itemid === itemid))) return;
    // itemcount holds the socket here, not an amount: the second gem of gemstones_2 gets 4.
    plan[field] = offered.slice(0, sockets.length).map(({ itemid }, i) => ({ itemid, itemcount: sockets[i]! }));
  }

  runeIn(socket: number): pbAmulet | undefined {
    return this.plan.amulets.find(({ pos }) => pos === socket);
  }

  fateIn(cell: number): stItemForFate | undefined {
    return this.plan.fates.find(({ cellIndex }) => cellIndex === cell);
  }

  gemIn(socket: number): number | undefined {
    return this.plan[gemFieldsOf(socket).plan].find(({ itemcount }) => itemcount === socket)?.itemid;
  }

  /** The kinds that are offered for a socket, and that its position hasn't yet. */
  gemsFor(socket: number): number[] {
    const fields = gemFieldsOf(socket);
    const planned = this.plan[fields.plan].map(({ itemid }) => itemid);
    return [...new Set(this.offer[fields.offer].map(({ itemid }) => itemid))].filter((id) => !planned.includes(id));
  }

  setFate(cellIndex: number, fate: stItemForFate): void {
    // Dropping the cell's old fate first keeps one per cell; the new one goes last, so list order
    // says nothing about cells.
    this.plan.fates = [...this.plan.fates.filter((one) => one.cellIndex !== cellIndex), { ...fate, cellIndex }];
  }

  setGem(socket: number, itemid: number): void {
    const { plan: field } = gemFieldsOf(socket);
    const others = this.plan[field].filter(({ itemcount }) => itemcount !== socket);
    this.plan[field] = [...others, { itemid, itemcount: socket }];
  }

  setRuneAttr(socket: number, row: number, attr: stBaseAttrInfo): void {
    // Does nothing if the socket has no rune or the rune has no roll.
    this.runeIn(socket)?.dattrs[0]?.attrs.splice(row, 1, attr);
  }

  setRuneSkill(socket: number, row: number, skill: stBaseItemInfo): void {
    this.runeIn(socket)?.dattrs[0]?.skills.splice(row, 1, skill);
  }

  /** The kinds of which the plan has some, while none are offered. */
  get unavailable(): ('amulets' | 'fates')[] {
    return (['amulets', 'fates'] as const).filter((kind) => this.plan[kind].length && !this.offer[kind].length);
  }
}
