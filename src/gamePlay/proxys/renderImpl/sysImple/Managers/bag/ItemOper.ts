import { KYRRender } from '#game/kyr/render/KYRRender';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { isMeant } from '../../isMeant.ts';
import { GameAction } from '../Others/GameAction.ts';

/** The first number that is an action; 1 and below are none. */
const FIRST_ACTION = 2;

/** Uses items of the bag. */
export const ItemOper = {
  /** Some items lead somewhere, all others are used up on the spot. */
  useItem(item?: Item | null): void {
    const action = item?.baseInfo?.gameActionId;
    if (action === undefined) return;
    if (action >= FIRST_ACTION) GameAction.doAction(action, { itemId: item!.dwBaseId, isHeld: true });
    else ItemOper.executeItemRequest(item!);
  },

  executeItemRequest({ i64Id }: Item): void {
    if (isMeant()) KYRRender.logicLeader.handleUICommand('logicItemUseReq', { i64Id });
  },
};
