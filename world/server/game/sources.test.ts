import { expect, test } from 'vitest';
import { items } from './kit/index.ts';
import { SOURCES, trueWaysOf, WAYLESS, waysOf } from './sources.ts';

const namesOf = (wrong: (id: number) => boolean) =>
  items.all.filter(({ id }) => wrong(id)).map(({ id, name }) => `${id} ${name}`);

test('every item names just the ways that give it', () => {
  const stale = namesOf((id) => String(waysOf(id)) !== String(trueWaysOf(id)));
  expect(stale, '`npm run sources` mends these').toEqual([]);
  expect(namesOf((id) => waysOf(id).some((way) => !(way in SOURCES)))).toEqual([]);
});

test('a way leads to every item, unless it is known why not', () => {
  expect(namesOf((id) => !waysOf(id).length !== WAYLESS.includes(id))).toEqual([]);
});
