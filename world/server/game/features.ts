import { campaign } from './campaign.ts';
import type { Feature } from './Feature.ts';
import { role } from './role.ts';

/** Everything that the game server can do, in the order in which a player who enters hears of it. */
export const features: Feature[] = [role, campaign];
