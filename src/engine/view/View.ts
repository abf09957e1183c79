import { Box } from '../controls/Box.ts';
import type { Sprite } from '../display/Sprite.ts';
import { stage } from '../display/Stage.ts';
import { layInto } from './build.ts';
import { defineViews, type Layout, planOf } from './layout.ts';

/**
 * A screen, a window or a part of one, laid out by its scene. The classes for the scenes are generated, with a field for
 * each control that the layout names.
 */
export class View extends Box {
  private scene = '';

  constructor() {
    super();
    this.createChildren();
  }

  /** Generated classes register here what their scene uses, and then load it. */
  protected createChildren(): void {}

  protected loadScene(name: string): void {
    this.scene = name;
    this.update();
    // a layout can have changed while nobody saw it
    this.on('display', this, this.update);
  }

  /** @internal Follows its layout, if that has changed. */
  update(): void {
    const plan = this.scene && planOf(this.scene);
    if (plan) layInto(this, plan);
  }
}

/** Shows changed layouts at once, in every view that uses them; what code did to their controls stays. */
export function replaceViews(views: Record<string, Layout>): void {
  defineViews(views);
  update(stage);
}

function update(node: Sprite): void {
  if (node instanceof View) node.update();
  for (const child of [...node.children]) update(child);
}
