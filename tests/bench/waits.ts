/*
 * Plays the built game twice over a slow line, once as a new player and once as a player of many
 * heroes, and turns seven waits into rows of the bench. Every wait is worked out from the line's
 * own `now`. The rows share one measurement: whichever runs first starts it, and the others await
 * the same promise. Both games are served from one temporary site, which is removed after the
 * second.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { CombatCmd } from '#features/combat/CombatCmd';
import type { SummonAniPanel } from '#features/summon/SummonAniPanel';
import { buildSite } from '../../tools/build.ts';
import { VETERAN } from '../../tools/tour/hints.ts';
import { randomBattle } from '../harness/battles.ts';
import { Evening } from '../harness/Evening.ts';
import type { Game } from '../harness/Game.ts';
import type { BenchRow } from './row.ts';
import { openOnLine, SlowLine } from './rowOnLine.ts';

/** For whatever comes over such a line, in ms. */
const PATIENCE = 120_000;
/** How long somebody looks at a screen before he taps. */
const GLANCE = 1000;
const BATTLES = 5;
const TEAM = 6;

const SHOW = 'src/gamePlay/proxys/renderImpl/sysImple/Managers/summon/SummonAniPanel.ts';

/** What somebody waits for, and how long, in ms. */
type Waits = Record<'picture' | 'story' | 'firstCity' | 'hunt' | 'summon' | 'city' | 'battle', number>;

const isInCity = ({ player, node }: Game) => player?.entered && node.getChild('main')?.visible;

/** Plays on until something is there, and gives how long ago it was tapped for. */
async function tapFor(isThere: () => boolean, game: Game, line: SlowLine): Promise<number> {
  const { world, engine } = game;
  const { frame } = world;
  let tapped = 0;
  let wait: number | undefined;
  // Each press overwrites the last one, so the wait counts from the latest tap before the thing
  // appeared, not from the first tap of the way there.
  engine.stage.on('press', world, () => {
    tapped = line.now;
  });
  // Looks after every frame, so the wait is exact to a frame; `??=` keeps the first sighting if
  // more frames follow before the evening stops.
  world.frame = async (ms) => {
    const isBusy = await frame(ms);
    if (isThere()) wait ??= line.now - tapped;
    return isBusy;
  };
  await new Evening(game).playUntil(() => wait !== undefined, 'what he was led to', 10);
  // Both hooks have to go: this runs twice on the same game, and a second call would otherwise
  // wrap the first one's frame.
  engine.stage.off('press', world);
  world.frame = frame;
  return wait!;
}

async function newcomer(site: string): Promise<Pick<Waits, 'picture' | 'story' | 'firstCity' | 'hunt' | 'summon'>> {
  const line = new SlowLine(site);
  const game = await openOnLine(line, { args: { guide: 'true' } });
  const waitFor = async (what: string, come: () => unknown) => {
    const { now } = line;
    await game.until(come, what, PATIENCE);
    return line.now - now;
  };
  await waitFor('the story', () => game.texts.some((text) => text.includes('跳 过')));
  // Taken as it stands, without a start to subtract, so it counts from the zero of the line's
  // clock.
  const story = line.now;
  const picture = line.log.find(({ path }) => /\.(jpg|png|webp)$/.test(path))!.came;
  await waitFor('the choice of a name', () => game.texts.includes('开启旅程'));
  await game.pass(GLANCE);
  game.tap('开启旅程');
  const firstCity = await waitFor('the city', () => isInCity(game));

  const { autoHuntingManager } = game.managers;
  const show = game.module<{ SummonAniPanel: typeof SummonAniPanel }>(SHOW).SummonAniPanel.getMe();
  const hunt = await tapFor(() => autoHuntingManager.isOpen, game, line);
  // An open window is not enough: as long as the loader is awaited, the hero isn't there to be
  // seen.
  const summon = await tapFor(() => show.isOpen && !game.engine.loader.isAwaited, game, line);
  await game.world.close();
  return { picture, story, firstCity, hunt, summon };
}

async function veteran(site: string): Promise<Pick<Waits, 'city' | 'battle'>> {
  const line = new SlowLine(site);
  const game = await openOnLine(line, { username: VETERAN, args: { hideNotice: 'true' } });
  await game.until(() => game.texts.includes('开始游戏'), 'the login', PATIENCE);
  await game.pass(GLANCE);
  const { now } = line;
  game.tap('开始游戏');
  await game.until(() => isInCity(game), 'the city', PATIENCE);
  const city = line.now - now;

  // from there nobody is in a battle at once
  await game.pass(5 * GLANCE);
  const field = game.managers.previewInsField;
  const waits: number[] = [];
  game.client.noteQuestion(CombatCmd.REQ_PREVIEWINS);
  for (let seed = 1; seed <= BATTLES; seed++) {
    const { now } = line;
    game.player!.send(CombatCmd.INFO_COMBAT, randomBattle(seed, { size: TEAM }).report);
    await game.until(() => field.battle?.begun, 'the battle', PATIENCE);
    waits.push(line.now - now);
    // The wait above ends as soon as a battle has begun, so the last one has to be finished before
    // the next report goes out, or it would be measured as no wait at all.
    field.checkFinishChlg();
    await game.pass(GLANCE);
  }
  await game.world.close();
  // The slowest battle decides: waits of 2000, 3500 and 2500 ms would give 3500.
  return { city, battle: Math.max(...waits) };
}

/**
 * Holds the promise rather than its result, so rows that run at the same time don't measure twice.
 * If it fails, it fails for all of them.
 */
let measured: Promise<Waits> | undefined;

async function measure(): Promise<Waits> {
  const site = mkdtempSync(join(tmpdir(), 'waits-'));
  await buildSite(site);
  const waits = { ...(await newcomer(site)), ...(await veteran(site)) };
  rmSync(site, { recursive: true });
  return waits;
}

const inSeconds = (ms: number) => `${(ms / 1000).toFixed(1)} s`;

/**
 * `most` is in seconds, the measured value in ms: with 4, a value of 4000 passes and 4001 doesn't,
 * though both read "4.0 s".
 */
function row(name: keyof Waits, what: string, most: number): BenchRow {
  return {
    name: `100 kB/s and 400 ms: ${what}`,
    goal: `at most ${most} s`,
    async run() {
      measured ??= measure();
      const value = (await measured)[name];
      return { value, text: inSeconds(value), ok: value <= most * 1000 };
    },
  };
}

export const rows: BenchRow[] = [
  row('picture', 'from the page to its first picture', 4),
  row('story', 'from the page to the story, for a new player', 22),
  row('firstCity', 'from his name to the city, when he has read the story', 3),
  row('hunt', 'from there to the road, the first time', 2),
  row('summon', 'until the first hero comes', 2),
  row('city', 'from the login to the city, for a player of many heroes', 12),
  row('battle', `the longest until one of ${BATTLES} battles of ${2 * TEAM} strangers begins`, 4),
];
