/*
 * Shows what a won fight has brought: a figure between two effects, and a sentence about it.
 * `showPanel` stores the result and the kind of fight before it opens the window, because
 * `afterOpen` builds everything from these two. `afterClose` removes what `afterOpen` has added.
 */
import type { pbLordAndSlaveFightRet } from '#game/kyr/netconnection/command';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { dilao2UI } from '#ui/dilao2UI';
import { ResultPanel } from '../combat/result/ResultPanel.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { MapActType } from '../map/MapActType.ts';

/** The effects behind the figure and before it. */
const Effects = { CAPTURE: [1119, 1120], REVOLT: [1121, 1122] } as const;

/** A vassal is won, or the player's own freedom. */
export class DilaoRetPanel extends ResultPanel<dilao2UI> {
  private result!: pbLordAndSlaveFightRet;
  private isRevolt = false;
  private figure?: PlayerUIRole;

  constructor() {
    super(dilao2UI);
  }

  showPanel(result: pbLordAndSlaveFightRet, isRevolt: boolean): void {
    this.closeMe();
    this.result = result;
    this.isRevolt = isRevolt;
    this.mapActType = MapActType.DILAO;
    this.openMe();
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnBack.on('tap', this, () => this.closeTowards(true));
  }

  override afterOpen(): void {
    const { view, isRevolt } = this;
    // Without a right side the name is empty and the body 0.
    const { szName = '', bodyId = 0 } = this.result.right ?? {};
    const [behind, before] = isRevolt ? Effects.REVOLT : Effects.CAPTURE;
    for (const [box, id] of [
      [view.boxEff1, behind],
      [view.boxEff, before],
    ] as const) {
      const effect = ResGetTools.playSkEffect(box, id, 'show');
      // The effect plays `show` once, then goes over to `loop`. There may be no effect to wait
      // for.
      if (effect) effect.stopCb = () => effect.changeMotion('loop', true);
    }
    view.labDesc.text = isRevolt ? '反叛成功，恢复自由' : `${szName}成为了你的附庸`;
    this.figure = view.boxModel.addChild(isRevolt ? FeatureTool.getMyUIModel() : FeatureTool.getCosUIModel(bodyId));
  }

  override afterClose(): void {
    const { boxEff, boxEff1 } = this.view;
    // Spreading copies the children first, so destroying one can't disturb the loop.
    for (const effect of [...boxEff.children, ...boxEff1.children]) effect.destroy();
    this.figure?.dispose();
    super.afterClose();
  }
}
