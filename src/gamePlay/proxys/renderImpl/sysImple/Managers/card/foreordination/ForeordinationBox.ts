/*
 * Draws a bond as a row of heroes with a pip for each and a count such as (2/3). The manager's
 * level for the bond picks the requirement, `memberOf` measures each hero against its stars, and
 * the flags that come back feed both pips and count. A tap on the button or the text opens all
 * levels of the bond.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ForeordinationBoxUI } from '#ui/cells/ForeordinationBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { memberOf } from './BondMember.ts';
import { levelsOf } from './bondRules.ts';
import { Colour, describeLevel, FONT_SIZE } from './bondTexts.ts';
import { ForeordinationCybernet } from './ForeordinationCybernet.ts';
import type { ForeordinationTpl } from './ForeordinationTpl.ts';

const span = (text: string, colour: string = Colour.GOLD) => StrTools.getHtmlStr(text, colour, FONT_SIZE);

/** A bond with its heroes, at the level that it has, or else at its first. */
export class ForeordinationBox extends ForeordinationBoxUI<ForeordinationTpl> {
  override onAwake(): void {
    for (const control of [this.btndetail, this.msg0])
      control.on('tap', this, () => ForeordinationCybernet.getMe().showpane(this.dataSource!));
  }

  protected override showData(bond: ForeordinationTpl): void {
    const active = SysRef.foreordinationManager.getLv(bond.id);
    const levels = levelsOf(bond);
    // Levels count from 1 and the array from 0: level 2 reads `levels[1]`, while an inactive bond
    // reads `levels[-1]`, finds nothing and takes the first.
    const level = levels[active - 1] ?? levels[0]!;
    const members = bond.heros.map((sign) => memberOf(sign, level.star));
    const ready = members.filter(({ reaches }) => reaches).length;

    this.labName.text = bond.name;
    this.imageshadow.visible = active === 0;
    describeLevel(this, level);
    this.listHero.array = members;
    // Pips fill from the left and don't mark who is ready: if only the second and third of three
    // heroes are, the first two pips light up.
    this.listicon.array = members.map((_, i) => ({
      skin: getFullResUrl('uiACBase', i < ready ? 'pip-on.png' : 'pip.png'),
    }));
    this.nums.html =
      span('(') + span(`${ready}`, ready < members.length ? Colour.LACKING : Colour.GOLD) + span(`/${members.length})`);
  }
}
