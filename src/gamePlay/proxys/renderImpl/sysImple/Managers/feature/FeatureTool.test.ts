/*
 * Checks how heads, frames and figures are chosen and drawn, against the opened tables and a
 * headless stage. What the player wears is faked through one shared object that the getters of
 * FeatureTool read, and it is set back before each test together with a new wardrobe and a new
 * image. Changes to table rows are not undone, so they last for the tests that follow.
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, stage, startHeadless } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { dayOf } from '#game/kyr/render/sysTools/calendar';
import { EditorImg } from '#game/kyr/render/sysTools/comp/EditorImg';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { Wardrobe } from '../../../../../../../tests/models.ts';
import { openTables } from '../../../../../../../tests/pages.ts';
import { BubbleTpl } from './BubbleTpl.ts';
import { FeatureTool } from './FeatureTool.ts';
import { PortBorderTpl } from './PortBorderTpl.ts';

startHeadless();
openTables();

const worn = { border: 0, end: 0, title: 0 };
// The getters read the fields at the moment of the call, so a test changes what is worn just by
// setting a field.
Object.assign(FeatureTool.worn, { border: () => worn.border, borderEnd: () => worn.end, title: () => worn.title });

let image: EditorImg;
const lights = () => image.children.filter((child) => child instanceof SkEffect).map((effect) => effect.resID);

beforeEach(() => {
  new Wardrobe();
  Object.assign(worn, { border: 0, end: 0, title: 0 });
  image = stage.addChild(new EditorImg());
});

test('heads and busts come from the table; who has chosen none has the first', () => {
  // No head counts as 0 and is read as look 1; an id without a row gives an empty name.
  expect([FeatureTool.getIcon(), FeatureTool.getIcon(2101), FeatureTool.getIcon(999_999)]).toEqual([
    '1001.png',
    '2101.png',
    '',
  ]);
  expect(FeatureTool.getBust(2101)).toBe('9002101.png');
});

test('until the player has chosen a head it is that of the first day, a girl or a boy', () => {
  const head = (sex: number, chosen: number) => {
    // Only the fields that the head depends on are filled in. Sex 0 leads to look 1 and sex 1 to
    // look 2, and a chosen head goes before both.
    Object.assign(KYRRender, { logicData: { mainRole: { feature: { head: chosen, Feature: { sex } } } } });
    return FeatureTool.getMyIcon();
  };
  expect([head(0, 0), head(1, 0), head(1, 2101)]).toEqual(['1001.png', '1002.png', '2101.png']);
  // The half-filled player must not reach the tests that follow.
  KYRRender.logicData = null;
});

test('a frame keeps its lights while it is drawn again, and is the plain one when its time is over', () => {
  Object.assign(PortBorderTpl.get(3)!, { eff: '1016_1017' });
  FeatureTool.setCosPortBorder(image, 3);
  // A copy, since the image's own list would change along with what it is compared to.
  const before = [...image.children];
  FeatureTool.setPortBorderByDis(image, { headframeid: 3, headframeendtime: 0 });
  expect([image.resID, lights(), image.children]).toEqual(['9300003.png', ['1016', '1017'], before]);
  // Ten seconds are left, so it is still frame 3 with its two lights.
  FeatureTool.setCosPortBorder(image, 3, serverTime() + 10);
  expect(lights()).toHaveLength(2);
  // A frame without a row leaves the image as it was.
  FeatureTool.setCosPortBorder(image, 999);
  expect(image.resID).toBe('9300003.png');
  worn.border = 2;
  // As the player's own frame is asked for, the 0 passed in is ignored and the worn frame 2 is
  // drawn. The lights of frame 3 have to go with it.
  FeatureTool.setCosPortBorder(image, 0, 0, true);
  expect([image.resID, lights()]).toEqual(['9300002.png', []]);
  worn.end = serverTime() - 1;
  FeatureTool.setCosPortBorder(image, 0, 0, true);
  expect([image.resID, FeatureTool.getMyCosBorderID()]).toEqual(['9300000.png', 0]);
});

test('a figure follows its player, and keeps what it was asked for', () => {
  // Both figures follow the player, but the first was asked for without a title, and must stay
  // without one after the update.
  const [plain, titled] = [FeatureTool.getMyUIModel(true, false, true), FeatureTool.getMyUIModel(true, true)];
  for (const figure of [plain, titled]) stage.addChild(figure);
  const titles = () => [plain, titled].map(({ overHead }) => overHead.children.length);
  expect(titles()).toEqual([0, 0]);
  worn.title = 1;
  FeatureTool.updateMyUIModel();
  advance(16);
  expect(titles()).toEqual([0, 1]);
  titled.dispose();
  // A figure that is gone must no longer be reached by updates.
  expect(() => FeatureTool.updateMyUIModel()).not.toThrow();
  // Title 1 is passed in, but a figure in a panel doesn't take it.
  expect(FeatureTool.getCosUIModel(2101, true, 1).overHead.children).toHaveLength(0);
});

test('a bubble knows from which day on it can be got', () => {
  const { namePic, time, minWidth } = BubbleTpl.get(1)!;
  // Month 0 is January. The table's day is counted from 1970, so the first of January 2024 is day
  // 19723.
  expect([namePic, time, minWidth]).toEqual(['bubble1.png', dayOf(new Date(2024, 0, 1).getTime() / 1000), 120]);
});
