/*
 * Checks what becomes of launch arguments, statistics and the rights text. `PfApi` keeps one
 * instance and `LoginInfo` is shared, so state lasts from test to test: the offers must be checked
 * as closed before the first login opens them.
 */
import { expect, test } from 'vitest';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { PfApi } from './PfApi.ts';
import { rightsText } from './rights.ts';

const come = (query: string, args = {}) => {
  // Must come before `initPfInfo`, which reads the address from here.
  LaunchConfig.init({ urlVal: `http://game/?${query}`, ...args });
  PfApi.initPfInfo();
};

test('the launch address says who plays', async () => {
  come('gameid=12&username=a%26b&time=5&test=1&rechargeOSType=0&query=masterId:7_newPlayer:1');
  expect({ ...LoginInfo }).toMatchObject({
    appID: '12',
    qid: 'a&b',
    time: '5',
    test: true,
    rechargeOSType: 1,
    sub_channel: '0',
  });
  const offers = () => {
    const { canShare, canAddDesk, canFollow, canService, deskAdded } = PfApi.getMe();
    return [canShare, canAddDesk, canFollow, canService, deskAdded];
  };
  expect(offers()).not.toContain(true);
  // Decoded, the query is "masterId:7_newPlayer:1"; it is split at "_", and the 1 after
  // "newPlayer:" counts as true.
  await PfApi.getMe().initSdkNLogin('http://game/?query=masterId%3A7_newPlayer%3A1');
  expect(LoginInfo.newPlayer).toBe(true);
  expect(offers()).not.toContain(false);
  await PfApi.getMe().initSdkNLogin('http://game/?query=newPlayer%3A0');
  expect(LoginInfo.newPlayer).toBe(false);
});

test('a switch is off also for a host that says so in words', () => {
  const isOn = (showAd: unknown) => {
    come('gameid=1', { showAd });
    return PfApi.getMe().supportAd;
  };
  expect(['true', true, 1, '1'].filter((value) => !isOn(value))).toEqual([]);
  // '0' and 'false' are the cases that matter: as strings that aren't empty, JavaScript itself
  // takes them for true.
  expect(['false', false, 0, '0', '', undefined].filter(isOn)).toEqual([]);
});

test('a milestone reaches the statistics as it was meant', () => {
  come('gameid=12&username=a%26b');
  LoginInfo.loginRole = '灯 #1';
  const url = new URL(new StatisticsValue(23, 'a&b=c').getResult('http://count/'));
  expect(Object.fromEntries(url.searchParams)).toMatchObject({ qid: 'a&b', role: '灯 #1', event: '23', ext: 'a&b=c' });
  expect([...url.searchParams.keys()].at(-1)).toBe('ext');
});

test('the rights text has two entries a line', () => {
  expect(rightsText()).toBe('');
  // The order is fixed, whatever that of the fields: licence and book number share the first line,
  // and the third entry starts another.
  expect(rightsText({ icp: '3', license: '1', isbn: '2' })).toBe('审批文号：1出版物号：2\n备案号：3');
});
