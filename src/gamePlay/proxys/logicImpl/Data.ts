import type { Id } from '#game/kyr/netconnection/Id';
import type { VIPTpl } from '#game/resource/pattern/VIPTpl';
import { BagContainer } from './BagContainer.ts';
import { ItemContainer } from './ItemContainer.ts';
import { Role } from './Role.ts';
import { ServerClock } from './ServerClock.ts';
import { Wealth } from './Wealth.ts';

/**
 * All that the player has and is, as the server has it. There is one for the life of the page: `MyLogicData.data`. Only
 * messages of the server change it, and every change is told by a call, see `UINotice`.
 */
export class Data extends ServerClock {
  readonly mainRole = new Role();
  readonly wealth = new Wealth();
  readonly bag = new BagContainer();
  readonly vault = new ItemContainer();
  readonly equipment = new ItemContainer();
  readonly cardEquipment = new ItemContainer();
  /** Missing until the server has told the VIP level. */
  vipTpl: VIPTpl | null = null;

  OnlyId: Id = 0;
  /** The days since the role was made, as the server counts them: on the first it is 0. */
  createRoleDay = 0;
  /** How often the role was renamed. */
  RenameTime = 0;
  worldLev = 0;
  /** The highest star that any hero of the player's has ever had. */
  maxStar = 0;
  /** The server's platform by name and number, and its zone. */
  PlatForm: { platform: string; zoneid: number } | null = null;
  PfID = 0;
  /** The bag of heroes: its cells, and how many enlargements were bought. */
  BagSize = 0;
  BagBuyTime = 0;
  /** The event runs in which touching gold gives more. */
  IsPointGold = false;

  isMyRole(tmpId: number): boolean {
    return tmpId === this.mainRole.tmpID;
  }
}
