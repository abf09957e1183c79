/*
 * Checks how a flat list of commands becomes a tree: 211 goes under 21, and that under 2.
 */
import { expect, test } from 'vitest';
import { type CmdNode, parseCmdTree, ROOT } from './cmdTree.ts';

/**
 * Children stand in brackets in their stored order, so the order is tested too.
 */
const drawn = ({ name, childs }: CmdNode): string => name + (childs.length ? `(${childs.map(drawn).join(' ')})` : '');

test.each([
  ['211 35 2 22 21 3', '传家宝(2(22 21(211)) 3(35))'],
  ['45 15 4567', '传家宝(45(4567) 15)'],
  ['2a 2b 21', '传家宝(2a(21) 2b)'],
  ['2 1 3 12', '1(3 12)'],
])('the commands %s', (names, tree) => {
  // `parseInt` stops at the letter: 2a and 2b share index 2, and 21 goes to the first.
  const commands = names
    .split(' ')
    .map((name) => ({ nIndex: Number.parseInt(name, 10), OperatName: name, notice: '' }));
  expect(drawn(parseCmdTree(commands).get(ROOT)!)).toBe(tree);
});
