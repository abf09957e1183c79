import { KYRRender } from '#game/kyr/render/KYRRender';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { Item } from './Item.ts';

/** What an item's action in the tables leads to. */
type Action = (action: number, item?: Item) => void;

/** The first number that is an action; 1 and below are none. */
const FIRST_ACTION = 2;

/** Uses items of the bag. */
export const ItemOper = {
  /** Actions that the tables name enter themselves here once they exist. */
  doAction: (() => SendMsgTools.notYet()) as Action,

  /** Some items lead somewhere, all others are used up on the spot. */
  useItem(item?: Item | null): void {
    const action = item?.baseInfo?.gameActionId;
    if (action === undefined) return;
    if (action >= FIRST_ACTION) ItemOper.doAction(action, item!);
    else ItemOper.executeItemRequest(item!);
  },

  executeItemRequest({ i64Id }: Item): void {
    KYRRender.logicLeader.handleUICommand('logicItemUseReq', { i64Id });
  },
};
