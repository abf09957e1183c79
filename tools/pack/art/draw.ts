// A hand that draws pictures, one of as many as there are cores. Asked for a picture, it answers where in the cache it
// lies, and draws it only if need be.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { parentPort, workerData } from 'node:worker_threads';
import type { RenderedImage } from '@resvg/resvg-js';
import type { Drawing, Letter, Slice } from '../../../world/art/drawing.ts';
import { picturesOf } from '../../../world/art/pictures.ts';
import type { Order, Picture } from './studio.ts';

/** How pictures are painted and written is a part of what they are made from. */
const way = readFileSync(fileURLToPath(import.meta.url));

/**
 * Up to this area a picture of the interface lies on its folder's atlas, so that a screen loads and draws at once. The
 * base atlas is loaded before anything can be seen: it only takes what is small, and what panels are made of.
 */
const roomFor = (address: string, slice?: Slice | null) =>
  (address.startsWith('ui/baseUI/') ? (slice ? 165 : 100) : 520) ** 2;

/**
 * Finished files are WebP, whatever their address ends in: browsers look at the content. The smooth plates of the kit
 * would get stripes from what a scene bears well, and weigh little without loss.
 */
const ways = {
  scene: { quality: 86, alphaQuality: 80, smartSubsample: true },
  plate: { nearLossless: true, quality: 80 },
};

type Kind = 'pixels' | keyof typeof ways;

async function finish({ pixels, width, height }: RenderedImage, kind: Kind): Promise<Buffer> {
  if (kind === 'pixels') return pixels;
  const { default: sharp } = await import('sharp');
  sharp.concurrency(1);
  return sharp(pixels, { raw: { width, height, channels: 4, premultiplied: true } })
    .webp(ways[kind])
    .toBuffer();
}

/** Keeps the picture in all these forms, unless they are there already, and gives its name without an ending. */
async function keep({ svg, width, height, crop: from }: Drawing, kinds: Kind[]): Promise<string> {
  const name = createHash('sha1').update(way).update(svg).digest('hex');
  const fileOf = (kind: Kind) => `${workerData.cache}/${name}.${kind}`;
  const missing = kinds.filter((kind) => !existsSync(fileOf(kind)));
  if (missing.length) {
    const { Resvg } = await import('@resvg/resvg-js');
    const crop = from && { left: from.x, top: from.y, right: from.x + width, bottom: from.y + height };
    const image = new Resvg(svg, { font: { loadSystemFonts: false }, ...(crop && { crop }) }).render();
    for (const kind of missing) {
      const part = `${fileOf(kind)}.${process.pid}-${workerData.hand}`; // another hand may be drawing the same
      writeFileSync(part, await finish(image, kind));
      renameSync(part, fileOf(kind));
    }
  }
  return name;
}

async function draw({ address, shelf, icon }: Order): Promise<Drawing | Letter> {
  if (shelf) return (await picturesOf(shelf))[address]!();
  const portraits = await import('../../../world/art/icons/portraits.ts');
  return portraits.icon(icon!);
}

parentPort!.on('message', async (order: Order) => {
  const { address } = order;
  const drawing = await draw(order);
  const { width, height, slice } = drawing;
  const letter = 'sign' in drawing && { sign: drawing.sign, glyph: drawing.glyph, font: drawing.font };
  const onAtlas = letter || (address.startsWith('ui/') && width * height <= roomFor(address, slice));
  // Letters and the base atlas are always there as a whole; the pictures of the others are also asked for one by one.
  const alone = !onAtlas || !(letter || address.startsWith('ui/baseUI/'));
  const finished = address.startsWith('ui/baseUI/') ? 'plate' : 'scene';
  const kinds: Kind[] = [];
  if (onAtlas) kinds.push('pixels');
  if (alone) kinds.push(finished);
  const name = await keep(drawing, kinds);
  const picture: Picture = { address, width, height, slice: slice ?? undefined, letter: letter || undefined };
  if (onAtlas) picture.pixels = `${name}.pixels`;
  if (alone) picture.file = `${name}.${finished}`;
  parentPort!.postMessage(picture);
});
