import { type Sprite, tween } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemGetBoxUI } from '#ui/cells/ItemGetBoxUI';

export interface Obtained extends Item {
  /** It hasn't been shown yet. */
  aniPlay?: boolean;
}

const BLOOM = 1011;

/** What has just come lands in its place. */
export function land(node: Sprite): void {
  node.scale = 1.2;
  tween(node, { scale: 1 }, 100, { replace: true });
}

/** One of the things that the player has just got. */
export class ItemGetBox extends ItemGetBoxUI<Obtained> {
  protected override showData(item: Obtained): void {
    this.boxIcon.dataSource = item;
    this.labName.text = StrTools.getTrumWords(item.baseInfo!.name, 5, '...', 6);
    if (!item.aniPlay) return;
    item.aniPlay = false;
    land(this.boxIcon);
    ResGetTools.playSkEffect(this.boxBloom, BLOOM);
  }
}
