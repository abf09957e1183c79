import { Script } from '#engine';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';

/** Lets the shopkeeper, or whoever else offers something, stand in a box for as long as that is on the stage. */
export class Shopkeeper extends Script {
  model = 2601;
  private figure?: ReturnType<typeof AvatarProxy.getUIRole>;

  override onEnable(): void {
    this.figure ??= this.owner.addChild(AvatarProxy.getUIRole({ szModel: this.model }));
  }

  override onDisable(): void {
    this.figure?.dispose();
    this.figure = undefined;
  }
}
