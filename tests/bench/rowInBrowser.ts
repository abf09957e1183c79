import { resolve } from 'node:path';
import type { Page } from 'playwright-core';
import { Hints, VETERAN } from '../../tools/tour/hints.ts';
import { outfit, Visit } from '../../tools/tour/Visit.ts';

/** Takes the veteran into the city in a browser, with a module of ours beside the game, and measures something there. */
export async function inBrowser<Result>(
  module: string,
  measure: (page: Page, visit: Visit) => Promise<Result>,
): Promise<Result> {
  const gear = await outfit([resolve(import.meta.dirname, module)]);
  try {
    const visit = await Visit.begin(gear, VETERAN, await Hints.load(), [112, 200]);
    await visit.enter();
    const page = gear.browser.contexts()[0]!.pages()[0]!;
    await page.evaluate('moreManagers().then(() => {})');
    const result = await measure(page, visit);
    await visit.end();
    return result;
  } finally {
    await gear.browser.close();
  }
}
