import { GroupRoleBoxUI } from '#ui/cells/GroupRoleBoxUI';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import type { Entrant } from '../entrants.ts';

/** A seat of a bracket: somebody, perhaps out of it, or nobody yet. */
export class GroupRoleBox extends GroupRoleBoxUI<(Entrant & { isOut?: boolean }) | undefined> {
  protected override showData(entrant?: Entrant & { isOut?: boolean }): void {
    this.boxVacant.visible = !entrant;
    this.boxHead.visible = Boolean(entrant);
    this.boxHead.gray = this.over.visible = Boolean(entrant?.isOut);
    this.labName.text = entrant?.name ?? '';
    if (!entrant) return;
    this.head.resID = FeatureTool.getIcon(entrant.head);
    FeatureTool.setCosPortBorder(this.boarder, entrant.border);
  }
}
