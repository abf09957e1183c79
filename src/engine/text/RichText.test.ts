/*
 * Checks how RichText reads markup, lays out runs and pictures, and answers taps. Most cases build
 * a text with rich and read its layout at once, since the getters lay it out when asked. Only the
 * link case needs the stage and the clock, because link children are placed in a later upkeep
 * step.
 */
import { beforeAll, expect, test } from 'vitest';
import { advance, escapeHtml, RichText, stage, startHeadless, tap } from '#engine';

beforeAll(startHeadless);

function rich(html: string, more: Partial<RichText> = {}): RichText {
  return Object.assign(new RichText(), { fontSize: 20 }, more, { html });
}
const runs = (text: RichText) =>
  text.layout.lines.map((line) => line.runs.map((run) => [run.text, run.piece.style.color, run.piece.style.size]));

test('colours and sizes nest, and lines are as high as their largest signs', () => {
  const text = rich(
    "a<span style='color:#dec580;font-size:30px'>b<span style=\"color:#fff\">c</span>d</span><br/><span style='font-size:0px'>e",
  );
  expect(runs(text)).toEqual([
    [
      ['a', '#bebebe', 20],
      ['b', '#dec580', 30],
      ['c', '#fff', 30],
      ['d', '#dec580', 30],
    ],
    [['e', '#bebebe', 20]],
  ]);
  // A line is one and a half times its largest sign: 30 gives 45, and the 20 that e keeps despite
  // its size of 0 gives 30.
  expect(text.textHeight).toBe(45 + 30);
});

test.each([
  '<b>半盏</b> <spanner> <script>alert(1)</script>',
  '1 < 2 > 1 && <',
  '</span>灯</a>',
  "<span style='color:#fff",
  '<img',
  '&unknown; &#xzz; 100%',
])('is only text: %s', (html) => {
  expect(rich(html).plainText).toBe(html);
});

test('what a player wrote is shown as it was written', () => {
  // The ampersand in here is already escaped once, so entities must be decoded exactly once to get
  // the name back.
  const name = `<a href='1'>"&amp;nbsp;"</a><br/>`;
  expect(rich(escapeHtml(name)).plainText).toBe(name);
});

test('pictures have their places at once, in the middle of their line', () => {
  const text = rich("灯<img src='a.png' width='40' height='60' margin='3'></img>火", { width: 200, align: 'center' });
  // The line is 20 + (3 + 40 + 3) + 20 = 86 wide and begins at (200 - 86) / 2 = 57, so the picture
  // stands at 57 + 20 + 3 = 80.
  expect(text.images).toEqual([{ src: 'a.png', x: 80, y: 0, width: 40, height: 60 }]);
  expect([text.textWidth, text.textHeight]).toEqual([86, 60]);
});

test('blanks that must not break keep words together', () => {
  const lines = (html: string) => rich(html, { wrap: true, width: 60 }).layout.lines.map((line) => line.runs[0]!.text);
  expect(lines('半盏 灯火')).toEqual(['半盏', '灯火']);
  expect(lines('半盏&nbsp;灯火')).toEqual(['半', '盏\u00a0灯', '火']);
});

test('a tapped link tells its href, on each of its lines; the text around lets taps through', () => {
  const text = stage.addChild(rich("说 <a href='1?a=1&amp;b|2'>看这一场录像</a>", { wrap: true, width: 100 }));
  const heard: string[] = [];
  text.on('link', heard, heard.push);
  advance(16);
  const links = text.children.filter((one) => one.name === '1?a=1&b|2');
  expect(links).toHaveLength(2);
  for (const link of links) {
    tap(link);
    advance(1000);
  }
  expect(heard).toEqual(['1?a=1&b|2', '1?a=1&b|2']);
  // Placing the children again destroys the links that are left over.
  text.html = '说';
  advance(16);
  expect(text.children).toHaveLength(0);
  expect(() => tap(text)).toThrow('nothing there takes the pointer');
});
