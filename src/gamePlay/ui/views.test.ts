/*
 * Fills single views through `dataSource` and measures what comes out. Several tests fill one view
 * repeatedly, so they also show that nothing remains of the data before. For items in boxes, sizes
 * are multiplied by the scales above them, because only the product tells how large something
 * appears.
 */
import { beforeAll, expect, test } from 'vitest';
import { createView, type Label, type Sprite, View } from '#engine';
import { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import '#features/item/IconGrid';
import { RankClanCell } from '#features/rank/RankClanCell';
import { buffboxUI } from '#ui/buffboxUI';
import { openTables, openView } from '../../../tests/pages.ts';

beforeAll(() => openTables());

test('a status is as high as its words', () => {
  const view = openView(buffboxUI);
  const heightOf = (desc: string) => {
    view.boxCell.dataSource = { icon: '1.png', name: '灼烧', desc };
    return view.height;
  };
  const line = heightOf('每回合受到伤害。');
  // `{br}` starts a second line, and the view has to grow by more than 20 for it.
  expect(heightOf('每回合受到伤害。{br}持续两个回合。')).toBeGreaterThan(line + 20);
  expect(view.boxCell.getChild<Label>('name')!.text).toBe('【灼烧】');
});

test('a guild in a ranking has a medal or its place', () => {
  const cell = openView(View).addChild(createView(RankClanCell));
  const shown = (rank: number) => {
    const baseInfo = { strClanName: '长桥', clanLevel: 3, clanMember: 20, clanMemberMax: 30, scoreVal: 123_456 };
    cell.dataSource = { rank, baseInfo };
    const { imgRank, labRank, labName, member, val } = cell;
    return [imgRank.visible && imgRank.skin, labRank.text, labName.color, member.text, val.text];
  };
  // Read before the first fill, as rank 4 sets a colour of its own and rank 2 has to bring this
  // one back.
  const plain = cell.labName.color;
  expect(shown(4)).toEqual([false, '4', '#ffe7a8', '20/30', '12万']);
  expect(shown(2)).toEqual(['ui/baseUI/2nd.png', '', plain, '20/30', '12万']);
});

test.each([48, 64, 110, 160])('an item fills a box of %i, and its count can be read within it', (size) => {
  const box = openView(View).addChild(new ItemBox());
  box.dataSource = { dwBaseId: 310001, dwCount: 500 };
  box.size(size, size);
  const icon = box.icon!;
  const count = icon.getChild('count')!;
  const [plate, label] = count.children as [Sprite, Label];
  expect(icon.shownWidth).toBeCloseTo(size);
  // The smaller the box, the smaller the icon's scale, and the count has to make up for it. At an
  // icon scale of 0.5, its font size times its own scale must come to about 32 to appear as 16.
  expect(label.fontSize * count.scaleX * icon.scaleX).toBeGreaterThan(15.9);
  // The plate may not stick out on the left, nor below in the next line; 0.1 is left for rounding.
  expect(count.x + plate.x * count.scaleX).toBeGreaterThan(-0.1);
  expect(count.y + plate.height * count.scaleY).toBeLessThan(icon.height);
});

test.each([64, 84, 110])('the level of an item in a box of %i can be read, and leaves room beside it', (size) => {
  const box = openView(View).addChild(new ItemBox());
  box.dataSource = { dwBaseId: 140103 };
  box.size(size, size);
  const icon = box.icon!;
  const level = icon.getChild('gemLevel')!;
  const [plate, label] = level.children as [Sprite, Label];
  expect(label.fontSize * level.scaleX * icon.scaleX).toBeGreaterThan(15.9);
  // At least the left quarter of the icon stays free, measured in the icon's own unit and so alike
  // for each box.
  expect(level.x + plate.x * level.scaleX).toBeGreaterThan(icon.width / 4);
});
