import { Button, Control, DESIGN, Filter, isSameThing, pointer, RichText, type Sprite } from '#engine';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';

const dimTo = (light: number) => new Filter([light, 0, 0, 0, 0, 0, light, 0, 0, 0, 0, 0, light, 0, 0, 0, 0, 0, 1, 0]);

/** What doesn't give way beneath a finger, such as a picture, has only this to tell that it was tapped. */
const SHADE = dimTo(0.6);
/** Most of a screen would flash. */
const FAINT_SHADE = dimTo(0.9);
const SHADES = [SHADE, FAINT_SHADE];

/** For what each is held. */
const held = new WeakMap<Sprite, Set<() => void>>();

/** What the player has last asked for by the button that he is tapping is still on its way. */
export const isStillHeld = (): boolean => pointer.tapped !== undefined && Boolean(held.get(pointer.tapped)?.size);

/**
 * Shows that a tap was heard, until the function is called that this gives. In a list that ends as soon as the row is about
 * something else.
 */
export function hold(tapped: Sprite): () => void {
  const letUp = press(tapped);
  const holds = held.get(tapped) ?? new Set();
  held.set(tapped, holds.add(letUp));
  const row = rowOf(tapped);
  const record = row?.dataSource;
  const end = () => {
    row?.off('data', letUp);
    holds.delete(letUp);
    letUp();
  };
  row?.on('data', letUp, () => !isSameThing(row.dataSource, record) && end());
  return end;
}

/** The usual button gets darker by itself, but for a gray one. */
function press(tapped: Sprite): () => void {
  const letUp = tapped instanceof Button ? tapped.holdDown() : undefined;
  if (letUp && tapped instanceof ScaleButton && !tapped.gray) return letUp;
  // a link is only the place where its text is tapped
  const brighten = darken(tapped.parent instanceof RichText ? tapped.parent : tapped);
  return () => {
    letUp?.();
    brighten();
  };
}

/** How many hold what is darker now. */
const holders = new WeakMap<Sprite, number>();

/** However often it is tapped meanwhile, it gets no darker. */
function darken(tapped: Sprite): () => void {
  const count = holders.get(tapped) ?? 0;
  if (!count) tapped.filters = [...tapped.filters, isMostOfScreen(tapped) ? FAINT_SHADE : SHADE];
  holders.set(tapped, count + 1);
  let holds = true;
  return () => {
    if (!holds) return;
    holds = false;
    const left = holders.get(tapped)! - 1;
    holders.set(tapped, left);
    if (!left && !tapped.destroyed) tapped.filters = tapped.filters.filter((one) => !SHADES.includes(one));
  };
}

const isMostOfScreen = ({ width, height }: Sprite) => width * height > (DESIGN.width * DESIGN.height) / 2;

function rowOf(tapped: Sprite): Control | undefined {
  for (let node: Sprite | null = tapped; node; node = node.parent) {
    if (node instanceof Control && node.dataSource !== undefined) return node;
  }
  return undefined;
}
