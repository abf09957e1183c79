import type { Id } from '#game/kyr/netconnection/Id';
import type { BadgeTpl } from '#game/resource/pattern/BadgeTpl';
import type { EquipSuitTpl } from '#game/resource/pattern/EquipSuitTpl';
import type { EquipTpl } from '#game/resource/pattern/EquipTpl';
import type { FateTpl } from '#game/resource/pattern/FateTpl';
import type { FragmentTpl } from '#game/resource/pattern/FragmentTpl';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import type { GodHoodTpl } from '#game/resource/pattern/GodHoodTpl';
import type { GrimoiresTpl } from '#game/resource/pattern/GrimoiresTpl';
import type { RuneTpl } from '#game/resource/pattern/RuneTpl';
import type { RawItem } from '#game/resource/pattern/readItemTemplate';

/**
 * An item wherever it is shown: in the bag, as a reward, in a shop, as a price. Only its base id is always there; a reward
 * has a count besides, and what the player owns has all that the server says of it. `readItemTemplate` adds the rows.
 */
export interface Item extends RawItem {
  dwCount?: number;

  /** The one thing that the player owns, under both names. */
  i64ItemID?: Id;
  i64Id?: Id;
  /** The base id once more, as the server writes it. */
  dwBaseID?: number;
  Location?: { btLocation: number; btIndex: number };
  /** In seconds of the server; 0 for never. */
  endtime?: number;
  /** Not 0 when it can't leave the player. */
  btbinding?: number;
  /** How far equipment was intensified and awakened. */
  swlev?: number;
  swhislev?: number;
  /** How far glory equipment was strengthened, inscribed and upgraded. */
  glorystrengthenlv?: number;
  gloryglyphlv?: number;
  gloryupgradelv?: number;
  /** The star of a fate. */
  starlv?: number;
  /** The level of a godhood, and that of a grimoire, a badge or an astral. */
  level?: number;
  lev?: number;
  /** The star of a badge. */
  starVal?: number;
  /** A hero shown as an item. */
  cardInfo?: { star: number; lev: number };

  /** It is a record of the runes, or has that of the godhoods; it lies somewhere else than in the bag. */
  isRune?: boolean;
  baseId?: number;
  notInBag?: boolean;

  /** How its icon is to look: without its count, on a plain ground, without its glow. */
  showCount?: boolean;
  blockQBg?: boolean;
  blockQEff?: boolean;

  equipInfo?: EquipTpl | null;
  equipSuitInfo?: readonly EquipSuitTpl[];
  /** Fragments of glory equipment have a list. */
  fragTpl?: FragmentTpl | FragmentTpl[] | null;
  fateTpl?: FateTpl | null;
  gemTpl?: GemTpl | null;
  /** The row that a gem of the gem bag brings along. */
  tpl?: GemTpl;
  runeTpl?: RuneTpl | null;
  godHoodTpl?: GodHoodTpl | null;
  grimoiresTpl?: GrimoiresTpl | null;
  badgeTpl?: BadgeTpl | null;
}
