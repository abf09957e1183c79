// What the two pages of the guild's skills say.

import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { compareAttrs } from '../compareAttrs.ts';
import type { SkillNode } from './ClanSkillNode.ts';
import {
  ATTR_NODES,
  baseRow,
  type ClanSkillTpl,
  LAYER,
  type Learned,
  nextRow,
  nodeLevel,
  PVP_NODES,
  pvpRow,
  stepsOf,
} from './skillRules.ts';

/**
 * Ids passed to StrTools.toStr. JOB_NAMES yields one string that holds the names of all jobs,
 * joined by underscores.
 */
const Text = { JOB_NAMES: 772, TOTAL_LEVEL: 986 };

/**
 * Both builders return this same shape, so a view can show either page without knowing which rules
 * filled it.
 */
interface Sheet {
  nodes: SkillNode[];
  progress: string;
  desc: string;
  /** What the next step brings. */
  gain: string;
  attrs: ReturnType<typeof compareAttrs>;
}

/**
 * The job number is the zero-based position in the split text: for "A_B_C", job 1 gives "B". A
 * number past the end gives an empty string.
 */
export const jobName = (job: number): string => StrTools.toStr(Text.JOB_NAMES).split('_')[job] ?? '';

/**
 * Attributes that don't grow are dropped, and the difference is printed, not the new total: 100
 * now and 130 next gives "+30". With no growth at all the result is an empty string.
 */
const gainOf = (attrs: Sheet['attrs']) =>
  attrs
    .filter(({ value, nextValue }) => nextValue > value)
    .map(({ type, value, nextValue }) => `${AttrType.toName(type)}+${AttrType.toStr(type, nextValue - value)}`)
    .join('　');

/**
 * The page of the base skill, whose steps form one line cut into layers of LAYER nodes. A single
 * step count decides the layer, the lit nodes and both rows that are compared.
 */
export function baseSheet(learned: Learned, job: number): Sheet {
  const step = stepsOf(learned, job);
  // Either row can be absent. Without a current row the text comes from the next one with its
  // count set back, so "1/60" reads "0/60"; without a next row nothing is gained.
  const [now, next] = [baseRow(job, step), nextRow(learned, job)];
  // a layer that is complete gives way to the next, if there is one
  const layer = next ? Math.floor(step / LAYER) + 1 : Math.ceil(step / LAYER);
  // Steps taken within the shown layer. When step equals LAYER and a next row exists, the layer is
  // 2 and none are lit; when it was the last row, the layer stays 1 and all of its nodes are lit.
  const lit = step - (layer - 1) * LAYER;
  // a step's text counts the steps up to it
  const desc = now?.desc ?? next?.desc.replace(/.\//, '0/') ?? '';
  const attrs = compareAttrs(now?.attrs ?? [], next?.attrs ?? [], baseRow(job, LAYER)?.attrs);
  return {
    nodes: (baseRow(job, 1)?.pic ?? []).map((picture, i) => ({
      picture,
      level: layer,
      isLit: i < lit,
      isSelected: i === step % LAYER,
    })),
    desc,
    progress: desc.replace(/[一-龥]/g, ''),
    gain: gainOf(attrs),
    attrs,
  };
}

/**
 * Finds the skill by its base id and then its level. A row without a skill gives undefined, which
 * lets pvpSheet fall back to the attribute text.
 */
const skillOf = (row?: ClanSkillTpl): SkillTpl | undefined =>
  row?.skillEn ? SkillTpl.peek(row.skillEn.dwBaseId)?.[row.skillEn.dwLevel] : undefined;

/**
 * Probes levels upwards from 1 until a row is missing, so the levels in the table must run without
 * gaps. A node without a first row has top level 0.
 */
function topLevel(job: number, node: number): number {
  let level = 0;
  while (pvpRow(job, node, level + 1)) level++;
  return level;
}

/**
 * The page of the separate nodes, each with a level of its own. The selected node decides the gain
 * and the attribute comparison, while the totals run over ATTR_NODES whatever is selected.
 */
export function pvpSheet(learned: Learned, job: number, selected: number): Sheet {
  const levelOf = (node: number) => nodeLevel(learned, job, node);
  // A node with no row at its present level borrows its next one, so that it still has a picture
  // and a skill to show.
  const rowOf = (node: number) => pvpRow(job, node, levelOf(node)) ?? nextRow(learned, job, node);
  const total = (of: (node: number) => number) => ATTR_NODES.reduce((sum, node) => sum + of(node), 0);
  const next = nextRow(learned, job, selected);
  const held = ATTR_NODES.flatMap((node) => rowOf(node)?.attrs ?? []);
  const attrs = compareAttrs(held, next?.attrs ?? []);
  const levels = `${total(levelOf)}/${total((node) => topLevel(job, node))}`;
  return {
    nodes: PVP_NODES.map((node) => ({
      picture: rowOf(node)?.pic[0] ?? '',
      skill: skillOf(rowOf(node)),
      level: levelOf(node),
      isLit: levelOf(node) > 0,
      isSelected: node === selected,
    })),
    desc: `${StrTools.toStr(Text.TOTAL_LEVEL, [jobName(job)])} ${levels}`,
    progress: `战力 ${AttrType.getCPByArr(AttrType.arr2MetaArr(held), true)}`,
    gain: skillOf(next ?? rowOf(selected))?.effDesc ?? gainOf(attrs),
    attrs,
  };
}
