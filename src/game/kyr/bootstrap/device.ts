/**
 * Works out the kind of device once, from the browser's user agent; without a navigator it counts
 * as a PC.
 */
const { userAgent = '', maxTouchPoints = 0 } = globalThis.navigator ?? {};

/**
 * An iPad may call itself a Macintosh; more than one touch point gives it away.
 */
const ios = /iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1);
const android = /Android/.test(userAgent);

/** On what the game runs. */
export const device = {
  ios,
  android,
  pc: !ios && !android && !/Mobile/.test(userAgent),
  chrome: /Chrome/.test(userAgent),
};
