import type { Sprite } from '#engine';
import { DOT } from './Place.ts';
import type { Engine, Screen } from './Screen.ts';

/** What is claimed says so by a stamp or in words. */
const CLAIMED = /img_ylq|已领取/;
const RED = /^#(d93c3c|f84c4c|ff0000)$/i;
const HELD_OF_NEEDED = /^\s*([\d.]+)\s*\/\s*([\d.]+)\s*$/;

/** Where a screen says two things of one that can't both be true, whichever feature it belongs to. */
export function contradictionsIn(screen: Screen, { Image, Label, List }: Engine): string[] {
  const nodes = screen.nodes();
  const saysOf = (node: Sprite) => (node instanceof Image ? node.skin : screen.textOf(node));
  /** The row of a list that a node belongs to. */
  const rowOf = (node: Sprite): Sprite | undefined => {
    for (let one: Sprite | null = node; one?.parent; one = one.parent)
      if (one.parent.parent instanceof List) return one;
    return undefined;
  };
  const rowsWith = (what: RegExp) =>
    new Set(nodes.flatMap((node) => (what.test(saysOf(node)) ? (rowOf(node) ?? []) : [])));
  const claimed = rowsWith(CLAIMED);
  const beckoning = [...rowsWith(DOT)].filter((row) => claimed.has(row));
  const refused = nodes.filter((node) => {
    const [, held, needed] = HELD_OF_NEEDED.exec(screen.textOf(node)) ?? [];
    return needed && node instanceof Label && RED.test(node.color) && Number(held) >= Number(needed);
  });
  return [
    ...beckoning.map(
      (row) => `a dot is on what was claimed: ${screen.nodes(row).map(screen.textOf, screen).filter(Boolean)}`,
    ),
    ...refused.map((node) => `"${screen.textOf(node)}" is red, and would be enough`),
  ];
}
