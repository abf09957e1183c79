/*
 * Checks the rules behind the developer commands with small inputs: the attribute script and its
 * upload, the error digest, the picture usage and the search.
 */
import { expect, test } from 'vitest';
import { attrScriptOf, digestOf, errorKey, uploadBodyOf, usageOf } from './devRules.ts';
import { fibonacciSearch } from './fibonacciSearch.ts';

test('the script works out the formulas, and arrives whole', () => {
  const script = attrScriptOf([{ type: 2, cpFun: '7%4&3', vFun: '[2]*(1+[3])' }]);
  // Form decoding turns a bare plus into a space, which is why the body carries "[a]" and the test
  // puts the plus back.
  const arrived = new URLSearchParams(uploadBodyOf(script)).get('content')!;
  expect(arrived).not.toContain('+');
  // 7%4&3 is 3&3, so 3. In the other formula attribute 3 is absent and counts as 0: 5*(1+0) is 5.
  const run = new Function(`${arrived.replaceAll('[a]', '+')} return [cpFunDic[2]({}), vFunDic[2]({ 2: 5 })]`);
  expect(run()).toEqual([3, 5]);
});

test('errors are counted by their beginning, the most frequent first', () => {
  // Both long lines are cut at column 100, before their last letters differ, so they share a key
  // of 98 characters.
  const long = `E:${'x'.repeat(120)}`;
  // In the last line the pattern returns 23 characters on, more than 20, so the key ends there and
  // keeps its space.
  const log = ['1 E:once', 'calm', `2 ${long}a`, `3 ${long}b`, `4 E:${'y'.repeat(20)} E:again`].join('\n');
  expect(digestOf(log, 'E:', errorKey)).toEqual([
    `error:${long.slice(0, 98)} cnt:2`,
    'error:E:once cnt:1',
    `error:E:${'y'.repeat(20)}  cnt:1`,
  ]);
});

test('pictures that no layout uses come first', () => {
  const layouts = new Map(['one', 'two'].map((name) => [name, { skin: 'a.png' }]));
  expect(usageOf(['a.png', 'b.png'], layouts)).toEqual([
    'url:b.png   refNum:0  detail:',
    'url:a.png   refNum:2  detail:',
    '        two',
    '        one',
  ]);
});

test('the search finds every entry of lists of any length, and nothing between them', () => {
  for (let length = 0; length < 23; length++) {
    // The list holds odd numbers only, so each even n must give -1.
    const list = Array.from({ length }, (_, i) => 2 * i + 1);
    for (let n = 0; n <= 2 * length; n++) expect(fibonacciSearch(list, n)).toBe(list.indexOf(n));
  }
});
