// A simulated player who goes everywhere: see README.md.
import { randomInt } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { newestOn } from '../../world/server/servers.ts';
import { packWorld, stateOf } from '../pack/index.ts';
import { keyOf, tell } from './Findings.ts';
import { NEWCOMER, VETERAN } from './hints.ts';
import { findScreens } from './screens.ts';
import type { Plan } from './tour.ts';
import { type KnownWays, Ways } from './Ways.ts';

/**
 * Resolved from this module's own folder, so the memories, dues and pictures land in the same
 * place whatever directory the command is started from.
 */
const OUT = resolve(import.meta.dirname, '../../out/tour');
/** About what it takes to try everything on it. */
const STEPS_A_SCREEN = 30;
/** He is to play many short tours, each in another way. */
const IMPATIENT_STEPS = 200;
const PRACTISED_STEPS = 500;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string' },
    weather: { type: 'string' },
    impatient: { type: 'boolean', default: false },
    practised: { type: 'boolean', default: false },
    fate: { type: 'boolean', default: false },
    tours: { type: 'string', default: '1' },
    seed: { type: 'string' },
    steps: { type: 'string' },
    pictures: { type: 'boolean', default: false },
  },
});

// Has to finish before the two imports below, which are dynamic for that reason: static ones would
// be evaluated before this line runs. `Plan` can stand at the top because a type import loads
// nothing.
await packWorld();
const { REQUESTS, tour } = await import('./tour.ts');
const { Repertoire } = await import('./Repertoire.ts');

const all = findScreens();
/**
 * A word picks a screen by its name, or all screens whose `feature` path has it as one whole
 * segment. An unknown word ends the run with code 2 before any tour starts.
 */
const wanted = positionals.flatMap((word) => {
  const found = all.filter(({ name, feature }) => name === word || feature.split('/').includes(word));
  if (found.length) return found;
  console.error(`There is no screen "${word}", and no folder of layouts with screens is called so.`);
  return process.exit(2);
});
const screens = (wanted.length ? wanted : all).map(({ name }) => name);

const usernames = values.as ? [values.as] : wanted.length ? [VETERAN] : [NEWCOMER, VETERAN];
const { impatient, practised } = values;
// the quick ones have a weather of their own
const weather = impatient || practised ? 'fair' : (values.weather as Plan['weather'] | undefined);
const weathers: Plan['weather'][] = weather ? [weather] : ['fair', 'bad'];
/**
 * `--tours 2` without a weather gives fair, bad, fair, bad, so four tours for each player; with a
 * weather or a quick flag it gives two.
 */
const rounds = Array.from({ length: Number(values.tours) }, () => weathers).flat();
const quick = practised ? PRACTISED_STEPS : impatient ? IMPATIENT_STEPS : 0;
/**
 * Five wanted screens get the floor of 300 steps, twelve get 12 * 30 = 360. A quick pace ignores
 * the number of screens, and `--steps` overrides all of this.
 */
const enough = quick || Math.max(wanted.length ? 300 : 1000, screens.length * STEPS_A_SCREEN);
const steps = Number(values.steps ?? enough);
/**
 * Goes up by one with each tour, across players too: from `--seed 7`, the first player has 7 in
 * fair weather and 8 in bad.
 */
let seed = Number(values.seed ?? randomInt(1, 10_000));

const memoryOf = (username: string) => join(OUT, `ways-${username}.json`);
const remembered = (username: string): KnownWays =>
  existsSync(memoryOf(username)) ? JSON.parse(readFileSync(memoryOf(username), 'utf8')) : {};

/** What can be asked for, found out anew when it may have changed. */
function recallDues(username: string) {
  const zone = username === VETERAN ? 1 : newestOn(0);
  const file = join(OUT, `dues-${zone}.json`);
  // Not a time but a fingerprint: when the state of the tables, `Repertoire.ts` or the list of
  // requests changes, the string differs and the stored dues are learned again. Without a file
  // `of` is undefined, which never matches.
  const age = [stateOf(['world/tables', 'tools/tour/Repertoire.ts']), ...REQUESTS].join();
  const { of, ...known } = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
  if (of === age) return new Repertoire(known);
  const repertoire = new Repertoire().learn(zone);
  writeFileSync(file, JSON.stringify({ of: age, ...repertoire.toJSON() }));
  return repertoire;
}

const reached = new Set<string>();
const sent = new Set<string>();
const told = new Set<string>();
// Comes before the loop because the dues and the ways are written straight into this folder.
mkdirSync(OUT, { recursive: true });

for (const username of usernames) {
  const ways = new Ways(remembered(username));
  const seen = new Set<string>();
  const fate = values.fate ? recallDues(username) : undefined;
  for (const weather of rounds) {
    // Read from the file again for each tour, so that a later round isn't steered by what `ways`
    // has learned from an earlier one.
    const around = wanted.length ? { screens, ways: remembered(username) } : undefined;
    const plan = { username, weather, impatient, practised, fate, steps, around, seed: seed++ };
    const start = performance.now();
    const report = await tour(plan);
    const pace = practised ? '--practised' : impatient ? '--impatient' : `--weather ${weather}`;
    const manner = fate ? `${pace} --fate` : pace;
    const again = [...positionals, `--as ${username} ${manner} --seed ${plan.seed} --steps ${steps}`].join(' ');
    console.log(
      `npm run tour -- ${again}: ${report.steps} steps in ${((performance.now() - start) / 1000).toFixed(1)} s`,
    );
    for (const finding of report.findings) {
      // The same finding is printed once in the whole run, even if another round or player meets
      // it again.
      if (!told.has(keyOf(finding))) console.log(`\n${tell(finding, plan.seed)}\n`);
      told.add(keyOf(finding));
    }
    for (const screen of report.reached) for (const set of [reached, seen]) set.add(screen);
    for (const cmd of report.sent) sent.add(cmd);
    ways.learn(report.ways);
  }
  // one who is sent somewhere leaves his memory as it is: so his seed plays the same game again. Hasty taps teach no ways
  if (!wanted.length && !quick) writeFileSync(memoryOf(username), JSON.stringify(ways));
  if (values.pictures) {
    const { takePictures } = await import('./pictures.ts');
    const shown = [...seen].filter((screen) => !wanted.length || screens.includes(screen));
    // Sets only the exit code, so the remaining players still have their turn.
    if (!(await takePictures(username, ways, shown, join(OUT, username)))) process.exitCode = 1;
  }
}

function sum(what: string, done: Set<string>, of: string[], not: string): void {
  // `filter` gives a new array, so sorting it below leaves the caller's list in its order.
  const left = of.filter((one) => !done.has(one));
  console.log(`${what} (${done.size}): ${[...done].sort().join(' ')}`);
  if (left.length) console.log(`${not} (${left.length}): ${left.sort().join(' ')}`);
}
console.log();
sum('Reached', reached, screens, 'Not reached');
// With chosen screens nothing is expected of the requests, and the empty list suppresses the "Not
// sent" line.
sum('Sent', sent, wanted.length ? [] : REQUESTS, 'Not sent');
console.log(told.size ? `Findings: ${told.size}` : 'He found nothing.');
if (told.size) process.exitCode = 1;
