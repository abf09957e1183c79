/*
 * Builds the resource URL of a wish picture from its bare name.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';

export const wishPicture = (name: string): string => getFullResUrl('uiAtlasClip', 'xianzhi', `${name}.png`);
