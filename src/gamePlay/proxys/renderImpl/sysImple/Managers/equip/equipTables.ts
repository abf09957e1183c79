import type { EquipTpl } from '#game/resource/pattern/EquipTpl';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import { EquipAttrTpl } from './tpl/EquipAttrTpl.ts';
import { EquipInscriptionTpl } from './tpl/EquipInscriptionTpl.ts';
import { EquipIntensTpl } from './tpl/EquipIntensTpl.ts';
import { EquipStrengthenTpl } from './tpl/EquipStrengthenTpl.ts';
import { EquipSuitTpl } from './tpl/EquipSuitTpl.ts';
import { EquipUpLevelTpl } from './tpl/EquipUpLevelTpl.ts';
import { EquipWakeTpl } from './tpl/EquipWakeTpl.ts';
import { StrengthenMasterTpl } from './tpl/StrengthenMasterTpl.ts';

/** Rows by their second key. */
type By<Row> = Readonly<Record<number, Row | undefined>>;

function bound<Row>(...[name, template]: Parameters<typeof TplBase.registerTpl>): TplTable<Row> {
  TplBase.registerTpl(name, template);
  return TplTable.getTbl<Row>(name);
}

const pieces = TplTable.getTbl<EquipTpl>('mydb_item_equip_tbl');
const suits = bound<EquipSuitTpl>('mydb_item_equiptz_tbl', EquipSuitTpl);
const intensities = bound<By<EquipIntensTpl>>('mydb_equipqianghua_tbl', EquipIntensTpl);
const awakenings = bound<By<EquipWakeTpl>>('mydb_equipjuexing_tbl', EquipWakeTpl);
const ratios = bound<EquipAttrTpl>('mydb_equipshuxing_tbl', EquipAttrTpl);
const strengths = bound<By<EquipStrengthenTpl>>('mydb_zhuangbeiqianghua_tbl', EquipStrengthenTpl);
const inscriptions = bound<readonly EquipInscriptionTpl[]>('mydb_zhuangbeimingwen_tbl', EquipInscriptionTpl);
const upgrades = bound<By<EquipUpLevelTpl>>('mydb_zhuangbeishengji_tbl', EquipUpLevelTpl);
const masters = bound<readonly StrengthenMasterTpl[]>('mydb_qianghuadashi_tbl', StrengthenMasterTpl);

/** So many stages of an inscription make a level. */
export const STAGES = 5;

export const equipRow = (id: number) => pieces.peek(id);
export const allEquipRows = () => pieces.all;
export const equipRowsOf = (type: number, order: number) => pieces.getTplInfo(0, { type, order }, true).list ?? [];
export const suitRows = (suitID: number) => (suitID && suits.getTplInfo(0, { suitID }, true).list) || [];

export const intensifyRow = (level: number, slot: number) => intensities.peek(level)?.[slot];
export const awakenRow = (level: number, slot: number) => awakenings.peek(level)?.[slot];
export const ratioRow = (id: number) => ratios.peek(id);

export const upgradeRow = (id: number, level: number) => upgrades.peek(id)?.[level];
export const strengthenRow = (id: number, level: number) => strengths.peek(id)?.[level];
export const strengthenRows = (id: number) => Object.values(strengths.peek(id) ?? {}) as EquipStrengthenTpl[];
export const inscriptionRows = (id: number) => inscriptions.peek(id) ?? [];
/** `value` counts stages: 7 is the second stage of level 1. */
export const inscriptionRow = (id: number, value: number) =>
  inscriptionRows(id).find(({ level, stage }) => level * STAGES + stage === value);

/** From the lowest. Only the star chart has pages, counted from 1. */
export function masterRows(type: number, page = 0): readonly StrengthenMasterTpl[] {
  const rows = masters.peek(type) ?? [];
  return page ? rows.filter(({ sonType }) => sonType === page) : rows;
}
