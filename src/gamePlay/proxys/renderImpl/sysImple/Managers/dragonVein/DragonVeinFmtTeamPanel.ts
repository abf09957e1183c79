/*
 * Shows the team that stands in a mine, on the grid of `Camp.MON_POS`, with its relic skills. A
 * held mine shows its guard's team, a free one the formation of its robot. Both are brought into
 * the same form, a card with its share of life or null for an empty cell, so one list can show
 * either.
 */
import type { pbFullDataFormationTeam } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { longmai12UI } from '#ui/longmai12UI';
import { Camp } from '../card/Camp.ts';
import { relicSkill } from '../card/format/relics.ts';
import { monsterGrid } from '../card/format/teamSides.ts';
import { genCard } from '../card/shownHeroes.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import type { Briefed } from '../video/briefings.ts';
import { DragonVeinData } from './DragonVeinData.ts';
import { WHOLE } from './mineRules.ts';
import { ATLAS, holderOf, type Mine, rowOf } from './mineView.ts';

const TITLE = 1817;

function gridOf(team?: pbFullDataFormationTeam | null): (Briefed | null)[] {
  // Turns positions into cells: if `MON_POS[0]` were 2, the card at `cardpos` 0 would stand at
  // index 2. Without a team each cell is null.
  return Camp.MON_POS.map((_, cell) => {
    const { cardinfo, curhp = 0 } = team?.cardinfos.find(({ cardpos }) => Camp.MON_POS[cardpos] === cell) ?? {};
    if (!cardinfo) return null;
    const { cardid, cardlev, spiritlv, limitoverlv } = cardinfo;
    return { card: genCard(cardid, cardlev, spiritlv, true, limitoverlv), life: curhp / WHOLE };
  });
}

/** Who defends a mine. */
export class DragonVeinFmtTeamPanel extends TipsBase<longmai12UI, Mine> {
  constructor() {
    super(longmai12UI, { atlas: ATLAS });
  }

  override renderInfo(): void {
    const { view, _info: mine } = this;
    const isHeld = holderOf(mine) !== undefined;
    const team = isHeld ? mine.guard!.team : undefined;
    const relics = team?.godweapons;
    // An empty slot keeps its place, so the three skills stay in the order of the relics.
    const skills = [relics?.pos1, relics?.pos2, relics?.pos3].map((relic) => relicSkill(relic?.index ? relic : null));
    view.labTitle.text = StrTools.toStr(TITLE);
    view.listFmt.array = isHeld
      ? gridOf(team)
      : monsterGrid(DragonVeinData.getRobot(rowOf(mine))?.fmt ?? []).map((card) => card && { card, life: 1 });
    // One skill is enough to show the list, gaps included.
    view.listSkill.visible = skills.some(Boolean);
    view.listSkill.array = view.listSkill.visible ? skills : [];
    view.labSkill.visible = !view.listSkill.visible;
  }
}
