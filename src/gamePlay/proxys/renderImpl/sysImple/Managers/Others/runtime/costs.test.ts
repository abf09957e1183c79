import { beforeAll, expect, test } from 'vitest';
import { createView, View } from '#engine';
import { openView } from '../../../../../../../../tests/pages.ts';
import { CostHbox } from './CostHbox.ts';
import { CostHtml } from './CostHtml.ts';

beforeAll(() => {
  openView(View);
});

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
