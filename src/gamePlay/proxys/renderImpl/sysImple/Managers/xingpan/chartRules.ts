// What the pages of a star chart give, and what an astral's next level takes.

import type { stAstralAble, stAstrolabePage } from '#game/kyr/netconnection/generated/messages';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { onceFor } from '#game/resource/pattern/onceFor';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Skill, Way } from '../card/strength/Way.ts';
import { EquipType } from '../equip/EquipType.ts';
import { masterAttrs } from '../equip/masterRules.ts';
import { XingguangSkillTpl } from './tpl/XingguangSkillTpl.ts';
import { XingguangtiTpl } from './tpl/XingguangtiTpl.ts';
import { XingpanyeTpl } from './tpl/XingpanyeTpl.ts';

/** Only heroes of just this star open a slot. */
export const OFFERED_STAR = 5;
const HIGHEST_LEVEL = 99;
const WHOLE = 10_000;

export const allAstrals = (): readonly XingguangtiTpl[] => XingguangtiTpl.all;

const byId = onceFor((rows: readonly XingguangtiTpl[]) => new Map(rows.map((row) => [row.dwBaseId, row])));
export const astralRow = (id: number) => byId(allAstrals()).get(id);

export const slotRowsOf = (page: number): readonly XingpanyeTpl[] => XingpanyeTpl.where({ page });
export const slotRow = (page: number, slot: number) => slotRowsOf(page).find(({ sort }) => sort === slot);

/** What all slots are opened with. */
export const unlockItem = (): number => XingpanyeTpl.peek(1)?.cost[0]?.dwBaseId ?? 0;

const byThreshold = onceFor((rows: readonly XingguangSkillTpl[]) => rows.toSorted((a, b) => a.lev - b.lev));

/** The lowest threshold first. */
export function skillRowsOf(page: number): readonly XingguangSkillTpl[] {
  return byThreshold(XingguangSkillTpl.where({ page }));
}

/** A page as others see it: only the slots that hold an astral. */
export const asShown = ({ page, slots: all }: stAstrolabePage): stAstralAble => ({
  page,
  slots: all.flatMap(({ slotid, astralid }) => (astralid ? { key: slotid, val: astralid } : [])),
});

const astralsOn = (page: stAstralAble): XingguangtiTpl[] => page.slots.flatMap(({ val }) => astralRow(val) ?? []);

export const totalLevel = (page: stAstralAble): number => astralsOn(page).reduce((sum, { lev }) => sum + lev, 0);

/** That of its lowest astral; 0 while a slot is empty. */
export function pageLevel(page?: stAstralAble): number {
  const levels = page ? astralsOn(page).map(({ lev }) => lev) : [];
  return levels.length < slotRowsOf(1).length ? 0 : Math.min(HIGHEST_LEVEL, ...levels);
}

const sumOf = (pages: readonly stAstralAble[], list: 'attr' | 'attr2') =>
  AttrType.combineAttrs(
    pages.flatMap(astralsOn).flatMap((astral) => astral[list]),
    [],
  );

export const flatAttrs = (pages: readonly stAstralAble[]): AttrEntry[] => sumOf(pages, 'attr');
export const getAttrPer = (pages: readonly stAstralAble[]): AttrEntry[] => sumOf(pages, 'attr2');

export function boostedAttrs(pages: readonly stAstralAble[]): AttrEntry[] {
  const boosts = AttrType.arr2Dic(getAttrPer(pages));
  return flatAttrs(pages).map(({ type, value }) => ({ type, value: value + (value * (boosts[type] ?? 0)) / WHOLE }));
}

/** Only the astrals up to its core count for it. */
function pageSkill(page: stAstralAble): Skill | [] {
  const placed = astralsOn(page);
  const core = placed.findIndex(({ actSkill }) => actSkill);
  const level = placed.slice(0, core + 1).reduce((sum, { lev }) => sum + lev, 0);
  const [dwBaseId, dwLevel] = skillRowsOf(page.page).findLast(({ lev }) => lev <= level)?.skill ?? [];
  return core >= 0 && dwBaseId && dwLevel ? { dwBaseId, dwLevel } : [];
}

/** All heroes of an owner have them. */
const skillsOfPages = onceFor((pages: readonly stAstralAble[]) => pages.flatMap(pageSkill));

export const chartBonus: Way = {
  name: '星盘',
  kind: AttrDisType.ALL_CARD,
  attrs: (_hero, { astrolabes = [] }) =>
    AttrType.combineAttrs(
      boostedAttrs(astrolabes),
      astrolabes.flatMap((page) => masterAttrs(EquipType.XINGPAN, pageLevel(page), page.page)),
    ),
  skills: (_hero, { astrolabes }) => (astrolabes ? skillsOfPages(astrolabes) : []),
};

/** One line of what an upgrade takes. Only the last can be short: it names what is needed, the others all that is held. */
interface AstralCost {
  dwBaseId: number;
  dwCount: number;
  isShort: boolean;
}

/** Copies that are missing are made of the level below, and so on down. */
export function cascade(id: number, held: (id: number) => number): { costs: AstralCost[]; passes: boolean } {
  const costs: AstralCost[] = [];
  let astral = astralRow(id);
  let need = astral?.cost[0]?.value ?? 0;
  while (astral && need) {
    const { dwBaseId, lev } = astral;
    const have = held(dwBaseId);
    if (have >= need) return { costs: [...costs, { dwBaseId, dwCount: need, isShort: false }], passes: true };
    if (lev === 1) costs.push({ dwBaseId, dwCount: need, isShort: true });
    else if (have) costs.push({ dwBaseId, dwCount: have, isShort: false });
    const lower = astralRow(dwBaseId - 1);
    astral = lower?.nextBaseId === dwBaseId ? lower : undefined;
    need = (need - have) * ((astral?.cost[0]?.value ?? 0) + 1);
  }
  return { costs, passes: false };
}
