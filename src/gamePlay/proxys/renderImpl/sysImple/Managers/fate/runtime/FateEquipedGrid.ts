/*
 * Draws a slot of a hero as locked, empty or filled, and answers a tap to match. A worn fate opens
 * its tips, a locked slot says what it still wants, and a free one opens the bag to choose from.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { FateEquipedGridUI } from '#ui/cells/FateEquipedGridUI';
import { MyLogicData } from '../../../../MyLogicData.ts';
import { CardTool } from '../../card/CardTool.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { isInCrystal, tellOfCrystal } from '../../card/cardBase/holds.ts';
import { FateChangeBag } from '../FateChangeBag.ts';
import type { FateEntry } from '../FateEntry.ts';
import { FateTips, TipPos } from '../FateTips.ts';
import type { FateGridTpl } from '../tpl/FateGridTpl.ts';

interface FateSlot {
  card: Card;
  row: FateGridTpl;
  lock: boolean;
  entry?: FateEntry;
  tip?: boolean;
}

/**
 * Ids of messages: the first is filled in with a day, the second with a star.
 */
const Opens = { ON_DAY: 47, AT_STAR: 367 } as const;

const isTooEarly = ({ day }: FateGridTpl) => MyLogicData.data!.openSrvDay < day;

/** One of a hero's six slots. */
export class FateEquipedGrid extends FateEquipedGridUI<FateSlot> {
  protected override showData({ card, row, lock, entry, tip = false }: FateSlot): void {
    this.showFate(entry ?? null);
    // A fate that is worn hides the lock, even if the slot counts as locked.
    this.lock.visible = this.lockDesc.visible = lock && !entry;
    // the day comes by itself, and alone it opens nothing
    this.lockDesc.text = card.Star < row.star ? `${row.star}星开启` : `第${row.day}天开启`;
    // what a hero in the crystal wears comes with its plan
    const inCrystal = isInCrystal(card);
    this.imgAdd.visible = !lock && !entry && !inCrystal && CardTool.openCardCanOper();
    this.crystal.visible = entry !== undefined && inCrystal;
    this.tip.visible = tip;
  }

  /**
   * The order matters, as each branch relies on those before it. For a slot that wants star 9 and
   * day 3, a hero with 9 stars on day 2 is told the day, one with 8 on day 3 the star, and one
   * with 8 on day 2 both. On a card that can't be operated only a worn fate reacts.
   */
  protected override tapped(): void {
    const { card, row, lock, entry } = this.dataSource!;
    const isOwn = CardTool.openCardCanOper();
    if (entry) FateTips.getMe().open({ data: entry, pos: isOwn ? TipPos.WORN : TipPos.NOWHERE, onlyid: card.OnlyID });
    else if (!isOwn) return;
    else if (lock && card.Star >= row.star) SendMsgTools.msgByID(Opens.ON_DAY, [row.day]);
    else if (lock && !isTooEarly(row)) SendMsgTools.msgByID(Opens.AT_STAR, [row.star]);
    else if (lock) SendMsgTools.message(`开服第${row.day}天起，英雄达到${row.star}星即可开启`);
    else if (isInCrystal(card)) tellOfCrystal();
    else FateChangeBag.getMe().open({ info: { OnlyID: card.OnlyID }, index: row.gid + 1 });
  }
}
