/*
 * Takes the tour to the hub of modes with a single tap.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default { ways: { fuben: ['btnTrain'] } } satisfies Hint;
