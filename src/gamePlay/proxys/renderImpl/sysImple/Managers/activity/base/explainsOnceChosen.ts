import type { Sprite } from '#engine';

/** The first tap on a cell chooses its thing, and only a later one asks what that is: who taps twice has just chosen it. */
export function explainsOnceChosen(cell: Sprite, isChosen: boolean): void {
  const thing = cell.getChild('ctn')!;
  if (isChosen && thing.mouseEnabled === false) thing.renew();
  thing.mouseEnabled = isChosen;
}
