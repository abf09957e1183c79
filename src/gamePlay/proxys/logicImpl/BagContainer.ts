import { ItemContainer } from './ItemContainer.ts';

/** The player's bag. More cells can be bought, up to a limit. */
export class BagContainer extends ItemContainer {
  ybGrid = 0;
  canMaxGrid = 0;
}
