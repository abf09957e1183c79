import { readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { buildSync } from 'esbuild';
import { chromium, type Page } from 'playwright-core';
import { launchOptions } from './chromium.mjs';

const ROOT = resolve(import.meta.dirname, '../..');
const STYLE = 'html, body, canvas { margin: 0; width: 100%; height: 100%; display: block }';

/**
 * Opens an empty page with a canvas in Chromium, runs a module of ours there, and serves it the packed world at "/res/".
 * For what has to be looked at or measured without the whole game. Close it with `page.context().browser()?.close()`.
 */
export async function openPage(module: string, viewport: { width: number; height: number }): Promise<Page> {
  const built = buildSync({
    entryPoints: [resolve(ROOT, module)],
    absWorkingDir: ROOT,
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
  });
  const browser = await chromium.launch(launchOptions);
  const page = await browser.newPage({ viewport });
  page.on('console', (message) => console.log(message.text()));
  page.on('pageerror', (error) => console.log(error.stack));
  await page.route('http://game/**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname === '/') {
      return route.fulfill({ contentType: 'text/html', body: `<style>${STYLE}</style><canvas></canvas>` });
    }
    try {
      return route.fulfill({ body: readFileSync(join(ROOT, 'out', pathname)) });
    } catch {
      return route.fulfill({ status: 404 });
    }
  });
  await page.goto('http://game/');
  await page.addScriptTag({ content: built.outputFiles[0]!.text });
  return page;
}
