// What several windows show of a piece in the same way.

import type { Label, Sprite } from '#engine';
import type { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { ShownAttr } from '../attr/AttrCell.ts';
import { type Gear, inscriptionAttrs, scoreOf, strengthenAttrs, summed } from './gearRules.ts';
import type { Piece } from './pieces.ts';

interface AttrList {
  array: readonly unknown[];
}

export const whole = (attrs: readonly AttrEntry[]): AttrEntry[] => AttrType.getRoundAttrs(attrs, Math.floor);

/** Each attribute now and after a step. One that the step brings is 0 now. */
export function risesOf(now: readonly AttrEntry[], next: readonly AttrEntry[] = []): ShownAttr[] {
  const after = AttrType.arr2Dic(whole(next));
  const brought = next.map(({ type }) => ({ type, value: 0 }));
  return whole(summed(now, brought)).map((attr) => ({ ...attr, nextValue: after[attr.type] }));
}

export function showHead(
  head: { boxItem: ItemBox; labName: Label; labSlot: Label; labScore: Label },
  piece: Piece,
): void {
  head.boxItem.dataSource = piece;
  head.labName.text = piece.baseInfo!.name;
  head.labSlot.text = piece.equipInfo.typeName;
  head.labScore.text = String(scoreOf(piece));
}

export function showNamed(box: ItemBox, label: Label, piece: Piece | undefined): void {
  box.dataSource = piece;
  label.text = piece?.baseInfo?.name ?? '';
}

/** What strengthening and inscription give, each in a box that is only there while they give anything. */
export function showGloryGrowth(gear: Gear, strengthen: [Sprite, AttrList], inscription: [Sprite, AttrList]): void {
  for (const [[box, list], attrs] of [
    [strengthen, strengthenAttrs(gear)],
    [inscription, inscriptionAttrs(gear)],
  ] as const) {
    list.array = whole(attrs);
    box.visible = attrs.length > 0;
  }
}
