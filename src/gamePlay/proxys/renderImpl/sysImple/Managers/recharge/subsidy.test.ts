/*
 * Feeds `readSubsidies` texts with and without a running subsidy, and compares the map it returns
 * as entries.
 */
import { expect, test } from 'vitest';
import { readSubsidies } from './subsidy.ts';
import type { ReChargeTpl } from './tpl/ReChargeTpl.ts';

const topUps = [6, 30].map((needMoney, i) => ({ id: i + 1, needMoney }) as ReChargeTpl);
/**
 * 60 matches the 6 yuan tier; 300 matches 30 but saves nothing, and 70 isn't valid JSON.
 */
const levels = '"60":{"money":600,"subsidyAfterMoney":450},"300":{"money":3000,"subsidyAfterMoney":3000},"70":{oops}';

test.each([
  [`{"data":{${levels}},"hasSubsidy": true}`, [[1, { money: 6, subsidyAfterMoney: 4.5 }]]],
  [`{"hasSubsidy":false,${levels}}`, []],
  ['null', []],
])('only what is really cheaper is read from %s', (text, expected) => {
  expect([...readSubsidies(text, topUps)]).toEqual(expected);
});
