import type { Image } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { zhandou1UI } from '#ui/zhandou1UI';
import type { AutoMapTpl } from '../AutoMapTpl.ts';

/** Of the layers, in pixels a frame. */
export const GROUND_SPEED = 2.4;
const SPEEDS = [GROUND_SPEED, 0.2, 0.7, 0];
const OVERLAP = 3;

/** The picture of each layer, if it has one, and how high it stands. */
export const landOf = (pictures: AutoMapTpl['mapRes']): { skin: string; y: number }[] =>
  SPEEDS.map((_, layer) => {
    const { type: id = 0, value = 0 } = pictures[layer] ?? {};
    return { skin: StrTools.validResID(`${id}`) ? getFullResUrl('map', id, `${id}.png`) : '', y: Number(value) };
  });

/** The land that passes behind the heroes: layers of two tiles each, which take turns. */
export class Road {
  private readonly layers: [Image, Image][];

  constructor(view: zhandou1UI) {
    this.layers = SPEEDS.map((_, layer) => [view[`imgField1_${layer as 0}`], view[`imgField2_${layer as 0}`]]);
    for (const tile of this.layers.flat()) tile.on('loaded', this, () => this.scroll(0));
  }

  draw(pictures: AutoMapTpl['mapRes']): void {
    for (const [layer, { skin, y }] of landOf(pictures).entries()) {
      for (const tile of this.layers[layer]!) {
        tile.visible = skin !== '';
        tile.skin = skin;
        tile.pos(0, y);
      }
    }
    this.scroll(0);
  }

  scroll(frames: number): void {
    for (const [layer, tiles] of this.layers.entries()) {
      const [first, second] = tiles;
      if (!first.width) continue;
      first.x -= SPEEDS[layer]! * frames;
      second.x = first.x + first.width - OVERLAP;
      if (first.x + first.width >= 0) continue;
      first.x = second.x + second.width - OVERLAP;
      tiles.reverse();
    }
  }
}
