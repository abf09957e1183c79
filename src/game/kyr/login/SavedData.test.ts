/*
 * Drives `SavedData` through server slots, local changes and a lost line, and judges it mostly by
 * the notice bodies it sends. The framework's send is replaced once and pushes into whatever array
 * `sent` holds by then, so a fresh array before each test is enough.
 */
import { beforeEach, expect, test } from 'vitest';
import { clock, onError } from '#engine';
import { Framework } from '#vesk/framework/Framework';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { SavedData } from './SavedData.ts';

let sent: unknown[] = [];
let saved = new SavedData();
Framework.getInstance().totemManager.sendTotemNotice = ({ body }: TotemNotice) => sent.push(body);

beforeEach(() => {
  sent = [];
  saved = new SavedData();
});

test('a slot that changes is sent with all others, once', () => {
  saved.initData([
    { type: 9, data: '"x"' },
    { type: 1, data: '1005' },
  ]);
  // The text "1005" was parsed to a number, so this equal value is filtered out and nothing is
  // sent.
  saved.changeData([{ type: 1, data: 1005 }]);
  expect(sent).toEqual([]);
  saved.changeData([{ type: 1, data: 1005 }], false);
  saved.changeData([{ type: 2, data: { on: true } }]);
  const old = [
    { type: 1, data: '1005' },
    { type: 9, data: '"x"' },
  ];
  expect(sent).toEqual([{ datas: old }, { datas: [old[0], { type: 2, data: '{"on":true}' }, old[1]] }]);
});

test('what changes before the server has told its slots, or just before the line breaks, is put on top of them', () => {
  saved.changeData([{ type: 1, data: 7 }]);
  expect(sent).toEqual([]);
  expect(saved.getSaveData(1)).toBe(7);
  saved.initData([{ type: 2, data: '5' }]);
  // After these 60 seconds the 7 counts as arrived, so the server's later 9 replaces it.
  clock.advance(60_000);
  saved.changeData([{ type: 2, data: 8 }]);
  // Cancels the timer that would settle the 8, which therefore outlasts the next minute and
  // overrides the server's 5.
  saved.forget();
  clock.advance(60_000);
  expect(sent).toHaveLength(2);
  saved.initData([
    { type: 1, data: '9' },
    { type: 2, data: '5' },
  ]);
  expect(sent.at(-1)).toEqual({
    datas: [
      { type: 1, data: '9' },
      { type: 2, data: '8' },
    ],
  });
});

test('a damaged slot costs the others nothing', () => {
  const errors: unknown[] = [];
  onError((error) => errors.push(error));
  saved.initData([
    { type: 1, data: '{' },
    { type: 2, data: '3' },
  ]);
  expect([saved.getSaveData(1), saved.getSaveData(2), errors.length]).toEqual([null, 3, 1]);
});
