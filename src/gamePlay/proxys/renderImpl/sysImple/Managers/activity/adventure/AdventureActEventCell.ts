/*
 * Draws one kind of square with its preview, and for the kinds in `STORED` a button with the
 * number kept. The button either opens the stored event or first asks the server to activate it,
 * and the answer to that opens it in the board's manager.
 */
import type { stDiceEvent } from '#game/kyr/netconnection/command';
import { AdventureActEventCellUI } from '#ui/cells/AdventureActEventCellUI';
import { SysRef } from '../../../SysRef.ts';
import { DiceOpt, STORED } from './AdventureCmd.ts';
import type { AdventureTpl } from './AdventureTpl.ts';
import { getEventRes } from './squares.ts';

const ROOM_FOR_ITEMS = { besideButton: 342, alone: 486 };

export interface StoredEvent {
  tpl: AdventureTpl;
  eventInfo?: stDiceEvent;
}

/** A kind of square, and how many of it wait to be taken up. */
export class AdventureActEventCell extends AdventureActEventCellUI<StoredEvent> {
  override onAwake(): void {
    this.oper.on('tap', this, () => {
      const { adventure } = SysRef.adventureMain;
      // A tap can rely on `eventInfo`, as the button is disabled while the count is 0 or there is
      // no entry.
      const { type, isalive } = this.dataSource!.eventInfo!;
      if (isalive) adventure.openEventPanel(type, { iscraze: true });
      else adventure.reqEvent(type, true, DiceOpt.ACTIVATE);
    });
  }

  protected override showData({ tpl, eventInfo }: StoredEvent): void {
    const isKept = STORED.includes(tpl.eventType);
    this.txtDesc.text = tpl.desc;
    this.imgIcon.skin = getEventRes(tpl.eventType);
    // Without the button the items get its room too, 486 instead of 342.
    this.listDesc.width = isKept ? ROOM_FOR_ITEMS.besideButton : ROOM_FOR_ITEMS.alone;
    this.listDesc.array = tpl.rwdPreview;
    const count = eventInfo?.count ?? 0;
    this.oper.visible = isKept;
    this.imgCnt.visible = isKept && count > 0;
    this.labCnt.text = count;
    this.oper.disabled = !count;
  }
}
