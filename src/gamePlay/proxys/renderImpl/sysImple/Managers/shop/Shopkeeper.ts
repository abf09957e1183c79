import { Script } from '#engine';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';

const MODEL = 2601;

/** Lets the shopkeeper stand in a box for as long as that is on the stage. */
export class Shopkeeper extends Script {
  private figure?: ReturnType<typeof AvatarProxy.getUIRole>;

  override onEnable(): void {
    this.figure ??= this.owner.addChild(AvatarProxy.getUIRole({ szModel: MODEL }));
  }

  override onDisable(): void {
    this.figure?.dispose();
    this.figure = undefined;
  }
}
