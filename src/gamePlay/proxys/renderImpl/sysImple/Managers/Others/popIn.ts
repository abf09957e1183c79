import type { List } from '#engine';
import { growCells } from '#game/kyr/render/sysTools/comp/script/ListPopComp';

/** Lets the cells of a list pop in, one after the other. Each has a child "face" that is anchored at its middle. */
export const popIn = (list: List): void => growCells(list, (cell) => cell.getChild('face')!);
