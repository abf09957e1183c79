/*
 * Shows the rune in one socket of the plan and lets its attributes and skills be exchanged.
 * Attributes are chosen in a box that `toggleChoices` hangs below the tapped one, skills in
 * `ECRuneChangeSkillPanel`. Both ways write to the draft of `EquipCrystalManager`, and the rune is
 * read from there again for each drawing.
 */
import { fuwentips1UI } from '#ui/fuwentips1UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { refreshRune } from '../rune/Rune.ts';
import { ECRuneChangeSkillPanel } from './ECRuneChangeSkillPanel.ts';
import { rollChoices } from './planRules.ts';

/** The box of choices hangs below the attribute that it is for. */
const Choices = { COLUMNS: 2, COLUMN: 290, ROW: 56, ENTRY: 51, RIM: 10 } as const;

/** The rune in a socket of the plan: each of its attributes and skills can be exchanged. */
export class ECRuneChangeTips extends TipsBase<fuwentips1UI, number> {
  /** The attribute whose choices are shown. */
  private row = 0;

  constructor() {
    super(fuwentips1UI);
  }

  private get choices() {
    const { draft } = SysRef.equipCrystalManager;
    return (draft && rollChoices(draft.offer).attrs[this.row]) ?? [];
  }

  override initPanel(): void {
    const { btnSave, listChangeAttr } = this.view;
    btnSave.on('tap', this, this.closeMe);
    listChangeAttr.selectHandler = (index) => {
      const attr = this.choices[index];
      // Also catches the -1 by which `toggleChoices` clears the selection.
      if (!attr) return;
      SysRef.equipCrystalManager.updateEquip((draft) => draft.setRuneAttr(this._info, this.row, attr));
      this.renderInfo();
    };
  }

  override renderInfo(): void {
    const { view } = this;
    const socket = this._info;
    const record = SysRef.equipCrystalManager.draft?.runeIn(socket);
    const rune = record && refreshRune(record);
    // Without a draft, as after a turn of the page, or without a rune in the socket there is
    // nothing to edit.
    if (!rune) {
      this.closeMe();
      return;
    }
    view.boxChangeAttr.visible = false;
    view.boxHead.dataSource = rune;
    view.listAttr.array = rune.attrs.map((attr, row) => ({ ...attr, fun: () => this.toggleChoices(row) }));
    view.listSkill.array = rune.skills.map((skill, row) => ({
      ...skill,
      change: () => ECRuneChangeSkillPanel.getMe().open({ socket, row }),
    }));
    view.boxSkill.visible = rune.skills.length > 0;
  }

  private toggleChoices(row: number): void {
    const { boxChangeAttr, listChangeAttr, listAttr } = this.view;
    // A second tap on the same attribute closes the box, a tap on another moves it. This must be
    // compared before `row` is overwritten.
    boxChangeAttr.visible = !boxChangeAttr.visible || row !== this.row;
    this.row = row;
    // Read only now, as the getter goes by the new `row`.
    const { choices } = this;
    const at = {
      x: (row % Choices.COLUMNS) * Choices.COLUMN,
      y: (Math.floor(row / Choices.COLUMNS) + 1) * Choices.ROW,
    };
    const { x, y } = listAttr.toNode(at, this.view);
    boxChangeAttr.pos(x, y);
    // Four choices make 4 * 51 + 10 = 214.
    boxChangeAttr.height = choices.length * Choices.ENTRY + Choices.RIM;
    listChangeAttr.selectedIndex = -1;
    listChangeAttr.array = choices.map(({ attrtype, attrvalue }) => ({ type: attrtype, value: attrvalue }));
  }
}
