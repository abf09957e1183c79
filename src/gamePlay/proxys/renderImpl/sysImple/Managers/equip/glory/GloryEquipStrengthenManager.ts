/*
 * Previews the next strengthening of the chosen glory piece. The step from growthRules is laid
 * over a copy of the piece, and the same attribute rules run on both to show the rise. Without a
 * further step there is no copy, and the parts that show the next level are hidden. Besides its
 * page, the class announces the result codes of glory requests.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { rongyao2UI } from '#ui/rongyao2UI';
import { risesOf } from '../display.ts';
import { EquipSynCmd, GloryOption } from '../EquipSynCmd.ts';
import { strengthenAttrs } from '../gearRules.ts';
import { strengthening } from '../growthRules.ts';
import type { Piece } from '../pieces.ts';
import { GloryTab } from './GloryPage.ts';
import { GloryPreviewPanel } from './GloryPreviewPanel.ts';
import { GloryStepPage } from './GloryStepPage.ts';
import { milestonesOf } from './milestones.ts';

const ACTIVATES_TEXT = 1507;

export class GloryEquipStrengthenManager extends GloryStepPage<rongyao2UI> {
  protected readonly option = GloryOption.STRENGTHEN;
  protected readonly verb = '强化';

  constructor() {
    super(rongyao2UI, GloryTab.STRENGTHEN);
  }

  override initManager(): void {
    // for all that is done to glory pieces, from whichever window
    this.listen(EquipSynCmd.RET_GLORY_EQUIP_OPT, ({ code }) =>
      SendMsgTools.msgByOper(EquipSynCmd.RET_GLORY_EQUIP_OPT, code),
    );
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnPreview.on('tap', this, () => GloryPreviewPanel.getMe().open(this.frame.selectEquip!, true));
  }

  protected show(piece: Piece): void {
    const { view } = this;
    const level = piece.glorystrengthenlv;
    const step = strengthening(piece);
    const next = step && { ...piece, ...step.grown };
    view.boxNow.dataSource = piece;
    view.boxNext.dataSource = next;
    for (const part of [view.imgToNext, view.boxNext, view.imgLevelArrow, view.labNextLevel])
      part.visible = next !== undefined;
    view.labLevel.text = level ? `+${level}` : '0';
    view.labNextLevel.text = `+${level + 1}`;
    // Without a next piece, risesOf falls back to an empty list, so the rows show the present
    // values alone.
    view.listAttr.array = risesOf(strengthenAttrs(piece), next && strengthenAttrs(next));

    const milestones = milestonesOf(piece);
    // Relies on milestones in ascending order. With milestones at 5 and 10, level 5 already points
    // to 10, and level 12 still shows 10 because none lies above it.
    const coming = milestones.find((milestone) => milestone.level > level) ?? milestones.at(-1);
    view.labStrengTip.text = coming ? `${coming.goal}${StrTools.toStr(ACTIVATES_TEXT)}：${coming.desc}` : '';
    this.showStep(step);
  }
}
