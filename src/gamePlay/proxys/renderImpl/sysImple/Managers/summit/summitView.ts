// What the screens of the summit league show alike.
import type { Label } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { countDownTo } from '../ladder/epic.ts';
import { divisionOf } from './summitRules.ts';

export const ATLAS = 'dianfengliansai.json';
const TIME_LEFT = { days: '[day]天[hh]时[mm]分', hours: '[hh]时[mm]分[ss]秒' };

/**
 * A missing name or 0 gives an empty path instead of the path of a picture that doesn't exist, so
 * `iconOf` also copes with an unknown division.
 */
export const pictureOf = (name?: string | 0): string =>
  name ? getFullResUrl('uiAtlasClip', 'dianfengliansai', name) : '';

/**
 * The table adds the file extension when it is read, so the name goes in as it is.
 */
export const iconOf = (division: number): string => pictureOf(divisionOf(division)?.icon);

export const teamTitle = (number: number): string => `【队伍：${number}】`;

/** 0 stops it. */
export const showTimeLeft = (end: number, label: Label, onEnd?: () => void): void =>
  countDownTo(end, label, '0时0分0秒', onEnd, TIME_LEFT);
