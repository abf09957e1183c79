import type { yingxiongxinxiUI } from '#ui/yingxiongxinxiUI';
import { SysRef } from '../../../SysRef.ts';
import { planSlot } from '../../equipCrystal/planSlot.ts';
import type { Card } from '../cardBase/Card.ts';

/** A box on the page of levels that another feature fills. */
export interface HeroSlot {
  /** Fills it; gives whether this hero has it at all. */
  show(view: yingxiongxinxiUI, card: Card): boolean;
  tap(card: Card): void;
  /** Whether it lights the dot of the page. */
  hasTip?(card: Card): boolean;
}

export const slots = (): Record<'boxJewel' | 'boxGodHood' | 'boxPlan', HeroSlot | undefined> => ({
  boxJewel: SysRef.jewelMan,
  boxGodHood: SysRef.godhoodManager,
  boxPlan: planSlot,
});
