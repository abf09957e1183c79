// What the screens of the division matches show alike.
import type { Image, Label, ProgressBar } from '#engine';
import type { stDuanCompetitionPlayerInfo } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { progressOf } from './duanRules.ts';
import { DuanCompetitionTpl } from './tpl/DuanCompetitionTpl.ts';

export const ATLAS = 'fuyin.json';

/** From the lowest. */
export const divisions = (): readonly DuanCompetitionTpl[] => DuanCompetitionTpl.all;

/**
 * Ids count from 1, so division 1 sits at index 0. Id 0, or one beyond the last, gives undefined,
 * which callers must expect.
 */
export const divisionOf = (id: number): DuanCompetitionTpl | undefined => divisions()[id - 1];

export const pictureOf = (name?: string | 0, atlas = 'fuyin'): string =>
  name ? getFullResUrl('uiAtlasClip', atlas, name) : '';

export function showDivision(row: DuanCompetitionTpl | undefined, icon: Image, name: Label): void {
  icon.skin = pictureOf(row?.icon);
  name.text = row?.name ?? '';
}

/**
 * progressOf gives nothing for the highest division, and bar and label are then hidden. Otherwise
 * the bar takes a fraction: with a score of 130 in a division that begins at 100 and spans 50, it
 * is set to 0.6 and the label reads 30/50.
 */
export function showProgress(standing: stDuanCompetitionPlayerInfo, bar: ProgressBar, label: Label): void {
  const progress = progressOf(standing, divisions());
  bar.visible = label.visible = progress !== undefined;
  if (!progress) return;
  bar.value = progress.value / progress.of;
  label.text = `${progress.value}/${progress.of}`;
}
