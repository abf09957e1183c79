// What the page, the lists and the detail show alike of a mine.

import { clock, type Image, type Label, type ProgressBar, type Sprite } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbCretSimpleInfo, stDragonVeinMineInfo } from '#game/kyr/netconnection/command';
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TplParser } from '#game/resource/pattern/TplParser';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SysRef } from '../../SysRef.ts';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { MineParam, YIELD_ADDITION } from './DragonVeinCmd.ts';
import { DragonVeinData } from './DragonVeinData.ts';
import { capAt, type Digging, doneAt, getTotalCollectNum, plunderOf, rateAt, WHOLE } from './mineRules.ts';

export type Mine = stDragonVeinMineInfo;

export const ATLAS = 'longmai.json';
export const MY_MINE_TEXT = 1816;
const DURATION_TEXT = 1674;
const BoostEffect = { PLAIN: 1056, RICH: 1057 };
/** A mine that costs so many action points is a rich one. */
const RICH = 2;
const TICK = 60_000;

/**
 * Has the shape of `Params`, so the rules can be fed from the game's own tables.
 */
export const param = (id: number): number => TplParser.getIns().getGpV(id);
export const pictureOf = (name: string): string => getFullResUrl('uiAtlasClip', 'longmai', name);

export const durationOf = (seconds: number): string =>
  TimerServer.formatByMiniSec(StrTools.toStr(DURATION_TEXT), seconds * 1000, true);

/**
 * The row may be missing; users of it here fall back to 0 or an empty picture.
 */
export const rowOf = ({ mineId }: Mine) => DragonVeinData.getDragonVeinMineById(mineId);

/** The player who holds it; nobody while its robot does. */
export function holderOf({ guard }: Mine): pbCretSimpleInfo | undefined {
  const holder = guard?.guardinfo;
  return holder && !DragonVeinData.isRot(holder.onlyId) ? holder : undefined;
}

export const isMine = (mine: Mine): boolean => holderOf(mine)?.onlyId === LoginInfo.loginOnlyID;

export const nameOfHolder = ({ szName, onlyId }: pbCretSimpleInfo): string =>
  SysRef.othersManager.getPlatformName(szName, onlyId);

/**
 * A holder implies a guard, hence the `!`. With no holder the robot's `cp` counts, and 0 if
 * neither has a figure.
 */
export const powerOfGuard = (mine: Mine): string =>
  String((holderOf(mine) ? mine.guard!.team?.fightscoreval : DragonVeinData.getRobot(rowOf(mine))?.cp) ?? 0);

const isBoosted = (mine: Mine) =>
  holderOf(mine) !== undefined && mine.guard!.attrs.some(({ buffId }) => buffId === YIELD_ADDITION);

export function diggingOf(mine: Mine): Digging {
  // `EfficiencyMult` is in parts of `WHOLE`: 15,000 becomes 1.5. A missing or zero value counts as
  // `WHOLE`, a factor of 1.
  const boost = (isBoosted(mine) && DragonVeinData.getAddition(YIELD_ADDITION)?.EfficiencyMult) || WHOLE;
  // A mine without a holder counts as taken right now, so its held time is 0 and its cap is that
  // of the present stage.
  const since = holderOf(mine) ? mine.guard!.timesec : serverTime();
  return { since, itemNum: rowOf(mine)?.itemNum ?? 0, boost: boost / WHOLE };
}

/** For how many seconds it has been held, and can be. */
export function progressOf(mine: Mine): { held: number; cap: number; share: number } {
  const { since } = diggingOf(mine);
  const held = Math.max(0, Math.floor(serverTime() - since));
  const seasonEnd = SysRef.dragonVeinManager.getTheseasonEnd();
  // For a held mine the span includes the wait through the truce and stops at the season's end:
  // taken at 20:30 with a cap of four hours, it lasts until 08:00, which is 11.5 hours.
  const cap = holderOf(mine) ? doneAt(since, seasonEnd, param) - since : capAt(since, param);
  return { held, cap, share: Math.min(1, held / cap) };
}

interface Figures {
  rate: Label;
  time: Label;
  cap: Label;
  bar: ProgressBar;
  collected: Label;
  plunder: Label;
  ratio: Label;
  /** Each has a `CoinIcon`. */
  icons: readonly Image[];
}

/**
 * Fills the figures from one digging and one progress. The rate is the present one even if nobody
 * holds the mine, while collected, plunder and time are then 0.
 */
export function showCollectView(mine: Mine, figures: Figures): void {
  const [digging, { held, cap, share }] = [diggingOf(mine), progressOf(mine)];
  const isHeld = holderOf(mine) !== undefined;
  const collected = isHeld ? getTotalCollectNum(digging, serverTime(), param) : 0;
  figures.rate.text = `${Math.floor(rateAt(serverTime(), digging, param))}/分`;
  figures.time.text = isHeld ? durationOf(held) : '0';
  // Rounded to a tenth of an hour: 41,400 s are shown as 11.5.
  figures.cap.text = `/${Math.round((10 * cap) / HOUR) / 10}小时`;
  figures.bar.value = share;
  figures.collected.text = String(collected);
  figures.plunder.text = String(plunderOf(collected, param));
  // The parameter is in parts of `WHOLE`, so dividing by 100 gives per cent: 3000 is 30%.
  figures.ratio.text = `${param(MineParam.PLUNDER_RATIO) / 100}%`;
  for (const icon of figures.icons) icon.getScript(CoinIcon)!.itemID = rowOf(mine)?.item ?? 0;
}

interface Pit {
  hill: Image;
  /** The signs of a rich mine, of one that is dug, and of a raised yield. */
  rich: Sprite;
  busy: Sprite;
  addition: Image;
}

/**
 * One effect for each hill image, reused when the image shows another mine. The weak keys don't
 * keep discarded images alive.
 */
const boostEffects = new WeakMap<Image, SkEffect>();

export function showPit(mine: Mine, { hill, rich, busy, addition }: Pit): void {
  const row = rowOf(mine);
  const isRich = (row?.heroAction ?? 0) >= RICH;
  hill.skin = row?.pic ? pictureOf(row.pic) : '';
  rich.visible = isRich;
  busy.visible = holderOf(mine) !== undefined;
  addition.visible = isBoosted(mine);
  if (addition.visible) {
    const id = isRich ? BoostEffect.RICH : BoostEffect.PLAIN;
    if (!boostEffects.has(hill)) boostEffects.set(hill, ResGetTools.playSkEffect(hill, id, 'texiao', true)!);
    // An effect made for a plain mine may now belong to a rich one, so its id is set each time.
    boostEffects.get(hill)!.resID = String(id);
    addition.skin = pictureOf(`img_tisheng (${isRich ? 1 : 2}).png`);
  }
  // An image that showed a boosted mine before still has its effect, which must be hidden when the
  // next mine has no boost.
  const effect = boostEffects.get(hill);
  if (effect) effect.visible = addition.visible;
}

/**
 * The refreshers by panel. The map is also the owner under which the loop is started and
 * cancelled, so both calls must pass this same object.
 */
const ticking = new Map<object, () => void>();

function tick(): void {
  for (const refresh of ticking.values()) refresh();
}

/** One timer moves the yields of all panels that show any, and none runs while they are closed. */
export const yieldTicker = {
  // The loop starts with the first panel. Joining again replaces the panel's refresher and starts
  // no second loop.
  join(panel: object, refresh: () => void): void {
    if (!ticking.size) clock.loop(TICK, ticking, tick);
    ticking.set(panel, refresh);
  },
  // Each panel that joined has to leave: otherwise the map holds on to it, and the timer runs on.
  leave(panel: object): void {
    ticking.delete(panel);
    if (!ticking.size) clock.cancel(ticking, tick);
  },
};
