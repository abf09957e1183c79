// What the windows of lords and vassals share.
import type { Box, Label, Sprite } from '#engine';
import type { stMap } from '#game/kyr/netconnection/command';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { FeatureTool } from '../feature/FeatureTool.ts';

/**
 * Takes a file name with its ending, such as a value of `Sign`.
 */
export const picture = (name: string): string => getFullResUrl('uiAtlasClip', 'dilao', name);

/** How somebody stands. */
export const Sign = { HELD: 'img_zt1.png', LORD: 'img_zt2.png', FREE: 'img_zt3.png' } as const;

/**
 * The defaults serve callers whose player came without a profile: the ids are then undefined and
 * count as 0.
 */
export function showFace(head: IconApe, border: IconApe, headId = 0, frameId = 0): void {
  head.resID = FeatureTool.getIcon(headId);
  FeatureTool.setCosPortBorder(border, frameId);
}

/** Fills `<Tribute/>` boxes, and hides those for which there is nothing. */
export function showTribute(boxes: readonly Sprite[], tribute: readonly stMap[]): void {
  // Boxes and tribute are paired by position: with three boxes and two lots, the third box is
  // hidden. Lots beyond the last box are not shown.
  for (const [i, box] of boxes.entries()) {
    const lot = tribute[i];
    box.visible = lot !== undefined;
    if (!lot) continue;
    // The item is asked for with a count of 1, since `amount` shows the real number.
    box.getChild<Box>('item')!.dataSource = ItemTool.querySrvItems([{ itemid: lot.key, itemcount: 1 }])[0];
    box.getChild<Label>('amount')!.text = StrTools.getCurrencyStr(Number(lot.val));
  }
}
