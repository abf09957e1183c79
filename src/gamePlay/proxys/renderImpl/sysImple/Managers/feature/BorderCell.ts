/*
 * Draws a head frame around the player's own icon, both grey while the frame isn't active, with a
 * mark on the one in use.
 */
import { BorderCellUI } from '#ui/cells/BorderCellUI';
import type { BorderEntry } from './BorderSetManager.ts';
import { FeatureTool } from './FeatureTool.ts';

export class BorderCell extends BorderCellUI<BorderEntry> {
  protected override showData({ tpl, active, inUse }: BorderEntry): void {
    FeatureTool.setCosPortBorder(this.imgBorder, tpl.id);
    this.imgHead.resID = FeatureTool.getMyIcon();
    this.imgHead.gray = this.imgBorder.gray = !active;
    this.Imguse.visible = inUse;
    this.labName.text = tpl.name;
  }
}
