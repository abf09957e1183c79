import { Mesh, MeshGeometry, type Texture } from 'pixi.js';

const CORNERS = 40;

/** The middle of a disc, and the points around it, within a square of 1. */
const disc = new Float32Array([
  0.5,
  0.5,
  ...Array.from({ length: CORNERS }, (_, i) => {
    const angle = (2 * Math.PI * i) / CORNERS;
    return [0.5 + Math.cos(angle) / 2, 0.5 + Math.sin(angle) / 2];
  }).flat(),
]);
const slices = new Uint32Array(Array.from({ length: CORNERS }, (_, i) => [0, i + 1, ((i + 1) % CORNERS) + 1]).flat());

/** Draws a disc out of a texture. Unlike a mask it costs no more than any other picture. */
export class RoundPicture extends Mesh<MeshGeometry> {
  constructor(texture: Texture) {
    super({ texture, geometry: new MeshGeometry({ positions: disc.slice(), uvs: disc, indices: slices }) });
  }

  override setSize(width: number, height: number): void {
    const { geometry } = this;
    geometry.positions = disc.map((share, i) => share * (i % 2 ? height : width));
    this.onViewUpdate();
  }
}
