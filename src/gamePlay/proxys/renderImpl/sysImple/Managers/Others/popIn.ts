import { ease, type Sprite, tween } from '#engine';

/** In ms. */
const ENTRANCE = { ms: 60, apart: 16 };

/** Lets the cells of a list pop in, one after the other. Each has a child "face" that is anchored at its middle. */
export function popIn({ cells }: { cells: readonly Sprite[] }): void {
  cells.forEach((cell, i) => {
    const face = cell.getChild('face')!;
    face.scale = 0;
    const motion = { delay: ENTRANCE.apart * i, ease: ease.backOut, replace: true };
    tween<Sprite>(face, { scaleX: 1, scaleY: 1 }, ENTRANCE.ms, motion);
  });
}
