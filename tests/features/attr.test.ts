/*
 * Checks how attribute entries become text, first in single cells assembled by hand and then in a
 * whole panel opened with a mixed list. The cell and panel classes are imported only after
 * enterGame has resolved.
 */
import { expect, test } from 'vitest';
import type { Label, Sprite } from '#engine';
import { enterGame } from '../harness/index.ts';

const BASE_HEALTH = 5;

test('cells fill the parts that they have, and forget what the former row showed', async () => {
  const { engine } = await enterGame();
  const { AttrCell } = await import('#features/attr/AttrCell');
  const { AttrCellA } = await import('#features/attr/AttrCellA');
  const { AttrCellB } = await import('#features/attr/AttrCellB');
  const ATK = { type: 2, value: 10 };
  // The texts stand in the order of the part names. labAdd shows nextValue itself, so 4 gives +4,
  // while labAddAttr shows its distance from value: 25 - 10 gives +15 and 4 - 10 gives -6.
  const cases: [new () => Sprite & { dataSource: unknown }, parts: string, entry: object, ...texts: string[]][] = [
    [AttrCell, 'labName labAttr labNextAttr', { ...ATK, nextValue: 15 }, '攻击：', '10', '15'],
    [AttrCell, 'labName labAttr labNextAttr', ATK, '攻击：', '10', ''],
    [AttrCell, 'labName labAttr', { ...ATK, noAttr: true }, '', ''],
    [AttrCell, 'labAttr labAdd', { ...ATK, prefix: '全队', deli: '+', nextValue: 4 }, '全队攻击+10', '+4'],
    [AttrCell, 'labAttr labAddAttr', { ...ATK, noName: true, nextValue: 25 }, '10', '+15'],
    [AttrCell, 'labAddAttr boxAddAttr', { ...ATK, nextValue: 4 }, '-6', ''],
    [
      AttrCellA,
      'labName labAttr labAdd',
      { type: 2, value: 250, nextvalue: 50, spe: true },
      '祝福攻击',
      '+2.5%',
      '+0.5%',
    ],
    [AttrCellB, 'labAttr labAdd', { ...ATK, nextvalue: '+3' }, '10', '+3'],
  ];
  for (const [Cell, names, entry, ...texts] of cases) {
    const cell = new Cell();
    const parts = names.split(' ').map((name): Label => cell.addChild(Object.assign(new engine.Label(), { name })));
    const { color } = parts[0]!;
    // A coloured row with other numbers goes in first, so whatever the cell forgets to reset shows
    // up in the checks of the second.
    cell.dataSource = { type: 1, value: 7, nextValue: 9, color: '#ff00ff' };
    cell.dataSource = entry;
    expect(parts.map(({ text }) => text)).toEqual(texts);
    expect(parts[0]!.color).toBe(names.includes('boxAddAttr') ? '#ff0000' : color);
  }
});

test('the panel rounds base attributes down, and of two others of a kind shows the later', async () => {
  const game = await enterGame();
  const { SpecialAttrPanel } = await import('#features/attr/SpecialAttrPanel');
  const attr = [
    { type: 2, value: 99.9 },
    { type: BASE_HEALTH, value: 80 },
    { type: 9, value: 100 },
    { type: 9, value: 250 },
    { type: 0, value: '先手' },
  ];
  SpecialAttrPanel.getMe().open({ attr });
  await game.sees('特殊属性');
  expect(game.rows('listBaseAttr')).toEqual([
    ['攻击：', '99'],
    ['生命：', '80'],
  ]);
  // Of the two entries of type 9 the later one counts, and 250 is shown as 2.5%.
  expect(game.rows('listAttr').map((texts) => texts.at(-1))).toEqual(['先手', '2.5%']);
  // Rounding is for display only; the caller's entry keeps its fraction.
  expect(attr[0]!.value).toBe(99.9);
});
