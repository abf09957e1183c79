// Goes the tour's ways again in a browser, and takes a picture of each screen.
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { Hints } from './hints.ts';
import { walk } from './steps.ts';
import { outfit, type Size, Visit } from './Visit.ts';
import type { Ways } from './Ways.ts';
import { SPELLS, Weather } from './Weather.ts';

const SIZE: Size = [750, 1334];
const AGAIN = 12;
/** A sheet has so many columns and rows of pictures, each so wide and high, with a caption below. */
const [COLUMNS, ROWS] = [6, 2];
const [WIDE, HIGH, CAPTION, GAP] = [375, 667, 36, 8];

/** Tells whether that went without an error. */
export async function takePictures(username: string, ways: Ways, screens: string[], folder: string): Promise<boolean> {
  rmSync(folder, { recursive: true, force: true });
  const [gear, hints] = await Promise.all([outfit(), Hints.load()]);
  const left = new Set(screens);
  const taken: string[] = [];
  const errors = new Set<string>();
  try {
    // what he can't get to from where he is, he may from the start
    for (let before = -1; left.size && taken.length > before; ) {
      before = taken.length;
      const visit = await Visit.begin(gear, username, hints, SIZE);
      do {
        const { place } = visit;
        if (!left.has(place)) continue;
        await visit.shoot(join(folder, `${place}.png`));
        taken.push(place);
        left.delete(place);
        // a bar, and a frame with its page, are never in front
        for (const screen of visit.screens) if (!ways.leadTo(screen)) left.delete(screen);
      } while (await goOn(visit, ways, left));
      for (const error of await visit.takeErrors()) errors.add(error);
      await visit.end();
    }
  } finally {
    await gear.browser.close();
  }
  console.log(`Pictures of ${taken.length} screens: ${folder}`);
  for (let i = 0; i < taken.length; i += COLUMNS * ROWS) {
    const path = join(folder, `sheet-${i / (COLUMNS * ROWS) + 1}.png`);
    await writeSheet(folder, taken.slice(i, i + COLUMNS * ROWS), path);
    console.log(path);
  }
  if (left.size) console.log(`His ways didn't lead to these again: ${[...left].join(' ')}`);
  for (const error of errors) console.error(`error in the browser: ${error}`);
  return !errors.size;
}

/** One leg towards the nearest screen that is left; one that fails is forgotten. False when he knows of none. */
async function goOn(visit: Visit, ways: Ways, left: Set<string>): Promise<boolean> {
  const { place, world } = visit;
  const [way] = ways.route(place, (screen) => left.has(screen)) ?? [];
  if (!way) return false;
  const spell = SPELLS.find((one) => one === way.step);
  if (spell) {
    const weather = new Weather({ ...world, frame: (ms) => visit.pass(ms) }, []);
    await weather.begin(spell);
    await visit.take('wait 0');
    await weather.clear();
  } else if (!(await walk(visit, way, true))) {
    // a story or a battle ends only after several of the same
    for (let left = AGAIN; left > 0 && visit.place === place; left--) if (!(await visit.take(way.step))) break;
  }
  if (visit.place !== way.to) ways.note(place, way, place);
  return true;
}

async function writeSheet(folder: string, screens: string[], path: string): Promise<void> {
  const [across, down] = [WIDE + GAP, HIGH + CAPTION];
  const parts = screens.map(async (screen, i) => {
    const [left, top] = [(i % COLUMNS) * across, Math.floor(i / COLUMNS) * down];
    const picture = await sharp(join(folder, `${screen}.png`))
      .resize(WIDE, HIGH)
      .toBuffer();
    const caption = `<svg width="${WIDE}" height="${CAPTION}"><text x="6" y="25" font-size="22" font-family="sans-serif" fill="#fff">${screen}</text></svg>`;
    return [
      { input: picture, left, top },
      { input: Buffer.from(caption), left, top: top + HIGH },
    ];
  });
  const width = Math.min(COLUMNS, screens.length) * across - GAP;
  const height = Math.ceil(screens.length / COLUMNS) * down;
  await sharp({ create: { width, height, channels: 3, background: '#14162f' } })
    .composite((await Promise.all(parts)).flat())
    .toFile(path);
}
