/*
 * Checks how images hold pictures that are files of their own: when they are asked for, shared,
 * given back and replaced. The transport records addresses in the order they are asked for and
 * fails for those with "missing" in them. `pass` moves the engine's clock, lets loads go on and
 * then has unheld pictures cleared, so minutes of grace take hardly any real time.
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, Box, loader, onError, stage, startHeadless } from '#engine';
import { device } from '#game/kyr/bootstrap/device';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { SkinImage } from './SkinImage.ts';

startHeadless();

const PNG = Uint8Array.from(
  atob('iVBORw0KGgoAAAANSUhEUgAAAAQAAAACCAYAAAB/qH1jAAAAEklEQVR42mP43+DwHxkzoAsAAHYhFfGNk3Y3AAAAAElFTkSuQmCC'),
  (sign) => sign.charCodeAt(0),
);
const complaints: unknown[] = [];
onError((error) => complaints.push(error));
let asked: string[];

beforeEach(() => {
  asked = [];
  // Emptied rather than replaced, as the one listener above serves all tests.
  complaints.length = 0;
  loader.transport = async (address) => {
    asked.push(address);
    if (address.includes('missing')) throw new Error('404');
    return PNG;
  };
  stage.removeChildren();
  device.ios = false;
});

async function pass(seconds = 1): Promise<void> {
  for (let i = 0; i < 10; i++) {
    advance(seconds * 100);
    await new Promise((next) => setImmediate(next));
  }
  LoaderTask.checkClearNonRefRes();
}

function imageOf(skin: string): SkinImage {
  const image = new SkinImage();
  image.skin = skin;
  return image;
}

test('a picture of its own is held as long as somebody shows it, and two minutes longer', async () => {
  const [one, other] = [imageOf('ui/a/back.jpg'), imageOf('ui/a/back.jpg')];
  await pass();
  expect(asked).toEqual([]);
  stage.addChild(one);
  await pass();
  stage.addChild(other);
  expect([asked, one.width, other.width]).toEqual([['ui/a/back.jpg'], 4, 4]);
  one.removeSelf();
  await pass(110);
  expect(one.texture).not.toBe(null);
  // The first image lets go 120 s after leaving, within this pass. The second still holds the
  // file, so clearing must spare it.
  await pass(80);
  await pass(80);
  expect([one.texture, loader.get('ui/a/back.jpg') === other.texture]).toEqual([null, true]);
  other.destroy();
  await pass(61);
  expect(loader.get('ui/a/back.jpg')).toBe(undefined);
  stage.addChild(one);
  await pass();
  expect([asked.length, one.width]).toEqual([2, 4]);
});

test('iOS gives it back at once, unless the view keeps its pictures', async () => {
  device.ios = true;
  const view = stage.addChild(Object.assign(new Box(), { cacheImg: false }));
  const image = view.addChild(imageOf('ui/b/back.jpg'));
  await pass();
  // The flag is looked up through the parents at the moment of leaving. The image still has the
  // view as its parent then, although the view is off the stage.
  view.cacheImg = true;
  view.removeSelf();
  expect(image.texture).not.toBe(null);
  stage.addChild(view);
  view.cacheImg = false;
  view.removeSelf();
  expect(image.texture).toBe(null);
});

test('a picture that does not exist leaves the image empty, and one that came too late does not replace the next', async () => {
  const image = stage.addChild(imageOf('ui/missing.jpg'));
  await pass();
  image.removeSelf();
  stage.addChild(image);
  await pass();
  expect([image.texture, asked.length, complaints.length]).toEqual([null, 2, 1]);
  image.skin = 'ui/c/first.jpg';
  // Set before the first picture can arrive, whose address then no longer matches and is ignored.
  image.skin = 'ui/c/second.jpg';
  await pass();
  expect(image.texture).toBe(loader.get('ui/c/second.jpg'));
  image.skin = '';
  expect([image.texture, image.width]).toEqual([null, 0]);
});

test('a picture of its own takes the place of one that was there already', async () => {
  loader.load('ui/d/shared.png', { kind: 'image' });
  await pass();
  const image = stage.addChild(imageOf('ui/d/shared.png'));
  // `arrive` does nothing while a texture is set, so the old one has to be dropped first, or the
  // new file would not be asked for.
  image.skin = 'ui/d/own.png';
  await pass();
  expect(image.texture).toBe(loader.get('ui/d/own.png'));
});

test('what fills a page is asked for before what lies on it', async () => {
  // The lamp is added first, so the order of adding alone would fail. `opaque` is set before the
  // image comes onto the stage, because it is read on arrival.
  stage.addChild(imageOf('ui/e/lamp.png'));
  stage.addChild(Object.assign(imageOf('ui/e/ground.png'), { opaque: true }));
  await pass();
  expect(asked).toEqual(['ui/e/ground.png', 'ui/e/lamp.png']);
});
