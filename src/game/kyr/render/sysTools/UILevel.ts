import type { Sprite } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';

/** How far in front a panel stands. */
export const UILevel = {
  MAIN: 1,
  POP: 2,
  TIP: 3,

  /** The layer of a level; whoever names none pops up. */
  getUIStage(level: number): Sprite {
    if (level === UILevel.MAIN) return KYRRender.myMain;
    return level === UILevel.TIP ? KYRRender.myTips : KYRRender.myFloat;
  },
};
