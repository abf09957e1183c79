import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { PracticeTowerChaCellUI } from '#ui/cells/PracticeTowerChaCellUI';

const TEAM_TEXT = 2050;

/** The monsters of one of a floor's battles, and the team that meets them. */
export class PracticeTowerChaCell extends PracticeTowerChaCellUI {
  protected override titleOf(index: number): string {
    return `【${StrTools.toStr(TEAM_TEXT)}${index}】`;
  }
}
