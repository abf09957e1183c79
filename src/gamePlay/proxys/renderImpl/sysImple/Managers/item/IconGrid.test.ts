/*
 * Builds icons without a screen and checks what they show, how they lock and where a tap goes.
 * `shown` and `stars` boil a grid down to short strings, which the tests compare with the expected
 * ones. Several tests hand one grid item after item, since an icon keeps its parts and could leave
 * marks of the former item on show. The stage, the clock and `KYRRender.logicData` are shared by
 * all tests, and only the children of the stage are cleared between them.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { BitmapLabel, clock, Label, loader, type Sprite, stage, startHeadless, tap } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { openTables } from '../../../../../../../tests/pages.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import { BagGrid } from './BagGrid.ts';
import { IconGrid } from './IconGrid.ts';

startHeadless();
// No request is ever answered, so the tests can check only which picture was asked for, not a
// loaded one.
loader.transport = () => new Promise(() => {});

beforeAll(() =>
  openTables(
    'mydb_item_base_tbl_utf8',
    'mydb_item_equip_tbl',
    'mydb_item_equiptz_tbl',
    'mydb_suipian_tbl',
    'mydb_cardshengxing_tbl',
    'mydb_baoshi_tbl',
    'mydb_yunshi_tbl',
    'mydb_shenge_tbl',
    'mydb_modian_tbl',
    'mydb_wenzhang_tbl',
    'mydb_xingguangti_tbl',
    'mydb_String_tbl',
  ),
);
beforeEach(() => stage.removeChildren());

/**
 * Each icon with an item has these two, so they would tell nothing in the table below.
 */
const EVERY = ['frame', 'icon'];

/** What an icon shows, with its texts. */
function shown(grid: Sprite): string[] {
  // Parts that an earlier item needed stay as hidden children, hence the look at `visible`.
  return grid.children.filter((part) => part.visible && !EVERY.includes(part.name)).map(said);
}

function said(part: Sprite): string {
  const texts = part instanceof Label ? [part.text] : part.children.filter((one) => one instanceof Label).map(textOf);
  return [part.name, ...texts].join(' ');
}
const textOf = (label: Label) => label.text;

/** Stars that are seen, by picture, with their number. */
function stars(grid: Sprite, name: string): string[] {
  // A row that was never made counts as no stars. The cut of ten characters takes off `ui/baseUI/`
  // and leaves the file name.
  const row = grid.getChild(name)?.children.filter((one) => one.visible) ?? [];
  return row.map((star) => {
    const number = star.children.find((one) => one instanceof BitmapLabel);
    return [(star as Sprite & { skin: string }).skin.slice(10), number?.text].filter(Boolean).join(' ');
  });
}

// Glory equipment has `swlev` 5 and still no `intensified`, which is for plain equipment only. Its
// `gloryglyphlv` of 6 gives floor(6 / 5) = 1 star, enough for `inscription`. A hero of 15 stars is
// past 13 and gets `ascension` in place of `heroStars`.
test.each<[string, Item, string[]]>([
  ['one of a thing', { dwBaseId: 310001, dwCount: 1 }, []],
  ['many', { dwBaseId: 310001, dwCount: 123_456_789 }, ['count 1.2亿']],
  ['a count that is not wanted', { dwBaseId: 310001, dwCount: 5, showCount: false }, []],
  ['equipment', { dwBaseId: 110060, swlev: 12, swhislev: 3 }, ['equipStars', 'intensified +12', 'awakened 3觉']],
  ['a hero', { dwBaseId: 2501050 }, ['heroStars', 'camp']],
  ['a part of a hero', { dwBaseId: 2301001, dwCount: 48 }, ['count 48', 'heroStars', 'patch', 'camp']],
  [
    'a thing that stands for a hero',
    { dwBaseId: 310001, cardInfo: { star: 15, lev: 9 } },
    ['ascension', 'heroLevel 9'],
  ],
  ['a gem', { dwBaseId: 140103 }, ['gemLevel 3级']],
  ['a fate', { dwBaseId: 160007, starlv: 2 }, ['fateStars', 'fateFlag', 'fateRemark 攻击']],
  [
    'glory equipment',
    { dwBaseId: 120034, gloryupgradelv: 3, glorystrengthenlv: 8, gloryglyphlv: 6, swlev: 5 },
    ['glowBehind', 'equipStars', 'grade', 'upgrade 3级', 'strengthened +8', 'inscription'],
  ],
  ['a godhood', { dwBaseId: 180003, level: 4 }, ['grade', 'level 4级']],
  ['a grimoire', { dwBaseId: 190002, lev: 3 }, ['level 3级']],
  ['a badge', { dwBaseId: 170002, lev: 5, starVal: 3 }, ['badge', 'badgeType', 'badgeStars', 'level 5级']],
  ['an astral', { dwBaseId: 206107 }, ['astralLevel 7级']],
  ['what lasts for some time', { dwBaseId: 350003 }, ['expiry']],
  ['what is bound', { dwBaseId: 310001, btbinding: 1 }, ['bound']],
])('%s says', (_, item, parts) => {
  const grid = new IconGrid(item);
  // Children lie in the order of their depth, which isn't tested here, so both sides are sorted.
  expect(shown(grid).sort()).toEqual([...parts].sort());
  // the same icon for the next row of a list
  grid.info = { dwBaseId: 330001, dwCount: 1 };
  expect(shown(grid)).toEqual([]);
  grid.info = item;
  expect(shown(grid).length).toBe(parts.length);
});

test('stars change their colour with each round, and their count with each star', () => {
  const grid = new IconGrid();
  const starsAt = (star: number) => {
    grid.info = { dwBaseId: 310001, cardInfo: { star, lev: 1 } };
    return stars(grid, 'heroStars');
  };
  expect(starsAt(5)).toEqual(Array(5).fill('img_star.png'));
  expect(starsAt(6)).toEqual(['img_star1.png']);
  // Five stars make a round: 12 is two full rounds and two more, so two stars of the third
  // picture.
  expect(starsAt(12)).toEqual(['img_star2.png 2', 'img_star2.png 2']);
  // Going back down from 12 shows that picture and number of the higher round don't stick.
  expect(starsAt(3)).toEqual(Array(3).fill('img_star.png'));
});

test('frame and glow tell the quality, unless the item wants to be plain', () => {
  const grid = new IconGrid({ dwBaseId: 310005 });
  const frame = () => grid.getChild<Sprite & { skin: string }>('frame')!.skin;
  expect([frame(), shown(grid)]).toEqual(['ui/baseUI/img_headicon7_1.png', ['glow']]);
  grid.info = { dwBaseId: 310005, blockQBg: true, blockQEff: true };
  expect([frame(), shown(grid)]).toEqual(['ui/baseUI/icon1.png', []]);
  // The wish to be plain belongs to the item, so the next one has the frame of its quality again.
  grid.info = { dwBaseId: 310001 };
  expect(frame()).toBe('ui/baseUI/img_icon1.png');
});

test('an item whose time is over is grey, as is one that somebody locked', () => {
  KYRRender.logicData = { srvSysSec: 1000 };
  // The end itself counts as over: 1000 at time 1000 is locked, 1001 is not yet.
  const grid = new IconGrid({ dwBaseId: 350003, endtime: 1000 });
  expect([grid.isLocked, grid.filters.length]).toEqual([true, 1]);
  grid.info = { dwBaseId: 350003, endtime: 1001 };
  expect([grid.isLocked, grid.filters.length]).toEqual([false, 0]);
  // A lock belongs to whoever set it, told apart by identity, and the icon is free once the last
  // is gone.
  const [one, other] = [{}, {}];
  grid.setLockState(true, one);
  grid.setLockState(true, other);
  grid.setLockState(false, one);
  expect(grid.isLocked).toBe(true);
  grid.setLockState(false, other);
  expect(grid.isLocked).toBe(false);
});

test('an item turns grey in the moment in which its time is over', () => {
  KYRRender.logicData = { srvSysSec: 1000 };
  const grid = new IconGrid({ dwBaseId: 350003, endtime: 1060 });
  // The server's time has to move before the clock does. The timer set for 60 seconds asks for it
  // again when it fires, and at 1000 would find the item still good.
  KYRRender.logicData = { srvSysSec: 1060 };
  clock.advance(60_000);
  expect(grid.isLocked).toBe(true);
});

test('a tap opens the tip, or does what its owner wants, and goes no further', () => {
  const log: unknown[] = [];
  SItemTips.showTips = (item, canOper) => log.push([item!.dwBaseId, canOper]);
  // Logs the taps that the grid lets through.
  stage.on('tap', log, () => log.push('stage'));
  const grid = stage.addChild(new IconGrid({ dwBaseId: 310001 }));
  tap(grid);
  grid.clickFunc = (item) => log.push(item.dwBaseId);
  tap(grid);
  // With `canOperate` off the grid neither answers nor stops the touch, so the stage gets it.
  grid.canOperate = false;
  tap(grid);
  stage.removeChildren();
  // A bag icon asks for a tip with `canOper` true and, unlike a plain one, lets the touch go on to
  // the stage.
  tap(stage.addChild(new BagGrid({ dwBaseId: 2301001, dwCount: 48 })));
  expect(log).toEqual([[310001, false], 310001, 'stage', [2301001, true], 'stage']);
  // The bag icon passes 0 for a hero's fragments, so the count isn't just hidden but never made.
  expect(stage.children[0]!.getChild('count')).toBeUndefined();
});

test('one that its owner has hidden stays hidden, whatever it gets to show', () => {
  const grid = new IconGrid({ dwBaseId: 310001 });
  grid.visible = false;
  grid.infoUpdate();
  // Having no item hides the icon too, but apart from the owner's wish, which must outlast the
  // next item.
  grid.info = null;
  grid.info = { dwBaseId: 310002 };
  expect(grid.visible).toBe(false);
  grid.visible = true;
  expect(grid.visible).toBe(true);
});
