import { readdirSync } from 'node:fs';
import { basename, join } from 'node:path';
import { beforeAll, expect, test } from 'vitest';
import { advance, createView, type Label, onError, type Sprite, View } from '#engine';
import { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import '#features/item/IconGrid';
import { RankClanCell } from '#features/rank/RankClanCell';
import { openTables, openView } from '../../../tests/pages.ts';

const GENERATED = join(import.meta.dirname, 'generated');

type ViewClass = new () => View;

beforeAll(() => openTables());

async function classNamed(name: string): Promise<ViewClass> {
  // by its whole path: a pattern would be resolved once, and the cache of translations would keep that list
  const module: Record<string, ViewClass> = await import(/* @vite-ignore */ join(GENERATED, `${name}.ts`));
  return module[name]!;
}

test('every screen builds from its layout', { timeout: 60_000 }, async () => {
  const complaints: string[] = [];
  let current = '';
  onError((error, during) => complaints.push(`${current}: ${during}: ${error}`));
  const files = readdirSync(GENERATED).filter((file) => file.endsWith('.ts'));
  const classes = await Promise.all(files.map((file) => classNamed(basename(file, '.ts'))));
  for (const type of classes) {
    current = type.name;
    const view = openView(type);
    advance(16);
    if (!view.children.length) complaints.push(`${current}: is empty`);
  }
  expect(complaints).toEqual([]);
});

test('a status is as high as its words', async () => {
  const view = openView((await classNamed('buffboxUI')) as new () => View & { boxCell: View });
  const heightOf = (desc: string) => {
    view.boxCell.dataSource = { icon: '1.png', name: '灼烧', desc };
    return view.height;
  };
  const line = heightOf('每回合受到伤害。');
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
  expect(label.fontSize * count.scaleX * icon.scaleX).toBeGreaterThan(15.9);
  expect(count.x + plate.x * count.scaleX).toBeGreaterThan(-0.1);
  expect(count.y + plate.height * count.scaleY).toBeLessThan(icon.height);
});
