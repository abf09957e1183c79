/*
 * Declares a rune's id, name and quality columns and their row type.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A rune. */
export const RuneTpl = new TplBase({
  id: '符文ID|d',
  name: '符文名称|s',
  quality: '符文品质|d',
});
export type RuneTpl = TplRow<typeof RuneTpl>;
