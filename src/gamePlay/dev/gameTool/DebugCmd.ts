/*
 * Runs a function once for each argument and shows the total time in a box; promises aren't
 * awaited.
 */
import { stopwatch } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';

export const DebugCmd = {
  /** Times a function over some arguments. */
  checkON<Param>(func: (param: Param) => unknown, params: readonly Param[]): void {
    const start = stopwatch();
    for (const param of params) func(param);
    AlertBox.show('提示', `${Math.round(stopwatch() - start)}ms`);
  },
} as const;
