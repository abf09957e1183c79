/*
 * Turns the server's grimoire messages into items and sends the requests that concern them. A bag
 * message replaces the whole bag and then notifies the panels, which ask again for what they show.
 * Worn grimoires aren't stored here but derived from the hero's card at each call, so bag and
 * slots have separate sources.
 */
import type { pbMagicBookOperate, pbMaigcBookSync } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../../SysRef.ts';
import { getCard } from '../../card/bagQueries.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { isSlotOpen, SlotSystem, slotRows } from '../../fate/heroSlots.ts';
import type { FateGridTpl } from '../../fate/tpl/FateGridTpl.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { type Grimoire, type GrimoireSlot, initGrimoires } from './Grimoire.ts';
import { GrimoiresCmd, GrimoiresCode } from './GrimoiresCmd.ts';
import { GrimoiresTips } from './GrimoiresTips.ts';
import { isBook, wearObstacle } from './grimoireRules.ts';

/**
 * Adds the notice to the known calls, with no payload.
 */
declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    [GrimoiresCmd.GRIMOIRES_BAG_REFRESH]: undefined;
  }
}

/** Keeps the grimoires that no hero wears, and sends all that can be done with any. */
export class GrimoiresManager extends ManagerBase {
  bag: readonly Grimoire[] = [];

  override initManager(): void {
    this.listen(GrimoiresCmd.MSG_GRIMOIRES_BAG, this.updataBag);
    this.listen(GrimoiresCmd.RET_GRIMOIRES_OPERATE, ({ operate, ret }) => {
      SendMsgTools.msgByOper(GrimoiresCmd.RET_GRIMOIRES_OPERATE, ret);
      // The result is reported for every operation, but just a reset that succeeded closes the
      // tip.
      if (operate === GrimoiresCmd.GRIMOIRES_OPERATE_RESET && ret === GrimoiresCode.DONE)
        GrimoiresTips.getMe().closeIfAskedHere();
    });
  }

  private updataBag({ book }: pbMaigcBookSync): void {
    // The arrow function keeps map's index out of the second parameter, which expects a place on a
    // hero.
    this.bag = book.filter(isBook).map((one) => initGrimoires(one));
    SysRef.bagManager.refreshItems();
    SysRef.cardMain.redraw();
    // Listeners read the bag at once, so this has to follow its assignment.
    this.sendCall(GrimoiresCmd.GRIMOIRES_BAG_REFRESH);
  }

  // ---- what others ask ----

  get gridTpls(): readonly FateGridTpl[] {
    return slotRows(SlotSystem.GRIMOIRE);
  }

  /** Of anybody's hero. */
  slotsOf(card: Card): GrimoireSlot[] {
    // The index of the grid row is also the slot's position: row 2 pairs with card.grimoires[2]
    // and gives cardpos 2. An empty slot stays in the list without an itemObj, so callers may
    // index the result by pos.
    return this.gridTpls.map((gridTpl, pos) => {
      const book = card.grimoires[pos];
      const itemObj = isBook(book) ? initGrimoires(book, { cardonlyid: Number(card.OnlyID), cardpos: pos }) : undefined;
      return { lock: !isSlotOpen(gridTpl, card.hero), itemObj, pos, gridTpl, curCardOnlyId: card.OnlyID };
    });
  }

  wornBy(card: Card): Grimoire[] {
    // The empty array makes flatMap drop a slot without a grimoire: worn, empty, worn gives two
    // entries.
    return this.slotsOf(card).flatMap(({ itemObj }) => itemObj ?? []);
  }

  /** A grimoire as it is now, on the hero who wore it or in the bag. */
  latest({ onlyid, cardonlyid = 0 }: Grimoire): Grimoire | undefined {
    const wearer = getCard(cardonlyid);
    // One place is searched, never both: the wearer's slots if he is found, otherwise the bag. A
    // grimoire taken off a hero who is still there therefore gives undefined, even though the bag
    // has it.
    return (wearer ? this.wornBy(wearer) : this.bag).find((one) => one.onlyid === onlyid);
  }

  /** What the bag has for a slot of one of the player's heroes. */
  candidatesFor({ gridTpl, curCardOnlyId = 0 }: GrimoireSlot): Grimoire[] {
    const card = getCard(curCardOnlyId);
    // Both branches give a new array, which callers may sort.
    return card ? this.bag.filter((book) => !wearObstacle(book, gridTpl, card.grimoires)) : [];
  }

  // ---- requests ----

  wear({ onlyid }: Grimoire, { curCardOnlyId, pos }: GrimoireSlot): void {
    this.operate(GrimoiresCmd.GRIMOIRES_OPERATE_EQUIP, { onlyid, cardonlyid: Number(curCardOnlyId), cardpos: pos });
  }

  takeOff({ cardonlyid, cardpos }: Grimoire): void {
    // The 0 in place of an onlyid is what empties the slot.
    this.operate(GrimoiresCmd.GRIMOIRES_OPERATE_EQUIP, { onlyid: 0, cardonlyid, cardpos });
  }

  levelUp(book: Grimoire, copies: readonly number[]): void {
    this.operate(GrimoiresCmd.GRIMOIRES_OPERATE_LVUP, { ...placeOf(book), costonlyid: [...copies] });
  }

  reset(book: Grimoire): void {
    // At level 1 nothing is sent and the caller isn't told.
    if (book.lv > 1) this.operate(GrimoiresCmd.GRIMOIRES_OPERATE_RESET, placeOf(book));
  }

  private operate(operate: number, fields: Partial<pbMagicBookOperate>): void {
    this.request(GrimoiresCmd.REQ_GRIMOIRES_OPERATE, { operate, ...fields });
  }
}

/** A worn one is named by its slot. */
const placeOf = ({ onlyid, cardonlyid, cardpos }: Grimoire) => (cardonlyid ? { cardonlyid, cardpos } : { onlyid });
