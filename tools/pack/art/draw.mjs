// A hand that draws pictures, one of as many as there are cores. Plain JavaScript, because a thread starts without the
// TypeScript loader. Asked with an address, it answers where in the cache the picture lies, and draws it only if need be.
import { createHash } from 'node:crypto';
import { existsSync, renameSync, writeFileSync } from 'node:fs';
import { parentPort, workerData } from 'node:worker_threads';
import { picturesOf } from '../../../world/art/pictures.mjs';

/**
 * Up to this area a picture of the interface lies on its folder's atlas, so that a screen loads and draws at once. The
 * base atlas is loaded before anything can be seen: it only takes what is small, and what panels are made of.
 */
const roomFor = (address, slice) => (address.startsWith('ui/baseUI/') ? (slice ? 165 : 130) : 520) ** 2;

/** The renderer multiplies colours by their opacity; files hold them as they are. */
function plain(pixels) {
  for (let i = 0; i < pixels.length; i += 4) {
    const alpha = pixels[i + 3];
    if (alpha && alpha < 255) for (let k = i; k < i + 3; k++) pixels[k] = Math.round((pixels[k] * 255) / alpha);
  }
  return pixels;
}

/** Finished files are WebP, whatever their address ends in: browsers look at the content. */
async function finish(pixels, { width, height }) {
  const { default: sharp } = await import('sharp');
  sharp.concurrency(1);
  return sharp(pixels, { raw: { width, height, channels: 4 } })
    .webp({ quality: 86, alphaQuality: 80, smartSubsample: true })
    .toBuffer();
}

async function keep(svg, kind) {
  const file = `${workerData.cache}/${createHash('sha1').update(svg).digest('hex')}.${kind}`;
  if (!existsSync(file)) {
    const { Resvg } = await import('@resvg/resvg-js');
    const image = new Resvg(svg, { font: { loadSystemFonts: false } }).render();
    const pixels = plain(image.pixels);
    const part = `${file}.${process.pid}-${workerData.hand}`; // two hands may draw the same picture under two names
    writeFileSync(part, kind === 'pixels' ? pixels : await finish(pixels, image));
    renameSync(part, file);
  }
  return file;
}

parentPort.on('message', async ({ shelf, address }) => {
  const { svg, width, height, slice } = (await picturesOf(shelf))[address]();
  const onAtlas = address.startsWith('ui/') && width * height <= roomFor(address, slice);
  // The base atlas is always there; the pictures of the others are also asked for one by one.
  const alone = !onAtlas || !address.startsWith('ui/baseUI/');
  const picture = { address, width, height, slice: slice ?? undefined };
  if (onAtlas) picture.pixels = await keep(svg, 'pixels');
  if (alone) picture.file = await keep(svg, 'webp');
  parentPort.postMessage(picture);
});
