// How the windows of gems show a gem.

import type { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';

/** An icon without its count, whose taps go to what lies behind it. */
export function showPlain(box: ItemBox, { dwBaseId }: Pick<Item, 'dwBaseId'>): void {
  box.dataSource = { dwBaseId };
  box.icon!.canOperate = false;
}

export const allAttrsOf = ({ attrs, speAttr }: GemTpl): AttrEntry[] => [...attrs, ...speAttr];

export const bonusText = ({ type, value }: AttrEntry): string => `+${AttrType.toStr(type, value)}`;
