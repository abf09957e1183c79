// Finished pictures of places, for those that have one in their background.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { workerData } from 'node:worker_threads';
import { Resvg } from '@resvg/resvg-js';

const paint = (svg: string, width: number) =>
  new Resvg(svg, { fitTo: { mode: 'width', value: width }, font: { loadSystemFonts: false } }).render().asPng();

/** Many banners show the same place: the first of the hands that draw paints it, the others find it in the cache. */
function find(svg: string, width: number) {
  if (!workerData?.cache) return paint(svg, width);
  const file = `${workerData.cache}/${createHash('sha1').update(`${width} ${svg}`).digest('hex')}.place`;
  if (existsSync(file)) return readFileSync(file);
  const png = paint(svg, width);
  writeFileSync(`${file}.${workerData.hand}`, png);
  renameSync(`${file}.${workerData.hand}`, file);
  return png;
}

/** A place in this width as an `<image>`; `top` gives its upper edge for its height. */
export function painted(svg: string, width: number, top: (height: number) => number): string {
  const png = find(svg, width);
  const height = png.readUInt32BE(20);
  return `<image y="${top(height)}" width="${width}" height="${height}" href="data:image/png;base64,${png.toString('base64')}"/>`;
}
