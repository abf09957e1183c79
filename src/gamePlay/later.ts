import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { Built } from './generated/Built.ts';
import type { features } from './proxys/renderImpl/sysImple/features.ts';

type Features = typeof features;
type There<Name extends string> = `${Name} is there now: use it`;

/** The name itself while there is nothing of that name, and otherwise what the compiler is to say. */
type Missing<Name extends string> = Name extends keyof Features
  ? Features[Name] extends undefined
    ? Name
    : There<Name>
  : Name extends Built
    ? There<Name>
    : Name extends Capitalize<Name>
      ? Name
      : `${Name} is no name in SysRef, and no class`;

/**
 * Marks what waits for a feature that isn't built yet, by its name in `SysRef` or, for whatever has none there, by its
 * class. It stops compiling once that exists, so whoever builds it is told what is left to wire; `npm run later` lists it
 * beforehand.
 *
 *     later('ItemGetPanel');                         // until then nothing happens
 *     const floor = later('practiceTower', 0);       // until then it is this
 *     const guides = later('guideManager') as Guides | undefined;
 *     later.tap('SkillTips');                        // the player has asked for it, and is told
 *
 * A manager that is only opened or closed needs none: `SysRef.openMe('shopManager')` works as soon as there is one.
 */
export function later<Name extends string>(name: Missing<Name>): undefined;
export function later<Name extends string, Value>(name: Missing<Name>, meanwhile: Value): Value;
export function later(_name: string, meanwhile?: unknown): unknown {
  return meanwhile;
}

later.tap = <Name extends string>(_name: Missing<Name>): void => SendMsgTools.notYet();
