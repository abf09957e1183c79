import { Box } from '../controls/Box.ts';
import { Control } from '../controls/Control.ts';
import type { Sprite } from '../display/Sprite.ts';
import { stage } from '../display/Stage.ts';
import { loadLayout, updateLayout } from './build.ts';
import { defineViews, type Layout } from './layout.ts';

/**
 * A screen, a window or a part of one, laid out by its scene. The classes for the scenes are generated, with a field for
 * each control that the layout names.
 */
export class View extends Box {
  constructor() {
    super();
    this.createChildren();
  }

  /** Generated classes register here what their scene uses, and then load it. */
  protected createChildren(): void {}

  protected loadScene(name: string): void {
    this.name = name;
    loadLayout(this, name);
  }
}

/** Shows changed layouts at once, wherever they are used; what code did to their controls stays. */
export function replaceViews(views: Record<string, Layout>): void {
  defineViews(views);
  update(stage);
}

function update(node: Sprite): void {
  if (node instanceof Control) updateLayout(node);
  for (const child of [...node.children]) update(child);
}
