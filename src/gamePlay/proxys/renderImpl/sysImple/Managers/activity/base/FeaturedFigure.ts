import type { Sprite } from '#engine';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { ModelType } from '#gamePlay/proxys/logicImpl/ModelType';

/** The figure of an event's hero. It is made anew only when another one takes its place. */
export class FeaturedFigure {
  private shown?: { model: number; role: PlayerUIRole };

  show(box: Sprite, model = 0): void {
    if (model === this.shown?.model) return;
    this.shown?.role.dispose();
    this.shown = model ? { model, role: box.addChild(ModelType.createUIModel(model)) } : undefined;
  }
}
