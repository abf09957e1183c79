import type { Sprite } from '../display/Sprite.ts';
import { stage } from '../display/Stage.ts';
import { List } from './List.ts';

/**
 * Makes what a view needs in any case when it is shown: the first cell of each list, and what the renderer knows of it. To make
 * that takes a large part of the frame that shows the view, so let it have one before that.
 */
export function makeAhead(view: Sprite): void {
  makeCells(view);
  // in plain Node nothing is drawn
  if (stage.canvas) view.node;
}

function makeCells(node: Sprite): void {
  if (!node.visible) return;
  const cell = node instanceof List && node.makeAhead();
  if (cell) makeAhead(cell);
  for (const child of node.children) makeCells(child);
}
