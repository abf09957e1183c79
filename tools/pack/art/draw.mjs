// A hand that draws pictures, one of as many as there are cores. Plain JavaScript, because a thread starts without the
// TypeScript loader. Asked for a picture, it answers where in the cache it lies, and draws it only if need be.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { parentPort, workerData } from 'node:worker_threads';
import { picturesOf } from '../../../world/art/pictures.mjs';

/** How pictures are painted and written is a part of what they are made from. */
const way = readFileSync(fileURLToPath(import.meta.url));

/**
 * Up to this area a picture of the interface lies on its folder's atlas, so that a screen loads and draws at once. The
 * base atlas is loaded before anything can be seen: it only takes what is small, and what panels are made of.
 */
const roomFor = (address, slice) => (address.startsWith('ui/baseUI/') ? (slice ? 165 : 100) : 520) ** 2;

/**
 * Finished files are WebP, whatever their address ends in: browsers look at the content. The smooth plates of the kit
 * would get stripes from what a scene bears well, and weigh little without loss.
 */
const ways = {
  scene: { quality: 86, alphaQuality: 80, smartSubsample: true },
  plate: { nearLossless: true, quality: 80 },
};

async function finish({ pixels, width, height }, kind) {
  const { default: sharp } = await import('sharp');
  sharp.concurrency(1);
  return sharp(pixels, { raw: { width, height, channels: 4, premultiplied: true } })
    .webp(ways[kind])
    .toBuffer();
}

async function keep({ svg, width, height, crop: from }, kind) {
  const name = `${createHash('sha1').update(way).update(svg).digest('hex')}.${kind}`;
  const file = `${workerData.cache}/${name}`;
  if (!existsSync(file)) {
    const { Resvg } = await import('@resvg/resvg-js');
    const crop = from && { left: from.x, top: from.y, right: from.x + width, bottom: from.y + height };
    const image = new Resvg(svg, { font: { loadSystemFonts: false }, ...(crop && { crop }) }).render();
    const part = `${file}.${process.pid}-${workerData.hand}`; // another hand may be drawing the same
    writeFileSync(part, kind === 'pixels' ? image.pixels : await finish(image, kind));
    renameSync(part, file);
  }
  return name;
}

async function recipeOf({ address, shelf, icon }) {
  if (!icon) return (await picturesOf(shelf))[address]();
  const portraits = await import('../../../world/art/icons/portraits.mjs');
  return portraits.icon(icon);
}

parentPort.on('message', async (order) => {
  const { address } = order;
  const drawing = await recipeOf(order);
  const { width, height, slice, sign, glyph, font } = drawing;
  const onAtlas = sign || (address.startsWith('ui/') && width * height <= roomFor(address, slice));
  // Letters and the base atlas are always there as a whole; the pictures of the others are also asked for one by one.
  const alone = !onAtlas || !(sign || address.startsWith('ui/baseUI/'));
  const picture = { address, width, height, slice: slice ?? undefined, letter: sign && { sign, glyph, font } };
  if (onAtlas) picture.pixels = await keep(drawing, 'pixels');
  if (alone) picture.file = await keep(drawing, address.startsWith('ui/baseUI/') ? 'plate' : 'scene');
  parentPort.postMessage(picture);
});
