/*
 * Turns whatever is known of somebody into the one shape that the card draws. `holderOf` picks the
 * source: a full display gives heroes and relics, a bare look gives only the head data, and a
 * robot is built from its table row. Heroes of players and robots both pass through `onGrid`, so
 * they land on the same cells.
 */
import type { stDisplayInfo, stSimpleDisplayInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import type { TableSkill } from '#game/resource/pattern/itemLists';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { CardTool } from '../card/CardTool.ts';
import { Card } from '../card/cardBase/Card.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { relicSkill } from '../card/format/relics.ts';
import { onGrid } from '../card/format/teamSides.ts';
import { genCard, getCards } from '../card/shownHeroes.ts';
import { nameOf } from '../rank/RankEntry.ts';
import type { Face } from './runtime/ArenaHead.ts';
import { faceOf } from './runtime/ArenaHead.ts';

// Whom a card shows: a player by what the server has said of him, a robot by its row.

/** The answer to a question about a player, a record that tells his look, or a robot. */
export interface ViewedRecord {
  displayInfo?: stDisplayInfo | null;
  simpledisplayinfo?: stSimpleDisplayInfo | null;
  bOtherSvr?: boolean;
  botid?: number;
  name?: string;
  head?: number;
}

/**
 * A missing `look` is how users of this type tell a robot from a player.
 */
export interface CardHolder {
  /** A robot has none. */
  look?: stSimpleDisplayInfo;
  face: Face;
  name: string;
  level: number;
  power: number;
  /** On the nine cells of a grid. */
  heroes: (Card | null)[];
  relics: (TableSkill | null)[];
}

/**
 * Empty places stay in the list as null, because a card's index is its position for `onGrid`. A
 * skin is matched by the card's sign, and its `itemcount` is what becomes `fashionindex`.
 */
function heroesOf(display: stDisplayInfo, owner: Id): CardHolder['heroes'] {
  const placed = getCards(display, FmtType.HUNT_ATK).map((record, position): [number, Card | null] => {
    if (!record) return [position, null];
    const skin = display.fashions.find(({ itemid }) => itemid === CardTool.getSign(record.cardid));
    const card = new Card({ ...record, playerInfo: display, ...(skin && { fashionindex: skin.itemcount }) });
    card.playerOnlyID = owner;
    return [position, card];
  });
  return onGrid(Camp.NORMAL_POS, placed);
}

/**
 * Looks up the three slots of the `HUNT_ATK` formation among the owned relics. If at least one has
 * a skill, all three entries are returned and gaps keep their slot; if none has, the list is
 * empty, by which the card knows to say so.
 */
function relicSkillsOf({ formationggw, godweapons }: stDisplayInfo): CardHolder['relics'] {
  const slots = formationggw.find(({ belongtype }) => belongtype === FmtType.HUNT_ATK)?.godweapons;
  const skills = [slots?.pos1, slots?.pos2, slots?.pos3].map((worn) =>
    relicSkill(godweapons.find(({ index }) => index === worn)),
  );
  return skills.some(Boolean) ? skills : [];
}

/**
 * A name or head in the record wins over the row's, unless it is empty or 0. In the row's `card`
 * pairs the type is the hero and the value his position. Undefined if the robot has no row.
 */
function robotHolder({ botid = 0, name, head }: ViewedRecord): CardHolder | undefined {
  const row = SysRef.arenaManager.getRobotInfo(botid);
  if (!row) return undefined;
  const heroes = onGrid(
    Camp.NORMAL_POS,
    splitAsPair(row.card).map(({ type, value }) => [value, genCard(type, row.lev)]),
  );
  return {
    face: { id: 0, head: head || row.head },
    name: name || row.name,
    level: row.lev,
    power: row.fightscore,
    heroes,
    relics: [],
  };
}

/**
 * The look of a full display comes first, and `simpledisplayinfo` counts only without one. A robot
 * is tried only when there is no look, and a `botid` of 0 is none.
 */
export function holderOf(record: ViewedRecord): CardHolder | undefined {
  const { displayInfo: display, simpledisplayinfo, botid } = record;
  const look = display ? display.simpleinfo : simpledisplayinfo;
  if (!look) return botid ? robotHolder(record) : undefined;
  return {
    look,
    face: faceOf(look),
    name: nameOf(look.myname, look.onlyId),
    level: look.lev,
    power: Number(look.fightscore[FmtType.HUNT_ATK] ?? 0),
    heroes: display ? heroesOf(display, look.onlyId) : [],
    relics: display ? relicSkillsOf(display) : [],
  };
}
