/*
 * Looks up rows of the equipment templates, so that callers needn't know how each table is keyed.
 * Lookups of one row by level pass undefined on when the outer key is missing, so callers chain
 * with `?.`. Those for the rows of a suit, a piece or a master type fall back to an empty list and
 * can be looped over unchecked.
 */
import { EquipSuitTpl } from '#game/resource/pattern/EquipSuitTpl';
import { EquipTpl } from '#game/resource/pattern/EquipTpl';
import { EquipAttrTpl } from './tpl/EquipAttrTpl.ts';
import { EquipInscriptionTpl } from './tpl/EquipInscriptionTpl.ts';
import { EquipIntensTpl } from './tpl/EquipIntensTpl.ts';
import { EquipStrengthenTpl } from './tpl/EquipStrengthenTpl.ts';
import { EquipUpLevelTpl } from './tpl/EquipUpLevelTpl.ts';
import { EquipWakeTpl } from './tpl/EquipWakeTpl.ts';
import { StrengthenMasterTpl } from './tpl/StrengthenMasterTpl.ts';

/** So many stages of an inscription make a level. */
export const STAGES = 5;

export const equipRow = (id: number) => EquipTpl.peek(id);
export const allEquipRows = () => EquipTpl.all;
export const equipRowsOf = (type: number, order: number) => EquipTpl.where({ type, order });
/**
 * A suitID of 0 stops at the `&&`, and the fallback makes an empty list of it.
 */
export const suitRows = (suitID: number) => (suitID && EquipSuitTpl.where({ suitID })) || [];

/**
 * Level first, then slot: pieces in the same slot share these rows, and ratioRow holds the factors
 * particular to a piece.
 */
export const intensifyRow = (level: number, slot: number) => EquipIntensTpl.peek(level)?.[slot];
export const awakenRow = (level: number, slot: number) => EquipWakeTpl.peek(level)?.[slot];
export const ratioRow = (id: number) => EquipAttrTpl.peek(id);

/**
 * The glory tables go by the piece's base ID first and by level second.
 */
export const upgradeRow = (id: number, level: number) => EquipUpLevelTpl.peek(id)?.[level];
export const strengthenRow = (id: number, level: number) => EquipStrengthenTpl.peek(id)?.[level];
/**
 * Integer keys come out in ascending order, so the rows start at the lowest level.
 */
export const strengthenRows = (id: number) => Object.values(EquipStrengthenTpl.peek(id) ?? {}) as EquipStrengthenTpl[];
export const inscriptionRows = (id: number) => EquipInscriptionTpl.peek(id) ?? [];
/** `value` counts stages: 7 is the second stage of level 1. */
export const inscriptionRow = (id: number, value: number) =>
  inscriptionRows(id).find(({ level, stage }) => level * STAGES + stage === value);

/** From the lowest. Only the star chart has pages, counted from 1. */
export function masterRows(type: number, page = 0): readonly StrengthenMasterTpl[] {
  // Page 0 means no filter: the star chart asked for without a page gives the rows of all its
  // pages.
  const rows = StrengthenMasterTpl.peek(type) ?? [];
  return page ? rows.filter(({ sonType }) => sonType === page) : rows;
}
