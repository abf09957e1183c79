// Shows how figures and effects move, as strips of pictures drawn by the engine itself:
//
//   node --import tsx tools/motions.ts avatar/2101 run attack die     writes out/shots/motions.png
//   … --frames 8 --scale 0.5 --cell 200x220 --foot 90,200 --out x.png
import { mkdirSync, readFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { buildSync } from 'esbuild';
import { chromium } from 'playwright-core';
import { findChromium } from './chromium.mjs';
import type { Sheet, Strip } from './motions/page.ts';

const ROOT = resolve(import.meta.dirname, '..');
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    frames: { type: 'string', default: '8' },
    scale: { type: 'string', default: '0.5' },
    cell: { type: 'string', default: '190x190' },
    foot: { type: 'string', default: '85,170' },
    out: { type: 'string', default: 'out/shots/motions.png' },
  },
});

const strips: Strip[] = [];
let address = '';
for (const word of positionals) {
  // A word with a slash sets the address for the motions after it, so order matters: `avatar/2101
  // run attack` gives two strips, both at `avatar/2101/2101`, because the last part of the path is
  // repeated as the file's name.
  if (word.includes('/')) address = `${word}/${word.split('/').at(-1)}`;
  else strips.push({ address, motion: word });
}
const [width, height] = values.cell.split('x').map(Number) as [number, number];
const [x, y] = values.foot.split(',').map(Number) as [number, number];
const sheet: Sheet = {
  strips,
  frames: Number(values.frames),
  cell: { width, height },
  foot: { x, y },
  scale: Number(values.scale),
};

/**
 * Bundled in memory: with `write: false` the program comes back as text. As an `iife` it runs as a
 * plain script tag, and `page.ts` hangs `draw` on `globalThis` because nothing else would be
 * reachable from outside.
 */
const program = buildSync({
  entryPoints: [join(ROOT, 'tools/motions/page.ts')],
  absWorkingDir: ROOT,
  bundle: true,
  write: false,
  format: 'iife',
  target: 'es2022',
}).outputFiles[0]!.text;

/**
 * SwiftShader renders WebGL in software, so no graphics card is needed.
 */
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--use-gl=angle', '--use-angle=swiftshader'],
});
/**
 * One column a moment and one row a strip: with the defaults and three motions, 8 × 190 by 3 ×
 * 190, which is 1520 by 570.
 */
const page = await browser.newPage({ viewport: { width: width * sheet.frames, height: height * strips.length } });
page.on('console', (message) => console.log(message.text()));
page.on('pageerror', (error) => console.log(error.stack));
// No server stands behind this host: requests are answered here, so the route has to be in place
// before `goto`. `/res/avatar/2101/2101.sk` is read from `out/res/avatar/2101/2101.sk`.
await page.route('http://game/**', (route) => {
  const { pathname } = new URL(route.request().url());
  if (pathname === '/') {
    const style = 'html, body, canvas { margin: 0; width: 100%; height: 100%; display: block }';
    return route.fulfill({ contentType: 'text/html', body: `<style>${style}</style><canvas></canvas>` });
  }
  try {
    return route.fulfill({ body: readFileSync(join(ROOT, 'out', pathname)) });
  } catch {
    return route.fulfill({ status: 404 });
  }
});
await page.goto('http://game/');
// Comes after `goto`, since a navigation would throw the script away.
await page.addScriptTag({ content: program });
// The function is sent to the browser as text and can't see this scope, so the sheet is handed
// over as an argument. `evaluate` waits for the promise of `draw`, which puts the screenshot after
// the last frame.
await page.evaluate((sheet) => (globalThis as unknown as { draw(sheet: Sheet): Promise<void> }).draw(sheet), sheet);
mkdirSync(dirname(resolve(ROOT, values.out)), { recursive: true });
await page.screenshot({ path: resolve(ROOT, values.out) });
await browser.close();
