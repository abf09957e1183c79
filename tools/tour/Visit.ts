import { mkdirSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { build } from 'esbuild';
import { type Browser, chromium, type Page } from 'playwright-core';
import type { Player } from '../../world/server/game/Player.ts';
import type { World } from '../../world/server/index.ts';
import { launchOptions } from '../browser/chromium.mjs';
import { packWorld } from '../pack/index.ts';
import type { Flaw } from './flaws.ts';
import { CITY, type Hints, launchArgumentsOf } from './hints.ts';
import { hoursOf, type Step, type Walker } from './steps.ts';

export type Size = [width: number, height: number];

const ROOT = resolve(import.meta.dirname, '../..');
/** In ms. */
const FILM_FRAME = 80;
/** Small enough for a page that many open. */
const FILM_WIDTH = 375;
const HOST = `<!doctype html><link rel="icon" href="data:,">
<style>html, body, canvas { margin: 0; width: 100%; height: 100%; display: block }</style><canvas></canvas>
<script src="game.js"></script>`;

/** A browser, and the game for it as its sources are now. */
export interface Outfit {
  browser: Browser;
  program: string;
  /** A page that was opened while the rest was made ready. */
  spare?: Page;
}

/** `managers` are files whose managers shall be at hand, although the registry doesn't name them. */
export async function outfit(managers: string[] = []): Promise<Outfit> {
  const more = managers.map((file) => `import(${JSON.stringify(file)})`);
  const contents = `import './page.ts'; globalThis.moreManagers = () => Promise.all([${more}]);`;
  const launched = chromium.launch(launchOptions);
  const spare = launched.then((browser) => browser.newPage());
  try {
    await packWorld([], { log: () => {} });
    const built = build({
      stdin: { contents, resolveDir: import.meta.dirname },
      absWorkingDir: ROOT,
      bundle: true,
      write: false,
      format: 'iife',
      target: 'es2022',
      keepNames: true,
      logLevel: 'silent',
    });
    const [{ outputFiles }] = await Promise.all([built, import('../../world/server/index.ts')]);
    return { browser: await launched, program: outputFiles[0]!.text, spare: await spare };
  } catch (error) {
    await spare;
    await (await launched).close();
    throw error;
  }
}

/** A player in a browser, in a world of his own. */
export class Visit implements Walker {
  /** The open screens, the front one last. */
  screens: string[] = [];
  readonly world: World;
  private readonly page: Page;
  private readonly errors: string[];
  /** Is done once, when he has entered. */
  private prepare?: (player: Player) => boolean;

  private constructor(world: World, page: Page, errors: string[]) {
    this.world = world;
    this.page = page;
    this.errors = errors;
  }

  /** Opens the page, and lets the game come as far as it does by itself. */
  static async begin(gear: Outfit, username: string, hints: Hints, [width, height]: Size) {
    const { browser, program, spare } = gear;
    gear.spare = undefined;
    const { createWorld } = await import('../../world/server/index.ts');
    const errors: string[] = [];
    const [world, page] = await Promise.all([
      createWorld({
        site: ({ url }, response) => {
          const [type, text] = url === '/game.js' ? ['javascript', program] : ['html', HOST];
          response.setHeader('content-type', `text/${type}; charset=utf-8`).end(text);
        },
        onError: (error) => errors.push(`in the world: ${error instanceof Error ? error.stack : error}`),
      }),
      spare ?? browser.newPage(),
    ]);
    await page.setViewportSize({ width, height });
    page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
    // nothing travels far: to press the files would only take time
    world.http.prependListener('request', ({ headers }) => delete headers['accept-encoding']);
    await page.goto(world.url, { timeout: 0 });
    const args = { ...world.launchArguments(username), ...launchArgumentsOf(username) };
    await page.evaluate((args) => visitor.load(args), args);
    const visit = new Visit(world, page, errors);
    visit.prepare = (player) => hints.prepare(player, username);
    await visit.look();
    return visit;
  }

  get place(): string {
    return this.screens.at(-1) ?? 'nowhere';
  }

  /** Takes him past the login and whatever greets him. */
  async enter(): Promise<void> {
    await this.page.evaluate((city) => visitor.enter(city), CITY);
    await this.look();
  }

  async take(step: Step): Promise<boolean> {
    const hours = hoursOf(step, this.player?.now);
    if (hours !== undefined) return this.skipHours(hours);
    const done = await this.page.evaluate((step) => visitor.attempt(step), step);
    await this.look();
    return done;
  }

  pass(ms: number): Promise<void> {
    return this.page.evaluate((ms) => visitor.pass(ms), ms);
  }

  /** Fails with what could be done instead. */
  async do(step: Step): Promise<void> {
    if (await this.take(step)) return;
    throw new Error(`"${step}" can't be done. ${await this.page.evaluate(() => visitor.describe())}`);
  }

  open(name: string, call?: string): Promise<boolean> {
    return this.page.evaluate(([name, call]) => visitor.open(name, call), [name, call] as const);
  }

  /** Writes what is on the screen to a file, and tells what is wrong with it. */
  async shoot(path: string, size?: Size): Promise<Flaw[]> {
    const { page } = this;
    if (size) await page.setViewportSize({ width: size[0], height: size[1] });
    const flaws = await page.evaluate(() => visitor.pose());
    mkdirSync(dirname(path), { recursive: true });
    await page.screenshot({ path, timeout: 0 });
    return flaws;
  }

  /** Lets time pass, and writes what happens meanwhile as a moving picture that begins again at its end. */
  async film(path: string, seconds: number): Promise<void> {
    const { default: sharp } = await import('sharp');
    const frames: Buffer[] = [];
    for (let left = 1000 * seconds; left > 0; left -= FILM_FRAME) {
      await this.page.evaluate((ms) => visitor.show(ms), FILM_FRAME);
      const frame = await this.page.screenshot({ timeout: 0 });
      frames.push(await sharp(frame).resize({ width: FILM_WIDTH }).png().toBuffer());
    }
    mkdirSync(dirname(path), { recursive: true });
    const delay = frames.map(() => FILM_FRAME);
    await sharp(frames, { join: { animated: true } })
      .webp({ delay, quality: 50 })
      .toFile(path);
  }

  /** What went wrong on either side since this was last asked. */
  async takeErrors(): Promise<string[]> {
    return [...(await this.page.evaluate(() => visitor.errors.splice(0))), ...this.errors.splice(0)];
  }

  async end(): Promise<void> {
    await this.page.close();
    await this.world.close();
  }

  private get player(): Player | undefined {
    return [...this.world.game.players.values()].find(({ entered }) => entered);
  }

  /** As a developer would, so that the client is told the time. */
  private async skipHours(hours: number): Promise<boolean> {
    const { skipTime } = await import('../../world/server/game/GMTool.ts');
    const wasFree = await this.page.evaluate(() => visitor.free);
    skipTime(this.world.game, Math.round(3600 * hours));
    const done = await this.take('wait 5000');
    if (wasFree) await this.page.evaluate(() => visitor.turnAway());
    return done;
  }

  private async look(): Promise<void> {
    const { prepare, player } = this;
    if (player && prepare) {
      this.prepare = undefined;
      // what he is given may raise his power, and that is shown for a while
      if (prepare(player)) await this.take('wait 2000');
    }
    this.screens = await this.page.evaluate(() => visitor.screens());
  }
}
