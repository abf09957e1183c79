// Takes pictures of panels in the running game, as the veteran sees them:
//
//   npm run shot -- mailManager                       by its name in SysRef, that of its class, or that of its layout
//   npm run shot -- city --tap btnMail --tap 一键领取   after some steps; see tools/tour/steps.ts for all there are
//   npm run shot -- IntroPanel --call 'showIntro(46)' one that has to be told what to show
//   npm run shot -- city --size 750x1334,750x1624 --as anna
//   npm run shot -- zhandou --film 6                  and then six seconds of what happens, as a moving picture
//
// And of layouts by themselves, filled with NAME.sample.json: cells, pieces, controls, and states that are hard to reach:
//
//   npm run shot -- diaoxian --sample
//   npm run shot -- diaoxian --state failed           with diaoxian.failed.sample.json
//   npm run shot -- Button.gold --with '{ "label": "领取", "disabled": true }'
import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { CITY, Hints, VETERAN } from '../tour/hints.ts';
import { findScreens, isLayout, managersOf } from '../tour/screens.ts';
import type { Outfit, Size } from '../tour/Visit.ts';
import { shootSamples } from './samples.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    size: { type: 'string', default: '750x1334' },
    out: { type: 'string', default: 'out/shots' },
    as: { type: 'string', default: VETERAN },
    call: { type: 'string' },
    film: { type: 'string' },
    tap: { type: 'string', multiple: true, default: [] },
    each: { type: 'boolean', default: false },
    sample: { type: 'boolean', default: false },
    state: { type: 'string', default: '' },
    with: { type: 'string' },
  },
});
const sizes = values.size.split(',').map((size) => size.split('x').map(Number) as Size);
const out = resolve(import.meta.dirname, '../..', values.out);
const names = positionals.length ? positionals : ['city'];
const screens = findScreens();
const hints = await Hints.load();

function fail(text: string): void {
  console.error(text);
  process.exitCode = 1;
}

function isSample(name: string): boolean {
  if (values.sample || values.state || values.with) return true;
  if (name === 'city' || name in hints.ways) return false;
  if (screens.find((one) => one.name === name)?.managers.length) return false;
  // controls have capitals, as classes do; the registry's names don't
  return isLayout(name) || (/^[A-Z]/.test(name) && !managersOf(name, screens).length);
}

async function shootInGame(name: string, gear: Outfit): Promise<void> {
  const { Visit } = await import('../tour/Visit.ts');
  const visit = await Visit.begin(gear, values.as, hints, sizes[0]!);
  const shoot = async (stem: string) => {
    for (const size of sizes) {
      const path = join(out, `${[stem, ...(sizes.length > 1 ? [size.join('x')] : [])].join('-')}.png`);
      const flaws = await visit.shoot(path, size);
      console.log(path);
      for (const { kind, screen, about, says } of flaws) console.log(`  ${kind} on ${screen}, ${about}: ${says}`);
    }
  };
  try {
    await visit.enter();
    const way = values.call ? undefined : hints.ways[name];
    if (way) for (const step of way) await visit.do(step);
    else if (name !== 'city' && name !== CITY && !(await visit.open(name, values.call))) {
      throw new Error(`There is no panel "${name}".`);
    }
    for (const [i, step] of values.tap.entries()) {
      if (values.each) await shoot(`${name}-${i}`);
      await visit.do(step);
    }
  } catch (error) {
    fail((error as Error).message.replace(/^page\.evaluate: /, ''));
  } finally {
    // also after a failure: the picture says where it ended
    await shoot(name);
    if (values.film) {
      const film = join(out, `${name}.webp`);
      await visit.film(film, Number(values.film));
      console.log(film);
    }
    for (const error of new Set(await visit.takeErrors())) fail(error);
    await visit.end();
  }
}

const samples = names.filter(isSample);
if (samples.length) {
  const changes = JSON.parse(values.with ?? '{}');
  const { pictures, complaints } = await shootSamples({ names: samples, sizes, state: values.state, changes, out });
  for (const file of pictures) console.log(file);
  for (const text of complaints) fail(text);
}

const panels = names.filter((name) => !samples.includes(name));
if (panels.length) {
  const { outfit } = await import('../tour/Visit.ts');
  const gear = await outfit(panels.flatMap((name) => managersOf(name, screens)));
  try {
    for (const name of panels) await shootInGame(name, gear);
  } finally {
    await gear.browser.close();
  }
}
