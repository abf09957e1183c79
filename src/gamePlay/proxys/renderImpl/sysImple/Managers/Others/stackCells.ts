import { type Box, createView, type Sprite } from '#engine';

/** Shows a few records in a box that places its children: for rows that are each as high as their text. */
export function stackCells<Data>(
  box: Sprite,
  Cell: Parameters<typeof createView<Box<Data>>>[0],
  records: readonly Data[],
): void {
  while (box.children.length < records.length) box.addChild(createView(Cell));
  box.children.forEach((cell, i) => {
    cell.visible = i < records.length;
    if (cell.visible) (cell as Box<Data>).dataSource = records[i]!;
  });
}
