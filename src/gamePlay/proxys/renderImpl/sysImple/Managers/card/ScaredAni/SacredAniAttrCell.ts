/*
 * Draws one attribute of a beast and, where a next value is given, the change towards it. The
 * helpers `asBoost` and `amountOf` settle how boosts are named and how amounts are written, for
 * this cell and for the cells that list whole grades.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { YYBling } from '#game/kyr/render/sysTools/YYBling';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { SacredAniAttrCellUI } from '#ui/cells/SacredAniAttrCellUI';

export interface BeastAttr extends AttrEntry {
  name?: string;
  /** In ten-thousandths, whatever its type. */
  isPercent?: boolean;
  nextValue?: number;
  isObserve?: boolean;
  color?: string;
}

const BOOST_OF = 1023;
const PLAIN = '#f4f4f4';
const CHANGE = { up: ['#3B9063', 'img_jt12.png'], down: ['#ff0000', 'img_jt11.png'] } as const;
const GAP = 8;

/** A grade's boost of what the level gives. */
export const asBoost = <Entry extends AttrEntry>(entry: Entry): Entry & BeastAttr => ({
  ...entry,
  name: StrTools.toStr(BOOST_OF) + AttrType.toName(entry.type),
  isPercent: true,
});

/**
 * A boost of 250 becomes "2.5%"; other amounts are written as their type demands.
 */
export const amountOf = ({ type, isPercent }: BeastAttr, value: number): string =>
  isPercent ? `${(value / 100).toFixed(1)}%` : AttrType.toStr(type, value);

/** What a beast gives, perhaps with what its next step adds. */
export class SacredAniAttrCell extends SacredAniAttrCellUI<BeastAttr> {
  protected override showData(entry: BeastAttr): void {
    const { labName, labAttr, boxAddAttr } = this;
    // Without a next value the two are equal, and the change stays hidden.
    const { type, value, nextValue = value } = entry;
    this.imgIcon.skin = getFullResUrl('icon', AttrType.getSimbolRes(type));
    labName.text = entry.name ?? AttrType.toName(type);
    labAttr.text = amountOf(entry, value);
    labAttr.color = entry.color ?? PLAIN;
    // The texts must be set before this, since each position depends on the width of the text to
    // its left.
    labAttr.x = labName.x + labName.textWidth + GAP;
    boxAddAttr.x = labAttr.x + labAttr.textWidth + GAP;
    boxAddAttr.visible = nextValue !== value && !entry.isObserve;
    // The else branch matters when a cell is drawn again with other data: it ends the effect that
    // an earlier entry registered.
    if (boxAddAttr.visible) YYBling.register(boxAddAttr);
    else YYBling.unregister(boxAddAttr);
    const [color, arrow] = nextValue > value ? CHANGE.up : CHANGE.down;
    this.imgAddArrow.skin = getFullResUrl('uiACBase', arrow);
    // Shows the difference and not the new total: 100 rising to 130 shows the amount for 30. A
    // fall passes a negative amount.
    this.labAddAttr.text = amountOf(entry, nextValue - value);
    this.labAddAttr.color = color;
  }
}
