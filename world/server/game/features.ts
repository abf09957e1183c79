import { advert } from './advert.ts';
import { bag } from './bag.ts';
import { campaign } from './campaign.ts';
import { cards } from './cards.ts';
import type { Feature } from './Feature.ts';
import { GMTool } from './GMTool.ts';
import { role } from './role.ts';
import { savedData } from './savedData.ts';

/** Everything that the game server can do, in the order in which a player who enters hears of it. */
export const features: Feature[] = [role, bag, savedData, advert, campaign, cards, GMTool];
