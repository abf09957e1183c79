/*
 * Makes a godhood record into an item for icons and tips, and its rolls into coloured words.
 * initGodHood builds the item from a loose record, and godHoodOn does so for the one on a hero.
 * The result is a copy, so it must be built again when the record changes. campRoll, jobRoll and
 * exclusiveRoll then turn the rolls into plain data for the rows.
 */
import type { stMagicCrystal, stMagicCrystalAttr } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { readItemTemplate } from '#game/resource/pattern/readItemTemplate';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { CardCamp } from '../CardCamp.ts';
import { CardJob } from '../CardJob.ts';
import type { Card } from '../cardBase/Card.ts';
import { levelOfGodHood, rolledAttr } from './godHoodRules.ts';

const Colour = { FITS: '#dec580', OTHER: '#bebebe', ROLLED: '#f4f4f4' } as const;

/** A godhood as an item, for icons and tips. */
export interface GodHood extends stMagicCrystal, Omit<Item, keyof stMagicCrystal> {
  level: number;
  /** The hero that wears it; 0 in the bag. */
  curCard: number;
}

export function initGodHood(record: stMagicCrystal, curCard = 0): GodHood {
  const godHood = {
    ...record,
    dwBaseId: record.baseId,
    dwCount: 1,
    curCard,
    level: levelOfGodHood(record),
    notInBag: true,
  };
  readItemTemplate(godHood);
  return godHood;
}

/**
 * The hero's id goes into curCard, by which the manager later knows where to look for the godhood.
 */
export const godHoodOn = (card?: Card): GodHood | undefined =>
  card?.godHood ? initGodHood(card.godHood, Number(card.OnlyID)) : undefined;

/** How a rolled value reads. */
export interface Roll {
  icon?: string;
  name: string;
  value?: string;
  color: string;
  perfect?: boolean;
}

/**
 * The share is in hundredths of a percent: 1250 becomes "12.5%".
 */
const shareRoll = (text: number, icon: string, name: string, share: number, fits: boolean): Roll => ({
  icon,
  name: StrTools.toStr(text, [name, `${share / 100}%`]),
  color: fits ? Colour.FITS : Colour.OTHER,
});

/** `text` is a string with places for the camp and its share. */
export function campRoll(text: number, { godHoodTpl }: GodHood, camp: number, wearer?: Card): Roll {
  const flag = getFullResUrl('uiACBase', CardCamp.getFlagRes(camp));
  // Without a wearer this compares with undefined, so the roll gets the plain colour.
  return shareRoll(text, flag, CardCamp.getNameTitle(camp, false), godHoodTpl!.camp, wearer?.Camp === camp);
}

export const jobRoll = (text: number, { godHoodTpl }: GodHood, job: number, wearer?: Card): Roll =>
  shareRoll(text, CardJob.getBaseIcon(job), CardJob.getName(job), godHoodTpl!.job, wearer?.Job === job);

export function exclusiveRoll(roll: stMagicCrystalAttr, title = ''): Roll {
  const { type, value } = rolledAttr(roll);
  const [name, gain] = [AttrType.toName(type), `+${AttrType.toStr(type, value)}`];
  // A title takes the place of the name, which moves into the value: "Attack" and "+5%" become
  // "Attack+5%" under the title.
  const words = title ? { name: title, value: name + gain } : { name, value: gain };
  return { ...words, color: roll.perfect ? Colour.FITS : Colour.ROLLED, perfect: roll.perfect };
}
