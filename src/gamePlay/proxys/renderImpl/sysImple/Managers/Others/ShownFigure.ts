import type { Sprite } from '#engine';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';

/** A place in a panel where one figure stands at a time. */
export class ShownFigure {
  private figure?: PlayerUIRole;
  private model?: number;

  constructor(private readonly box: Sprite) {}

  /** Without a model it is empty. */
  show(model?: number): void {
    if (model === this.model) return;
    this.model = model;
    this.figure?.destroy();
    this.figure = model ? this.box.addChild(AvatarProxy.getUIRole({ szModel: model })) : undefined;
  }
}
