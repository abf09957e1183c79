/*
 * Lists the skills offered for one skill row of a rune in the plan and writes the chosen one into
 * the draft. The opener hands over socket and row, and the choices come from the offer that the
 * draft holds. After a choice the panel closes itself and has `ECRuneChangeTips` renewed for the
 * same socket.
 */
import type { stBaseItemInfo } from '#game/kyr/netconnection/command';
import { dianfengzhizhanskillUI } from '#ui/dianfengzhizhanskillUI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { runeSkillRow } from '../rune/Rune.ts';
import { ECRuneChangeTips } from './ECRuneChangeTips.ts';
import { rollChoices } from './planRules.ts';

/** The skills that can take the place of one on a rune of the plan. */
export class ECRuneChangeSkillPanel extends TipsBase<dianfengzhizhanskillUI, { socket: number; row: number }> {
  constructor() {
    super(dianfengzhizhanskillUI, { single: false });
  }

  override renderInfo(): void {
    const { draft } = SysRef.equipCrystalManager;
    const choices = (draft && rollChoices(draft.offer).skills[this._info.row]) ?? [];
    this.view.listGem.array = choices.flatMap((choice) => {
      const skill = runeSkillRow({ dwBaseId: choice.itemid, dwLevel: choice.itemcount });
      // A choice without a matching skill row is left out of the list.
      return skill ? { skill, choose: () => this.choose(choice) } : [];
    });
  }

  private choose(skill: stBaseItemInfo): void {
    const { socket, row } = this._info;
    SysRef.equipCrystalManager.updateEquip((draft) => draft.setRuneSkill(socket, row, skill));
    this.closeMe();
    ECRuneChangeTips.getMe().renew(socket);
  }
}
