import { expect, test } from 'vitest';
import { Label } from '#engine';

/**
 * The text comes last, so it is set on a label that already has its style and limits.
 */
function label(text: string, more: Partial<Label> = {}): Label {
  return Object.assign(new Label(), { fontSize: 20 }, more, { text });
}
const lines = (one: Label) => one.layout.lines.map((line) => line.runs.map((run) => run.text).join(''));

test('its size is there as soon as its text is, and tells when it changes', () => {
  const name = label('灯火', { padding: [1, 2, 3, 4] });
  expect([name.textWidth, name.width, name.textHeight, name.height]).toEqual([40, 46, 30, 34]);
  let resized = 0;
  name.on('resize', name, () => resized++);
  name.text = '半盏灯火';
  name.color = '#fff';
  name.text = '一盏灯火';
  // Four signs and the side padding make 80 + 2 + 4 = 86. Neither the colour nor another text of
  // equal width counts as a resize.
  expect([name.width, resized]).toEqual([86, 1]);
  name.text = '';
  expect([name.textWidth, name.textHeight]).toEqual([0, 0]);
});

test('an anchored label keeps its place when its text grows', () => {
  const name = label('灯', { anchorX: 0.5, x: 100 });
  name.text = '灯灯灯';
  expect(name.leftEdge).toBe(70);
});

// Widths are multiples of 20: 60 holds three Chinese signs. Where a mark would begin a line or a
// bracket end one, a sign moves down although there was room for it.
test.each([
  ['Chinese breaks anywhere', '半盏灯火半盏灯火', 60, ['半盏灯', '火半盏', '灯火']],
  ['no sign ends up alone', '半盏灯火明。', 80, ['半盏灯', '火明。']],
  ['but no mark begins a line', '半盏灯。火', 60, ['半盏', '灯。火']],
  ['and no bracket ends one', '半盏【灯火】', 60, ['半盏', '【灯', '火】']],
  ['Latin words stay whole, the space goes', '灯 lantern light', 80, ['灯', 'lantern', 'light']],
  ['unless they are wider than the line', 'mmmmmmmm', 60, ['mmm', 'mmm', 'mm']],
  ['numbers stay whole', '战力1,286,540', 100, ['战力', '1,286,540']],
  ['an emoji is one sign', '灯👨‍👩‍👧灯', 40, ['灯👨‍👩‍👧', '灯']],
  ['breaks of the text hold, also empty lines', '半\r\n\n盏', 60, ['半', '', '盏']],
])('%s', (_, text, width, expected) => {
  expect(lines(label(text, { wrap: true, width }))).toEqual(expected);
});

test('a label as wide as its text does not break', () => {
  const words = label('Lv. 121/140, 7.3%', { letterSpacing: 1.3 });
  // Measured before wrapping is on; the width read back must hold the same line, also with
  // fractional spacing.
  words.width = words.textWidth;
  words.wrap = true;
  expect(lines(words)).toHaveLength(1);
});

// Shrinking goes down one size at a time: four signs fit into 45 at size 11, being 44 wide. For 35
// even the smallest size, 10, is too wide at 40, so the text is cut there.
test.each([
  ['clip', 50, 30, ['半盏']],
  ['ellipsis', 70, 30, ['半盏…']],
  ['ellipsis', 200, 30, ['半盏灯火']],
  ['shrink', 45, 30, ['半盏灯火']],
  ['shrink', 35, 30, ['半盏…']],
] as const)('%s at %i', (overflow, width, height, expected) => {
  expect(lines(label('半盏灯火', { overflow, width, height }))).toEqual(expected);
});

test('a label as wide as its text grows up to its greatest width', () => {
  const name = label('半盏', { overflow: 'shrink', maxWidth: 70 });
  expect(name.width).toBe(name.textWidth);
  expect(name.textWidth).toBe(label('半盏').textWidth);
  name.text = '半盏灯火';
  expect(lines(name)).toEqual(['半盏灯火']);
  expect(name.width).toBeLessThanOrEqual(70);
});

test('what wraps and is too long ends in the last line that fits', () => {
  const story = label('半盏灯火半盏灯火半盏灯火', { overflow: 'ellipsis', wrap: true, width: 80, height: 65 });
  // Two lines take 60 of the 65, a third would end at 90. The last one kept gives up a sign for
  // the "…".
  expect(lines(story)).toEqual(['半盏灯火', '半盏灯…']);
  // Cutting never touched the text itself, so shrinking starts again from all twelve signs.
  story.overflow = 'shrink';
  expect(story.textHeight).toBeLessThanOrEqual(65);
  expect(lines(story).join('')).toBe('半盏灯火半盏灯火半盏灯火');
});
