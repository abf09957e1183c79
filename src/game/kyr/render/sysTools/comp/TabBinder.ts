import { type Sprite, Tab } from '#engine';

/** Tabs that show one node each, by position, and hide the others. */
export class TabBinder extends Tab {
  private nodes: readonly Sprite[] = [];

  setRef(nodes: readonly Sprite[]): void {
    this.nodes = nodes;
    nodes.forEach((node, i) => {
      node.visible = i === this.selectedIndex;
    });
  }

  protected override setSelect(index: number, selected: boolean): void {
    super.setSelect(index, selected);
    const node = this.nodes[index];
    if (node) node.visible = selected;
  }
}
