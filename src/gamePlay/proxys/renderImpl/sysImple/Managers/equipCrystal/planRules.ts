import type { pbAmuletAttr, pbReturnCrystalPlan, stCrystalPlan, stItem } from '#game/kyr/netconnection/command';
import { equipRow } from '../equip/equipTables.ts';

/** What the top heroes lend, as the server offers it to plans. */
export type Offer = Omit<pbReturnCrystalPlan, 'infos'>;

export const PLAN_PAGES = 4;
export const LONGEST_PLAN_NAME = 8;

const upTo = (count: number, from = 0) => Array.from({ length: count }, (_, i) => from + i);
export const NORMAL_SLOTS = upTo(4);
export const GLORY_SLOTS = upTo(6, 4);
export const RUNE_SOCKETS = upTo(2);
export const FATE_CELLS = upTo(6);

/** The sockets of gems by their positions, and the fields that plans and offers have for them. */
export const GEM_GROUPS = [
  { sockets: upTo(3, 0), plan: 'gemstones_1', offer: 'gemstones1', awakened: 'awakengemstones_1' },
  { sockets: upTo(3, 3), plan: 'gemstones_2', offer: 'gemstones2', awakened: 'awakengemstones_2' },
  { sockets: upTo(3, 6), plan: 'gemstones_3', offer: 'gemstones3', awakened: 'awakengemstones_3' },
  { sockets: upTo(3, 9), plan: 'gemstones_4', offer: 'gemstones4', awakened: 'awakengemstones_4' },
  { sockets: upTo(2, 12), plan: 'skillgemstones', offer: 'skillGemstones', awakened: undefined },
] as const;
export type GemFields = (typeof GEM_GROUPS)[number];

export const gemFieldsOf = (socket: number): GemFields => GEM_GROUPS.find(({ sockets }) => sockets.includes(socket))!;

export const slotOfPiece = ({ dwBaseID }: stItem): number => equipRow(dwBaseID)?.equipType ?? -1;

/** The first of these for each of the slots. */
export const firstPieces = (pieces: readonly stItem[], slots: readonly number[]): stItem[] =>
  slots.flatMap((slot) => pieces.find((piece) => slotOfPiece(piece) === slot) ?? []);

/** What each attribute, and each skill, of a lent rune can be. */
export const rollChoices = (offer: Offer) => ({
  attrs: [offer.amuletAttr1, offer.amuletAttr2, offer.amuletAttr3].filter(({ length }) => length),
  skills: [offer.amuletSkill1, offer.amuletSkill2].filter(({ length }) => length),
});

/** A roll out of what is offered: as it was wished where that can be, else the first choice. */
export function rollFrom(offer: Offer, wish?: pbAmuletAttr): pbAmuletAttr {
  const { attrs, skills } = rollChoices(offer);
  return {
    attrs: attrs.map((row, i) => row.find(({ attrtype }) => attrtype === wish?.attrs[i]?.attrtype) ?? row[0]!),
    skills: skills.map((row, i) => row.find(({ itemid }) => itemid === wish?.skills[i]?.itemid) ?? row[0]!),
  };
}

export const emptyPlan = (page: number): stCrystalPlan => ({
  page,
  szname: '',
  equips: [],
  gloryequips: [],
  amulets: [],
  fates: [],
  skillgemstones: [],
  gemstones_1: [],
  gemstones_2: [],
  gemstones_3: [],
  gemstones_4: [],
  awakengemstones_1: null,
  awakengemstones_2: null,
  awakengemstones_3: null,
  awakengemstones_4: null,
});
