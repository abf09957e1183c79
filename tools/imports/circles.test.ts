/*
 * Checks which uses of an import `findCircles` reports within a circle of three small modules.
 * Only the text of `Cell` and the way back from `Tips` vary; `Base` and `Tips` use their imports
 * inside functions, so they add no reports of their own.
 */
import { expect, test } from 'vitest';
import { findCircles } from './circles.ts';

/** `Cell` imports `Base`, which comes back to it by way of `Tips`. */
function circlesWith(cell: string, back = "import { Cell } from './Cell.ts';"): string[] {
  return findCircles(
    new Map([
      ['src/a/Cell.ts', `import { Base } from '#b/Base'; // 格子\n${cell}`],
      ['src/b/Base.ts', "import { Tips } from '../a/Tips.ts';\nexport class Base { tap() { Tips.open(); } }"],
      ['src/a/Tips.ts', `${back}\nexport const Tips = { open: () => new Cell() };`],
    ]),
  );
}

// Each of these reaches `Base` during loading, some by a detour: `map` runs its callback at once,
// and `twice` calls `size`, whose body reads `Base`.
test.each([
  'export class Cell extends Base {}',
  'export class Cell { static size = Base.SIZE; }',
  'export class Cell { static { Base.add(); } }',
  'export const kinds = { Base };',
  'export const table = { [Base.KEY]: 1 };',
  'export const sizes = [1, 2].map((n) => n * Base.SIZE);',
  'const size = () => Base.SIZE; export const twice = 2 * size();',
  'class Cell { base = new Base(); } export const first = new Cell();',
  'class Cell { static size() { return Base.SIZE; } } export const size = Cell.size();',
])('needed while loading: %s', (cell) => {
  expect(circlesWith(cell)).toEqual([
    'src/a/Cell.ts:2: needs Base while it loads, in a circle of imports: Cell → Base → Tips → Cell',
  ]);
});

// Nothing here constructs `Cell` or calls `make` or `go`, types vanish, and `ways.Base` is merely
// a property's name.
test.each([
  'export class Cell { base = new Base(); constructor() { Base.add(this); } static make() { return Base; } }',
  'export class Cell extends Map<string, Base> implements Base { static base?: Base; }',
  'export const ways = { Base: 1, go: () => Base.go() }; export const one = ways.Base as typeof Base.SIZE;',
])('only needed later: %s', (cell) => expect(circlesWith(cell)).toEqual([]));

// With `import { type Cell }` the name goes but the module is still loaded, so the circle stays
// closed.
test('a type alone closes no circle, unless its import stays in the program', () => {
  const cell = 'export class Cell extends Base {}';
  expect(circlesWith(cell, "import type { Cell } from './Cell.ts';")).toEqual([]);
  expect(circlesWith(cell, "import { type Cell } from './Cell.ts';")).toHaveLength(1);
  expect(circlesWith(cell, "export * from './Cell.ts';")).toHaveLength(1);
});
