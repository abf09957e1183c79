/*
 * Maps single keys to developer actions, with one table for Ctrl and one for plain keys.
 * `debugKey` picks the table, looks up the key in lower case and runs what it finds. Most actions
 * open a panel or show a box; the arrows with Ctrl change the volumes.
 */
import { sound, TextInput } from '#engine';
import { CombatStatisticsPanel } from '#features/combat/CombatStatisticsPanel';
import { GuideProg } from '#features/guide/GuideProg';
import type { Key } from '#features/KeyboardManager';
import { ReconnectTip } from '#features/Others/ReconnectTip';
import { FunShopManager } from '#features/shop/FunShopManager';
import { ShopID } from '#features/shop/ShopCmd';
import { SkEditor } from '#features/skEditor/SkEditor';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
import { fibonacciSearch } from './fibonacciSearch.ts';
import { Inspector } from './Inspector.ts';
import { printFonts } from './pageOverlays.ts';
import { StringSelector } from './StringSelector.ts';

/**
 * Must stay ascising and free of duplicates, or the search misses entries that are there.
 */
const SEARCHED = [1, 5, 15, 22, 25, 31, 39, 42, 47, 49, 59, 68, 88];

const tell = (text: string) => AlertBox.show('提示', text);

/**
 * Before there is logic data the key does nothing.
 */
function tellTimes(): void {
  const { data } = MyLogicData;
  if (!data) return;
  const lines = [
    `系统时间：${formatByMiniSec('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', serverTime() * 1000)}`,
    `创角天数：${data.createRoleDay}`,
    `开服天数：${data.openSrvDay}`,
    `经验：${data.wealth.curExp}/${data.wealth.maxExp}`,
  ];
  tell(lines.join('\r\n'));
}

function tellGuides(): void {
  const running = SysRef.guideManager.curGuide?.guideID ?? '无';
  tell(`当前引导id:${running}\n排队功能引导：${SysRef.funcopenManager.getGuidePool.join(',')}`);
}

/**
 * Draws a whole number from 0 to 99 and shows its index counted from 0: 42 is found at 7, while 43
 * gives -1 and the other text.
 */
function zhuyao(): void {
  const wanted = Math.floor(Math.random() * 100);
  const at = fibonacciSearch(SEARCHED, wanted);
  tell(at < 0 ? `\nO~No~~小的办事不力，未在数组中找到元素:${wanted}` : `查找成功! 关键字${wanted}所在的位置是: ${at}`);
}

/**
 * Counts in whole hundredths, so that steps don't pile up rounding errors: 0.29 * 100 is slightly
 * below 29, is rounded to 29, and one step up gives 0.3. The result stays within 0 and 1.
 */
const turn = (kind: 'music' | 'effects', hundredths: number) => () => {
  const volume = Math.min(100, Math.max(0, Math.round(sound[kind].volume * 100) + hundredths)) / 100;
  sound[kind].volume = volume;
  SendMsgTools.message(`${kind === 'music' ? '音乐音量：' : '音效音量：'}${volume}`);
};

/**
 * Without a current field, or before it has a report, nothing opens.
 */
function showStatistics(): void {
  const report = SysRef.combatChlgManager.curField?.lastChlgInfo;
  if (report) CombatStatisticsPanel.getMe().showStatistics(report);
}

type Shortcuts = Readonly<Record<string, () => unknown>>;

/**
 * Keys must be in lower case here, as in "arrowleft", since the lookup lowers the name of the
 * pressed key.
 */
const WITH_CTRL: Shortcuts = {
  0: tellTimes,
  a: Inspector.switchOn,
  c: () => SkEditor.getMe().openMe(),
  d: () => SysRef.openMe('collectionManager'),
  arrowleft: turn('music', -1),
  arrowright: turn('music', 1),
  arrowup: turn('effects', 1),
  arrowdown: turn('effects', -1),
};

const PLAIN: Shortcuts = {
  // The arrow functions put off `getMe` until the key is pressed, so loading this table makes no
  // manager.
  a: () => StringSelector.getMe().openMe(),
  b: zhuyao,
  c: () => SysRef.openMe('godCastManager'),
  e: () => tell('object'),
  f: () => FunShopManager.getMe().openByID(ShopID.FUN_TOWER),
  g: tellGuides,
  h: () => SysRef.openMe('relicmanager'),
  i: printFonts,
  j: () => SysRef.openMe('summon'),
  k: () => SysRef.combatChlgManager.curField?.checkFinishChlg(),
  l: () => SysRef.openMe('duanCompetitionHallMan'),
  m: showStatistics,
  n: () => SysRef.openMe('zgtmManager'),
  q: () => GuideProg.checkQuit(),
  z: () => ReconnectTip.getMe().openMe(),
};

/** The developers' shortcuts. What is typed into an input is none. */
export function debugKey(event: Key): void {
  const shortcut = (event.ctrlKey ? WITH_CTRL : PLAIN)[event.key.toLowerCase()];
  // Leaves before the default is prevented, so typing and keys without a shortcut work as usual.
  if (!shortcut || TextInput.focused) return;
  // the browser has its own ideas of some of them
  event.preventDefault?.();
  shortcut();
}
