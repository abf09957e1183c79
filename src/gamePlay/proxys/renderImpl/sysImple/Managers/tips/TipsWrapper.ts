import { EquipType, ItemKind, ItemType } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { hasUse } from '../bag/bagRules.ts';
import { BadgeTip } from '../card/badge/BadgeTip.ts';
import type { GodHood } from '../card/godHood/GodHood.ts';
import { GodHoodTips } from '../card/godHood/GodHoodTips.ts';
import { CardEquipTips } from '../equip/CardEquipTips.ts';
import { GemTips } from '../gem/GemTips.ts';
import { ItemBatchUsePanel } from '../item/ItemBatchUsePanel.ts';
import type { Rune } from '../rune/Rune.ts';
import { RuneTips } from '../rune/RuneTips.ts';
import { GrimoiresTips } from '../talent/grimoires/GrimoiresTips.ts';
import { XingpanTips } from '../xingpan/XingpanTips.ts';
import { FragmentTips } from './FragmentTips.ts';
import { ItemTips } from './ItemTips.ts';
import { SelectTips } from './SelectTips.ts';
import { SkillTips } from './SkillTips.ts';

type Show = (item: Item, canOper: boolean) => void;

/** In the place of an action: the table wants the plain tip, whatever kind of item it is. */
const PLAIN_TIP = -1;

const plain: Show = (item, canOper) => ItemTips.getMe().openTips(item, canOper);
const gem: Show = (data, canOper) => GemTips.getMe().open({ tpl: data.gemTpl!, data }, canOper);

/** Which items have which tip. The first that fits decides. */
const TIPS: readonly (readonly [fits: (item: Item, canOper: boolean) => unknown, show: Show])[] = [
  [({ baseInfo }) => baseInfo!.gameActionId === PLAIN_TIP, plain],
  [({ isRune }) => isRune, (item) => showRune(item as Rune)],
  [ItemKind.isGem, gem],
  [ItemKind.isXingguagnti, ({ baseInfo }) => XingpanTips.getMe().open({ dwBaseId: baseInfo!.id }, false)],
  [ItemKind.isCardFragment, (item, canOper) => FragmentTips.getMe().openTips(item, canOper)],
  [ItemKind.isSelectItem, (item, canOper) => SelectTips.getMe().open(item, canOper)],
  [(item) => ItemKind.isEquip(item) && item.baseInfo!.subType === EquipType.TREASURE, plain], // as an item it is no hero's
  [ItemKind.isEquip, (equip, showBtn) => CardEquipTips.getMe().open({ equip, showBtn })],
  [
    ({ godHoodTpl, baseId }) => godHoodTpl?.type && baseId,
    (item, canOper) => GodHoodTips.getMe().open(item as GodHood, canOper),
  ],
  [({ grimoiresTpl }) => grimoiresTpl, (item, canOper) => GrimoiresTips.getMe().openItem(item, canOper)],
  [({ badgeTpl }) => badgeTpl?.quality, (item, canOper) => BadgeTip.getMe().openItem(item, canOper)],
  [(item, canOper) => canOper && isHeapToUse(item), (item) => ItemBatchUsePanel.getMe().batchUse(item)],
];

/** Always with its buttons, but for one that is listed among what a hero will give back, or just has. */
function showRune(rune: Rune): void {
  RuneTips.getMe().open(rune, !rune.cardOnlyId);
}

function isHeapToUse(item: Item): boolean {
  const { canBatch, fateID, type } = item.baseInfo!;
  const isHeap = (item.dwCount ?? 0) > 1 && !item.notInBag && !ItemTool.expired(item);
  return isHeap && canBatch !== 0 && !fateID && type !== ItemType.STAR_CHART && hasUse(item);
}

/** Finds the tip that suits an item. Everybody asks through `SItemTips`. */
export class TipsWrapper {
  showSkill(skill: Parameters<SkillTips['open']>[0]): void {
    SkillTips.getMe().open(skill);
  }

  showTips(item: Item, canOper = false): void {
    QueryTools.readItemTemplate(item);
    const show = TIPS.find(([fits]) => fits(item, canOper))?.[1] ?? plain;
    show(item, canOper);
  }
}
