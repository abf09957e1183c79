import { clock, ease, type List, type Sprite, tween } from '#engine';

/** In ms. */
const ENTRANCE = { ms: 60, apart: 16 };

/** Lets the cells of a list pop in, one after the other. Each has a child "face" that is anchored at its middle. */
export function popIn(list: Pick<List, 'eachCell'>): void {
  const start = clock.now;
  list.eachCell((cell, i) => {
    const face = cell.getChild('face')!;
    face.scale = 0;
    const motion = { delay: start + ENTRANCE.apart * i - clock.now, ease: ease.backOut, replace: true };
    tween<Sprite>(face, { scaleX: 1, scaleY: 1 }, ENTRANCE.ms, motion);
  });
}
