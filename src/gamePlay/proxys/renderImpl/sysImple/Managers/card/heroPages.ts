import { SysRef } from '../../SysRef.ts';
import { CardFrameManager } from './CardFrameManager.ts';

/** A hero's page, and the lists of heroes. Where they have ways to, they stay open below, so that the player finds them again. */
export const heroPages = () => [SysRef.cardMain, CardFrameManager.getMe()];
