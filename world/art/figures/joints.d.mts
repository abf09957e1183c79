/** The value of a row of keys at a moment from 0 to 1. */
export function track(keys: number[], moment: number): number;
