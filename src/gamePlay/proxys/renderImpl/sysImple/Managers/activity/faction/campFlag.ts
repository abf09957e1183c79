/*
 * Puts a camp's flag on an image, and hides the image when the camp has none.
 */
import type { Image } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CardCamp } from '../../card/CardCamp.ts';

export function showCampFlag(image: Image, camp: number): void {
  const flag = CardCamp.getGridFlagRes(camp);
  image.visible = flag !== '';
  image.skin = flag && getFullResUrl('uiACBase', flag);
}
