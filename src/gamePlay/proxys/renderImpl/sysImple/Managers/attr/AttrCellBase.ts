import { Box, type Image, type Label } from '#engine';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';

/** The colour of a value that the next step leaves as it is. */
export const UNCHANGED = '#f4f4f4';

/** A cell that shows one attribute. It has no layout of its own: it fills the children that it finds, by their names. */
export abstract class AttrCellBase<Entry> extends Box<Entry | null> {
  protected override showData(entry: Entry | null): void {
    if (entry) this.showAttr(entry);
  }

  protected abstract showAttr(entry: Entry): void;

  protected write(name: string, text: string): Label | undefined {
    const label = this.getChild<Label>(name);
    if (label) label.text = text;
    return label;
  }

  protected showIcon(type: number, name = 'imgIcon'): void {
    const image = this.getChild<Image>(name);
    const icon = type > 0 && AttrType.getTpl(type)?.icon ? AttrType.getSimbolRes(type) : '';
    if (image instanceof IconApe) image.resID = icon;
    else if (image) image.skin = icon && getFullResUrl('icon', icon);
  }

  /** Puts a child behind the last sign of a label, if the layout has both. */
  protected placeAfter(name: string, labelName: string, gap: number): void {
    const child = this.getChild(name);
    const label = this.getChild<Label>(labelName);
    if (!child || !label) return;
    child.left = (child.parent === label ? 0 : label.leftEdge) + label.textWidth + gap;
  }
}

/** The name before a value; narrow rows have room for two signs. */
export function captionOf(type: number, twoWord = false): string {
  return `${AttrType.toName(type).slice(0, twoWord ? 2 : undefined)}：`;
}

/** What the next step adds. */
export function gainOf({ type, value }: AttrEntry, nextValue: number): string {
  return `+${AttrType.toStr(type, nextValue - value)}`;
}
