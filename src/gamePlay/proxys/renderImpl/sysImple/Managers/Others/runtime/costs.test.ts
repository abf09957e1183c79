/*
 * Checks the texts, colours and layout that CostHbox and CostHtml give for an amount held against
 * an amount needed.
 */
import { beforeAll, expect, test } from 'vitest';
import { createView, View } from '#engine';
import { openView } from '../../../../../../../../tests/pages.ts';
import { CostHbox } from './CostHbox.ts';
import { CostHtml } from './CostHtml.ts';

beforeAll(() => {
  openView(View);
});

// Red needs less held than needed, so 10 of 10 is grey, and so is 3 of 0. With -1 held, CostHbox
// shows the bare 10 without a slash.
test.each([
  [5, 10, '5', '#d93c3c', '/10', '5/10'],
  [10, 10, '10', '#bebebe', '/10', '10/10'],
  [-1, 10, '', '', '10', ''],
  [3, 0, '3', '#bebebe', '/0', '3/0'],
  [123_456, 100, '12万', '#bebebe', '/100', '12万/100'],
])('who has %i of the %i that it takes sees that', (held, needed, have, colour, need, inOne) => {
  const hbox = createView(CostHbox);
  hbox.setCost(held, needed);
  const { pro, condi } = hbox;
  expect([pro.visible ? pro.text : '', pro.visible ? pro.color : '', condi.text]).toEqual([have, colour, need]);
  const html = createView(CostHtml);
  html.setCost(held, needed);
  expect(html.html.plainText).toBe(inOne);
});

test('a second price stands behind the first or in its place, and is red by its own amounts', () => {
  const cost = createView(CostHtml);
  const { html, icon1, html1 } = cost;
  cost.setCost(30, 20, { second: { held: 5, needed: 200_000 } });
  // 30 covers 20 but 5 doesn't cover 200,000, so only the second text may hold the red.
  expect([html1.plainText, html.html.includes('#d93c3c'), html1.html.includes('#d93c3c')]).toEqual([
    '5/20万',
    false,
    true,
  ]);
  expect([icon1.x > html.x + html.width, cost.width]).toEqual([true, html1.x + html1.width]);
  cost.setCost(30, 0, { showHeld: false, second: { held: 5, needed: 8 } });
  expect([html.visible, icon1.x, html1.plainText]).toEqual([false, 0, '8']);
  // The same view without a second price must drop html1 and shrink back to the end of html.
  cost.setCost(30, 20);
  expect([html1.visible, cost.width]).toEqual([false, html.x + html.width]);
});
