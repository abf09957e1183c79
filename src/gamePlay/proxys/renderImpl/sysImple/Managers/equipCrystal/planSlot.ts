import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SysRef } from '../../SysRef.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import type { HeroSlot } from '../card/cardMain/slots.ts';

function nameOfPlan(page: number): string {
  if (!page) return '选择培养方案';
  const plan = SysRef.levCrystalManager.getCrystalPlanByPage(page);
  return (plan?.page === page && plan.szname) || `方案${StrTools.uint2Chinese(page)}`;
}

/** The box that names the plan of a hero in the crystal, and leads to the editor. */
export const planSlot: HeroSlot = {
  show({ labPlanName }, card) {
    labPlanName.text = nameOfPlan(SysRef.levCrystalManager.getCardPlanByOnlyid(card.OnlyID));
    return isInCrystal(card);
  },
  tap: (card) => SysRef.equipCrystalManager.openPanel(card),
};
