// Who may not join a line-up, and why.

import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CardCamp } from '../CardCamp.ts';
import type { Card } from '../cardBase/Card.ts';
import type { FormatOptions } from './FormatOptions.ts';

export const Refusal = { FULL: 410, SAME_KIND: 412, NONE_FITS: 565, CANNOT_FIGHT: 723 } as const;

const ONE_CAMP_ONLY = 779;

export const isDead = ({ ext }: Card): boolean => ext !== undefined && ext.hpnow <= 0;

/** What a mode wants in which a single camp may fight. */
export function onlyCamp(camp: number): Pick<FormatOptions, 'desc' | 'banOn'> {
  const words = StrTools.toStr(ONE_CAMP_ONLY, [CardCamp.getName2(camp)]);
  return { desc: [{ desc: words }], banOn: ({ Camp }) => (Camp === camp ? undefined : words) };
}

/** How a hero stands in a contest that keeps heroes busy. */
export interface Duty {
  /** What it is busy with, as a picture. */
  state?: string;
  isBusy: boolean;
  actionsLeft: number;
  isSpent: boolean;
}
