import { Button, Control, DESIGN, Filter, isSameThing, pointer, RichText, type Sprite } from '#engine';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';

const dimTo = (light: number) => new Filter([light, 0, 0, 0, 0, 0, light, 0, 0, 0, 0, 0, light, 0, 0, 0, 0, 0, 1, 0]);

/** What doesn't give way beneath a finger, such as a picture, has only this to tell that it was tapped. */
const SHADE = dimTo(0.6);
/** Most of a screen would flash. */
const FAINT_SHADE = dimTo(0.9);

/** For how many things each is held. */
const holds = new WeakMap<Sprite, number>();

/** What the player has last asked for by the button that he is tapping is still on its way. */
export const isStillHeld = (): boolean => pointer.tapped !== undefined && Boolean(holds.get(shownBy(pointer.tapped)));

/**
 * Shows that a tap was heard, until the function is called that this gives. In a list that ends as soon as the row is about
 * something else.
 */
export function hold(tapped: Sprite): () => void {
  const shown = shownBy(tapped);
  const before = holds.get(shown) ?? 0;
  holds.set(shown, before + 1);
  if (!before) press(shown);
  const row = rowOf(tapped);
  const record = row?.dataSource;
  let isHeld = true;
  const end = () => {
    if (!isHeld) return;
    isHeld = false;
    row?.off('data', end);
    const left = holds.get(shown)! - 1;
    holds.set(shown, left);
    if (!left && !shown.destroyed) letUp(shown);
  };
  row?.on('data', end, () => !isSameThing(row.dataSource, record) && end());
  return end;
}

/** A link is only the place where its text is tapped. */
const shownBy = (tapped: Sprite) => (tapped.parent instanceof RichText ? tapped.parent : tapped);

/** The usual button gets darker by itself, but for a gray one. */
function press(shown: Sprite): void {
  if (shown instanceof Button) shown.held = true;
  if (shown instanceof ScaleButton && !shown.gray) return;
  const isMostOfScreen = shown.width * shown.height > (DESIGN.width * DESIGN.height) / 2;
  shown.filters = [...shown.filters, isMostOfScreen ? FAINT_SHADE : SHADE];
}

function letUp(shown: Sprite): void {
  if (shown instanceof Button) shown.held = false;
  shown.filters = shown.filters.filter((one) => one !== SHADE && one !== FAINT_SHADE);
}

function rowOf(tapped: Sprite): Control | undefined {
  for (let node: Sprite | null = tapped; node; node = node.parent) {
    if (node instanceof Control && node.dataSource !== undefined) return node;
  }
  return undefined;
}
