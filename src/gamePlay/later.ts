import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { type Missing, later as mark } from './laterInRules.ts';

/**
 * Marks what waits for a feature that isn't built yet, by its name in `SysRef` or, for whatever has none there, by its
 * class. It stops compiling once that exists, so whoever builds it is told what is left to wire; `npm run later` lists it
 * beforehand.
 *
 *     later('ItemGetPanel');                         // until then nothing happens
 *     const floor = later('practiceTower', 0);       // until then it is this
 *     const boss = later('worldBoss') as WorldBoss | undefined;
 *     later.tap('SkillTips');                        // the player has asked for it, and is told
 *
 * A manager that is only opened or closed needs none: `SysRef.openMe('shopManager')` works as soon as there is one.
 * Rules that the world shares import it from `laterInRules.ts`, which doesn't bring the engine along.
 */
export const later = Object.assign(mark, {
  tap: <Name extends string>(_name: Missing<Name>): void => SendMsgTools.notYet(),
});
