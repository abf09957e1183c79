/*
 * Turns a matched target, robot or player, into the one `Rival` shape that the window draws.
 * `rivalOf` picks the source: a robot's table row, or the player's display info joined with the
 * cards and relics from `teamOf`. `relicSkillsOf` later derives the skill list from the relics of
 * that result.
 */
import type { pbSingleGodWeapon, stFactionTargetSave } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { Camp } from '../../card/Camp.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { CardFormatType } from '../../card/format/CardFormatType.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import { monsterGrid, onGrid } from '../../card/format/teamSides.ts';
import { genCard } from '../../card/shownHeroes.ts';
import { getRelicTpl } from '../../relic/tpl/RelicTpl.ts';
import { RivalTeam } from './FactionCmd.ts';
import { RobotTpl } from './FactionTpl.ts';

/** A rival as his window shows him, whether he is a player or not. */
export interface Rival {
  name: string;
  head: number;
  border: number;
  /** A row of the appearances. */
  body: number;
  power: Id;
  /** The nine cells of the grid. */
  cards: readonly (Card | null)[];
  relics: readonly (pbSingleGodWeapon | null | undefined)[];
  /** A robot has none. */
  onlyId?: Id;
}

function teamOf({
  formationType,
  displayinfo,
  fullformationdata,
}: stFactionTargetSave): Pick<Rival, 'cards' | 'relics'> {
  // Only the main team is read from `displayinfo`. Other formation types, and a main team without
  // it, use `fullformationdata`.
  if (formationType === RivalTeam.MAIN && displayinfo) {
    const heroes = CardFormatType.getFormatInfo(displayinfo, 0, Camp.MON_POS);
    // Looks up by cell index and not by the position's value; cells without a hero become null, so
    // the grid keeps its full length.
    return {
      cards: Camp.MON_POS.map((_, cell) => heroes[cell] ?? null),
      relics: CardFormatType.getRelicInfos(displayinfo, FmtType.HUNT_ATK),
    };
  }
  // Without formation data there are no cards to place and three undefined relics, which
  // `relicSkillsOf` skips.
  const { cardinfos = [], godweapons } = fullformationdata ?? {};
  const placed = cardinfos.map(({ cardpos, cardinfo }): [number, Card | null] => [
    cardpos,
    cardinfo && genCard(cardinfo.cardid, cardinfo.cardlev, cardinfo.spiritlv),
  ]);
  return { cards: onGrid(Camp.MON_POS, placed), relics: [godweapons?.pos1, godweapons?.pos2, godweapons?.pos3] };
}

export function rivalOf(target: stFactionTargetSave, robotBody: number): Rival {
  // A robot id without a table row gives no robot, and the target is then read as a player.
  const robot = target.robotID ? RobotTpl.get(target.robotID) : null;
  if (robot) {
    const { name, head, fightScore, fmt } = robot;
    // his face is one of the appearances, with a figure of its own
    return { name, head, border: 0, body: head || robotBody, power: fightScore, cards: monsterGrid(fmt), relics: [] };
  }
  const { myname = '', headId = 0, headframeid = 0, bodyId = 0, onlyId } = target.displayinfo?.simpleinfo ?? {};
  return {
    name: myname,
    head: headId,
    border: headframeid,
    body: bodyId,
    power: target.fightScore,
    onlyId,
    ...teamOf(target),
  };
}

export const relicSkillsOf = ({ relics }: Rival) =>
  relics.flatMap((relic) => {
    // A missing relic, an index of 0 or a missing template all end in the empty list, so
    // `dwBaseId` is undefined and the relic adds nothing. A `relicSkill` of [70] gives skill 70 at
    // level 1, and [70, 3] gives it at level 3.
    const [dwBaseId, dwLevel = 1] = (relic?.index && getRelicTpl(relic.index, relic.star)?.relicSkill) || [];
    if (!dwBaseId) return [];
    const skill = { dwBaseId, dwLevel, act: true };
    QueryTools.readSkillTemplate(skill);
    return skill;
  });
