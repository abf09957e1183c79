import { Button, Image, Sprite, type View } from '#engine';

/** A screen above everything else, until its own button, the one that it gets otherwise, or a tap beside it closes it. */
export class ScreenWindow extends Sprite {
  constructor(view: View) {
    super();
    Object.assign(this, { left: 0, right: 0, top: 0, bottom: 0 });
    const veil = this.addChild(new Image());
    Object.assign(veil, { skin: 'ui/baseUI/img_heidi.png', left: 0, right: 0, top: 0, bottom: 0 });
    veil.on('tap', this, this.destroy);
    this.addChild(view);
    view.centerX = 0;
    // what fills the design's height fills the stage as well
    if (view.height < 1334) view.centerY = 0;
    else Object.assign(view, { top: 0, bottom: 0 });
    const own = view.getChild('btnClose');
    const close = own?.visible ? own : this.addChild(new Button());
    if (close !== own) Object.assign(close, { skin: 'ui/baseUI/round-close.png', right: 16, bottom: 16 });
    close.on('tap', this, this.destroy);
  }
}
