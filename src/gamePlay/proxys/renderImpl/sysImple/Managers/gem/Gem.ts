import type { stAwakenGemstoneInfo } from '#game/kyr/netconnection/command';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { readItemTemplate } from '#game/resource/pattern/readItemTemplate';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { gemRow } from './socketRules.ts';

/** An awakened gem is a single piece, with an id and experience of its own. */
type GemItem = Item & Partial<stAwakenGemstoneInfo>;

/** Gems of one kind in the bag, one in a socket, or an awakened one. */
export interface Gem {
  tpl: GemTpl;
  data: GemItem;
}

export function gemOf(dwBaseId: number, more: Partial<GemItem> = {}): Gem {
  const data = { dwBaseId, ...more };
  readItemTemplate(data);
  return { tpl: gemRow(dwBaseId)!, data };
}

export const awakenedGem = ({ onlyid, stoneid, exp }: stAwakenGemstoneInfo): Gem =>
  gemOf(stoneid, { onlyid, stoneid, exp, dwCount: 1 });
