/**
 * Types a synchronous lookup: its result is a plain string, never undefined.
 */
export function findChromium(options?: { install?: boolean }): string;
