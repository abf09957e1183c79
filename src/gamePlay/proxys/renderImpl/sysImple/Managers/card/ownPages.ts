import { SysRef } from '../../SysRef.ts';
import { CardFrameManager } from './CardFrameManager.ts';

/** What the player has: a hero's page, the lists of heroes, the bag. Where these have ways to, they stay open below, so that he finds them again. */
export const ownPages = () => [SysRef.cardMain, CardFrameManager.getMe(), SysRef.bagManager];
