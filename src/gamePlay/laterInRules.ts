import type { Built } from './generated/Built.ts';
import type { features } from './proxys/renderImpl/sysImple/features.ts';

type Features = typeof features;
type There<Name extends string> = `${Name} is there now: use it`;

/** The name itself while there is nothing of that name, and otherwise what the compiler is to say. */
export type Missing<Name extends string> = Name extends keyof Features
  ? Features[Name] extends undefined
    ? Name
    : There<Name>
  : Name extends Built
    ? There<Name>
    : Name extends Capitalize<Name>
      ? Name
      : `${Name} is no name in SysRef, and no class`;

/** `later` without its tap, and so without the engine: for the rules that the world shares. See `later.ts`. */
export function later<Name extends string>(name: Missing<Name>): undefined;
export function later<Name extends string, Value>(name: Missing<Name>, meanwhile: Value): Value;
export function later(_name: string, meanwhile?: unknown): unknown {
  return meanwhile;
}
