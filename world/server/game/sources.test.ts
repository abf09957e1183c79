/*
 * Checks the item tables against the ways in which things are really given, for items and for the
 * strategy guide. Each test gathers the offenders and expects none, so a failure lists them by
 * name.
 */
import { expect, test } from 'vitest';
import { BianqiangTpl } from '#features/bianqiang/BianqiangTpl';
import { GuideTab } from '#features/bianqiang/guideEntries';
import { asItems, items, table } from './kit/index.ts';
import { SOURCES, trueWaysOf, WAYLESS, waysOf } from './sources.ts';

const namesOf = (wrong: (id: number) => boolean) =>
  items.all.filter(({ id }) => wrong(id)).map(({ id, name }) => `${id} ${name}`);

test('every item names just the ways that give it', () => {
  // Compared as text, so the order of the ways matters too: `1,2` and `2,1` differ.
  const stale = namesOf((id) => String(waysOf(id)) !== String(trueWaysOf(id)));
  expect(stale, '`npm run sources` mends these').toEqual([]);
  expect(namesOf((id) => waysOf(id).some((way) => !(way in SOURCES)))).toEqual([]);
});

test('a way leads to every item, unless it is known why not', () => {
  // Works in both directions: an item without a way has to be listed in `WAYLESS`, and a listed
  // one must not have any.
  expect(namesOf((id) => !waysOf(id).length !== WAYLESS.includes(id))).toEqual([]);
});

test('the strategy guide sends nobody where a thing is not to be had', () => {
  const rows = table(BianqiangTpl).all.filter(({ index }) => index === GuideTab.RES);
  // `fromM` counts from 1 among the filtered rows, so 3 means `rows[2]`; rows with 0 name no thing
  // and are left out.
  const ways = rows.flatMap(({ fromM, actionId }) => (fromM ? { thing: rows[fromM - 1]!, actionId } : []));
  const wrong = ways.filter(({ thing, actionId }) => {
    const given = SOURCES[actionId];
    return given && !asItems(given).some(({ itemid }) => itemid === thing.itemId);
  });
  expect(wrong.map(({ thing, actionId }) => `${thing.name}: ${actionId}`)).toEqual([]);
});
