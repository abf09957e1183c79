/*
 * Edits one skill argument in a list cell, writing each input straight into the record.
 */
import { SkillArgCellUI } from '#ui/cells/SkillArgCellUI';
import type { SkillArg } from './skillArgs.ts';

/** What is typed stays with its record, since cells are reused. */
export class SkillArgCell extends SkillArgCellUI<SkillArg> {
  override onAwake(): void {
    this.iArgValue.on('input', this, () => {
      const [arg, { text }] = [this.dataSource!, this.iArgValue];
      // Numbers are cut to whole ones: "12.7" becomes 12, and a lone "-" becomes 0.
      arg.value = arg.isText ? text : Number.parseInt(text, 10) || 0;
    });
  }

  protected override showData({ label, isText, value }: SkillArg): void {
    this.labArgName.text = label;
    this.iArgValue.restrict = isText ? '' : '[-.0-9]';
    this.iArgValue.text = String(value);
  }
}
