import { type Control, Image, pointer, type Sprite, stage, TextInput } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { KYRRender } from './KYRRender.ts';
import { panelOf } from './layers.ts';

/** How far below the panel the middle of the hint stands that a tap beside it closes it. */
export const HINT_GAP = 38;

/** Darkens what lies behind the window that the player sees, and keeps his taps from it. */
export class Shield extends Image {
  private readonly hint = new Image();
  /** The panel that a tap beside it closes. */
  private closing?: Control;

  constructor() {
    super();
    this.name = 'uiShield';
    this.mouseEnabled = true;
    this.hint.name = 'imgCloseTip';
    this.hint.centerX = 0;
    this.hint.anchorY = 0.5;
    this.addChild(this.hint);
    // beside a window in which he writes, a player puts away the keyboard, as on any phone, and not his words
    this.on('press', this, () => {
      if (TextInput.focused?.text) pointer.cancelTap();
    });
    stage.on('resize', this, this.fitStage);
    this.fitStage();
  }

  set isDark(dark: boolean) {
    this.skin = dark ? getFullResUrl('uiACBase', 'img_heidi.png') : getFullResUrl('uiCommon', 'img_maskdi.png');
  }

  /** Lies right beneath the topmost of these panels, and leaves with the last. */
  lieBeneath(panels: readonly Sprite[]): void {
    const layer = KYRRender.myFloat;
    const top = layer.children.filter((child) => child !== this).findLastIndex((child) => panels.includes(child));
    if (top < 0) this.removeSelf();
    else layer.addChildAt(this, top);
  }

  /** Says below a panel that a tap beside it closes it; without one, nothing. */
  showHint(panel?: Control): void {
    const { hint, closing } = this;
    hint.visible = panel !== undefined;
    this.closing = panel;
    if (!panel) return;
    const { y } = panel.toNode({ x: 0, y: panel.height }, this);
    // who goes on tapping where a button of it was doesn't mean to close it
    if (panel === closing && y + HINT_GAP < hint.y) this.renew();
    hint.skin = getFullResUrl('uiACBase', 'tx_close.png');
    hint.y = y + HINT_GAP;
  }

  /** Whether this is a part of the main screen, or of a panel that lies behind it. */
  isOver(node: Sprite): boolean {
    if (!this.parent) return false;
    const panel = panelOf(node);
    const { children } = this.parent;
    if (panel.parent !== this.parent) return panel.parent === KYRRender.myMain;
    return children.indexOf(panel) < children.indexOf(this);
  }

  /** Covers the layer also where that keeps clear of the device's bars. */
  private fitStage(): void {
    const { myFloat } = KYRRender;
    this.centerX = 0;
    this.y = myFloat.clip?.y ?? myFloat.pivotY;
    this.size(stage.width + 10, stage.height / myFloat.scaleY);
  }
}
