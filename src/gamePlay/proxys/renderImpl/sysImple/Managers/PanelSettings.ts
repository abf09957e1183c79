import type { Sprite } from '#engine';
import type { PanelManager } from '#game/kyr/render/PanelManager';

/** How a panel stands. One that says nothing pops up in the middle, darkens what lies behind it, and closes the others. */
export interface PanelSettings {
  /** The file with its own pictures, if it has any. */
  atlas?: string;
  /** It is seen before the pictures that all windows share have come, and uses none of them. */
  isFirst?: boolean;
  /** The function that has to be open, a `FunID`. Otherwise the panel says why it stays closed. */
  funcId?: number;
  /** Its opening closes no other panel: tips, confirmations. */
  free?: boolean;
  /** Whom its opening leaves open. */
  friends?: () => PanelManager[];
  /** Only a forced general close closes it. */
  special?: boolean;
  /**
   * It only tells what has happened, or holds what the player puts together: neither a lost line nor the end of what it was opened
   * from closes it.
   */
  standsAlone?: boolean;
  /** What it shows holds until midnight, which closes it with whatever was opened above it. */
  forToday?: boolean;
  /** It says how old things are, how long they last, or what time it is: every minute it is drawn again. */
  ages?: boolean;
  /** It is part of the furniture: it closes nobody, and nobody closes it. */
  fixUI?: boolean;
  /** It doesn't darken what lies behind it. */
  noShield?: boolean;
  /** Neither a tap beside it nor Escape closes it. */
  strict4Close?: boolean;
  /** It opens even during a battle that may not be left. */
  isGuideUI?: boolean;
  /** The layer of `KYRRender` that it stands on. */
  layer?: 'myMain' | 'myFloat' | 'myTips' | 'mainMask' | 'myAlert' | 'myStage';
  /** The box of another screen that it stands in, in place of a layer. */
  dock?: () => Sprite;
  /** `false` gives it a view of its own; otherwise all managers that name the same class share one. */
  single?: boolean;
}
