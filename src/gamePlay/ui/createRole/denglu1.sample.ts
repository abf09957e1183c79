/*
 * Stands one role figure on the `feet` of each of the two boxes, gives each its own scale and
 * turns the girl. Only `boxModel` gets the podium and has its light hidden.
 */
import type { Image } from '#engine';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import type { denglu1UI } from '../generated/denglu1UI.ts';

/** The two who may become the player. */
export default function fill({ boxMyModel, boxModel }: denglu1UI): void {
  const boy = boxMyModel.getChild('feet')!.addChild(AvatarProxy.getShadowUIRole({ szModel: 1002 }));
  const girl = boxModel.getChild('feet')!.addChild(AvatarProxy.getShadowUIRole({ szModel: 1001 }));
  girl.changeDir(1);
  boy.scale = 1.5;
  girl.scale = 1.35;
  boxModel.getChild<Image>('stand')!.skin = 'ui/denglu/podium.png';
  boxModel.getChild('light')!.visible = false;
}
