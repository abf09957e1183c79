import type { Control, Sprite } from '#engine';
import type { Engine, Screen } from './Screen.ts';

/** What says by a stamp, by an open chest or in words that there is nothing to claim, or nothing yet. */
const IDLE = /img_ylq|img_box1|已领取|^前\s*往$|^未达成$/;
const RED = /^#(d93c3c|f84c4c|ff0000)$/i;
const HELD_OF_NEEDED = /^\s*([\d.]+)\s*\/\s*([\d.]+)\s*$/;

/** Where a screen or a part of it says two things of one that can't both be true, whichever feature it belongs to. */
export function contradictionsIn(screen: Screen, { Image, Label }: Engine, within?: Sprite): string[] {
  const nodes = screen.nodes(within);
  const isIdle = (node: Sprite) => IDLE.test(node instanceof Image ? node.skin : screen.textOf(node));
  const idle = new Set(nodes.filter(isIdle).map((node) => screen.rowOf(node)));
  const beckoning = new Set(screen.dots(within).flatMap((dot) => screen.rowOf(dot) ?? []));
  const misled = [...beckoning].filter(
    (row) => idle.has(row) || (row as Control<{ hasGet?: boolean }>).dataSource?.hasGet,
  );
  const refused = nodes.filter((node) => {
    const [, held, needed] = HELD_OF_NEEDED.exec(screen.textOf(node)) ?? [];
    return needed && node instanceof Label && RED.test(node.color) && Number(held) >= Number(needed);
  });
  return [
    ...misled.map(
      (row) => `a dot is where nothing can be claimed: ${screen.nodes(row).map(screen.textOf, screen).filter(Boolean)}`,
    ),
    ...refused.map((node) => `"${screen.textOf(node)}" is red, and would be enough`),
  ];
}
