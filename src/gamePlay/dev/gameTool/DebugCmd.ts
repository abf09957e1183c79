import { stopwatch } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';

export const DebugCmd = {
  /** What the server has worked out for a hero, to hold against the client's own sums. */
  RET_ATTRS: '7.6',

  /** Times a function over some arguments. */
  checkON<Param>(func: (param: Param) => unknown, params: readonly Param[]): void {
    const start = stopwatch();
    for (const param of params) func(param);
    AlertBox.show('提示', `${Math.round(stopwatch() - start)}ms`);
  },
} as const;
