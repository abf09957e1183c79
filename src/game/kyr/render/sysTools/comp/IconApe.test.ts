/*
 * Checks when an icon asks for its picture and when it lets go of it. The transport notes each
 * address and answers with the same small picture, and time passes only as `pass` moves the
 * engine's clock. Each test begins with a new icon that is not yet on the stage.
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, loader, stage, startHeadless } from '#engine';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { IconApe } from './IconApe.ts';

startHeadless();

const PNG = Uint8Array.from(
  atob('iVBORw0KGgoAAAANSUhEUgAAAAQAAAACCAYAAAB/qH1jAAAAEklEQVR42mP43+DwHxkzoAsAAHYhFfGNk3Y3AAAAAElFTkSuQmCC'),
  (sign) => sign.charCodeAt(0),
);
let asked: string[];
let icon: IconApe;

beforeEach(() => {
  asked = [];
  loader.transport = async (address) => {
    asked.push(address);
    return PNG;
  };
  stage.removeChildren();
  LoaderTask.checkClearNonRefRes(true);
  icon = new IconApe('a.png');
});

async function pass(ms = 100): Promise<void> {
  // A load goes on in promises, so each step of the clock is followed by a turn of the event loop.
  for (let i = 0; i < 10; i++) {
    advance(ms / 10);
    await new Promise((next) => setImmediate(next));
  }
  LoaderTask.checkClearNonRefRes();
}

test('loads when it comes onto the stage, and keeps its picture for a minute after it has left', async () => {
  icon.skin = 'ui/b.png';
  await pass();
  expect(asked).toEqual([]);
  stage.addChild(icon);
  await pass();
  expect([asked, icon.width, icon.height]).toEqual([['icon/a.png'], 4, 2]);
  icon.removeSelf();
  await pass(50_000);
  stage.addChild(icon);
  // By now 100 s have gone by since it left, so a release that coming back had not cancelled would
  // have struck.
  await pass(50_000);
  expect(icon.texture).not.toBe(null);
  icon.removeSelf();
  await pass(61_000);
  expect(icon.texture).toBe(null);
  await pass(61_000);
  expect(loader.get('icon/a.png')).toBe(undefined);
});

test('shows what it was told last, in the size that it was given', async () => {
  icon.size(50, 50);
  icon.resize2Text = false;
  stage.addChild(icon);
  icon.resID = 'b.png';
  await pass();
  expect(icon.texture).toBe(loader.get('icon/b.png'));
  expect(icon.width).toBe(50);
  icon.resID = '0';
  expect(icon.texture).toBe(null);
  // Switched while "0" is shown: `release` finds its task by the present `baseUI`, and here it has
  // nothing to give back.
  icon.baseUI = true;
  icon.resID = 'c.png';
  await pass();
  expect(asked.at(-1)).toBe('ui/baseUI/c.png');
});
