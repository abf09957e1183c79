import { loader, PictureSheet, type Texture } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';

/** Larger ones are shown alone: a sheet would soon be full. */
const LARGEST = 124;

const sheets = new Map<number, PictureSheet>();

/**
 * With the launch argument `icon2Atlas`, icons of one size share a texture, from which they are never taken again. Gives the
 * picture to show in place of a loaded icon, or that icon.
 */
export function shareIcon(url: string, icon: Texture): Texture {
  const size = icon.width;
  if (!LaunchConfig.isSet('icon2Atlas') || size > LARGEST) return icon;
  const known = loader.get(url);
  if (known && known !== icon) return known;
  const sheet = sheets.get(size) ?? new PictureSheet(size);
  sheets.set(size, sheet);
  const shared = sheet.take(icon);
  if (shared) loader.replace(url, shared);
  return shared ?? icon;
}
