import { type Batch, TextureSource } from 'pixi.js';

/** Stands in a batch's list for the units that it doesn't use. */
export const UNUSED = new TextureSource();

/** Of the vertices that the renderer packs, in numbers: how long one is, and where its texture's unit stands. */
const VERTEX = { size: 6, look: 5 };

/**
 * Knows which unit of the graphics card holds which texture. Left alone, the renderer counts the units anew in each batch, so
 * the batches of a frame push each other's textures out: in a battle that took longer than all else that is drawn.
 */
export class TextureUnits {
  private readonly held: TextureSource[] = [];
  private readonly usedIn: number[];
  private batches = 0;

  /** `most` is how many units a batch may use. */
  constructor(most: number) {
    this.usedIn = Array(most).fill(0);
  }

  /** Lets the textures of a new batch stay where they are, or takes the units for them that were needed longest ago. */
  settle(batch: Batch): void {
    const { textures: list } = batch;
    const sources = list.textures.slice(0, list.count);
    const units = this.unitsOf(sources);
    if (units.every((unit, i) => unit === i)) return;
    list.clear();
    list.count = Math.max(...units) + 1;
    for (let unit = 0; unit < list.count; unit++) list.textures[unit] = UNUSED;
    for (const [i, source] of sources.entries()) {
      list.textures[units[i]!] = source;
      list.ids[source.uid] = units[i]!;
    }
    const vertices = batch.batcher.attributeBuffer.uint32View;
    for (const element of batch.elements) {
      const unit = units[element._textureId]!;
      element._textureId = unit;
      const end = element._attributeStart + element.attributeSize * VERTEX.size;
      for (let at = element._attributeStart + VERTEX.look; at < end; at += VERTEX.size) {
        vertices[at] = (unit << 16) | (vertices[at]! & 0xffff);
      }
    }
  }

  private unitsOf(sources: readonly TextureSource[]): number[] {
    const { held, usedIn } = this;
    const now = ++this.batches;
    const units = sources.map((source) => held.indexOf(source));
    for (const unit of units) if (unit >= 0) usedIn[unit] = now;
    for (const [i, source] of sources.entries()) {
      if (units[i]! >= 0) continue;
      const unit = usedIn.indexOf(Math.min(...usedIn));
      held[unit] = source;
      usedIn[unit] = now;
      units[i] = unit;
    }
    return units;
  }
}
