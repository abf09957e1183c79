// Who may not join a line-up, and why.

import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SysRef } from '../../../SysRef.ts';
import { DragonVeinData } from '../../dragonVein/DragonVeinData.ts';
import { CardCamp } from '../CardCamp.ts';
import type { Card } from '../cardBase/Card.ts';
import { FmtType } from './FmtType.ts';
import type { FormatOptions } from './FormatOptions.ts';
import { towerCamp } from './formatRules.ts';

export const Refusal = {
  FULL: 410,
  SAME_KIND: 412,
  CANNOT_FIGHT: 723,
  CAMP_ONLY: 779,
  JOB_BANNED_AT_STAGE: 2074,
  JOB_BANNED_IN_AREA: 2075,
} as const;

export const isDead = ({ ext }: Card): boolean => ext !== undefined && ext.hpnow <= 0;

/** What the type of a line-up has against a hero's camp or job, in words. */
export function banOn({ Camp, Job }: Card, type: number, { opencamp, desc }: FormatOptions): string | undefined {
  const only = type === FmtType.CAMP_PRACTICE ? opencamp : towerCamp(type);
  if (typeof only === 'number' && only !== Camp) return StrTools.toStr(Refusal.CAMP_ONLY, [CardCamp.getName2(only)]);
  if (type === FmtType.ABYSM_ATT && Job === opencamp) return StrTools.toStr(Refusal.JOB_BANNED_AT_STAGE);
  if (type === FmtType.ABYSM_ASS && Job === opencamp) return StrTools.toStr(Refusal.JOB_BANNED_IN_AREA);
  if (type === FmtType.DUAN_COMPETITION && [opencamp].flat().includes(Camp)) {
    return desc?.[0]?.desc ?? StrTools.toStr(Refusal.CANNOT_FIGHT);
  }
  return undefined;
}

/** Whether the divine pillar keeps a hero out. */
export function isShutOut(card: Card, type: number): boolean {
  // its `isForbid` is true for those who may fight
  return type === FmtType.GODCAST && !SysRef.godCastManager.isForbid(card);
}

/** How a hero stands in the contest for the mines, or in the guild war. */
export interface Duty {
  /** What it is busy with, as a picture. */
  state?: string;
  isBusy: boolean;
  actionsLeft: number;
  isSpent: boolean;
}

export function dutyOf({ draVein, clanWar }: Card): Duty | undefined {
  const on = draVein ?? clanWar;
  if (!on) return undefined;
  const actionsLeft = (on.maxVal ?? 0) - (on.resVal ?? 0);
  const needed = (draVein && DragonVeinData.getMineTpl()?.heroAction) ?? 1;
  const isSpent = actionsLeft < needed;
  const isBusy = Boolean(on.lock || on.forbid || draVein?.assist);
  const state = draVein
    ? (draVein.lock && 'ing_zhushou.png') || (draVein.assist && 'ing_gongmin.png')
    : (on.lock && 'img_zhuangtai2.png') || (clanWar?.dispatch && 'img_zhuangtai1.png');
  return { state: state || undefined, isBusy, actionsLeft: Math.max(0, actionsLeft), isSpent };
}
