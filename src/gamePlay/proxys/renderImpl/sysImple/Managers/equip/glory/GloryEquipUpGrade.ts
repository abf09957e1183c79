/*
 * Shows the chosen glory piece beside a copy of itself that is one upgrade further. Without a
 * further step the copy is undefined, which empties its box and name and hides the upgraded side.
 */
import { rongyao5UI } from '#ui/rongyao5UI';
import { showNamed } from '../display.ts';
import { GloryOption } from '../EquipSynCmd.ts';
import { upgrading } from '../growthRules.ts';
import type { Piece } from '../pieces.ts';
import { GloryTab } from './GloryPage.ts';
import { GloryStepPage } from './GloryStepPage.ts';
import { showColumns } from './gloryColumns.ts';

/** A piece's own level multiplies all three groups of its attributes. */
export class GloryEquipUpGrade extends GloryStepPage<rongyao5UI> {
  protected readonly option = GloryOption.UPGRADE;
  protected readonly verb = '升级';

  constructor() {
    super(rongyao5UI, GloryTab.UPGRADE);
  }

  protected show(piece: Piece): void {
    const { view } = this;
    const step = upgrading(piece);
    const next = step && { ...piece, ...step.grown };
    showNamed(view.boxNow, view.labNowName, piece);
    showNamed(view.boxNext, view.labNextName, next);
    // The factors of an upgrade level count in ten-thousandths: at 12000 an attribute of 50
    // becomes 60.
    showColumns(view, piece, next);
    view.boxUpgraded.visible = view.imgToNext.visible = next !== undefined;
    this.showStep(step, false);
  }
}
