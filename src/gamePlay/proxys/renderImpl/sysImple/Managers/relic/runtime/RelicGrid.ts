import { Box, type Sprite } from '#engine';
import type { pbCardObjOnMap } from '#game/kyr/netconnection/command';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { SkAnimation } from '#gamePlay/proxys/avatarImpl/animation/SkAnimation';
import { SkModel } from '#gamePlay/proxys/avatarImpl/animation/SkModel';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { RelicTpl } from '../tpl/RelicTpl.ts';

interface ShownRelic {
  tpl?: RelicTpl;
  /** In a battle it is the figure that the report names. */
  inScene?: boolean;
  ins?: pbCardObjOnMap;
  skillTpl?: SkillTpl;
}

/** A relic that floats in a line-up or over a battle. It plays in the child "eff". */
export class RelicGrid extends Box<ShownRelic | null> {
  eff: SkAnimation | null = null;

  /** What stands there while the place is empty. */
  get imgVice(): Sprite | undefined {
    return this.getChild('imgVice');
  }

  get effBox(): Sprite | undefined {
    return this.getChild('eff');
  }

  protected override showData(relic: ShownRelic | null): void {
    const { effBox } = this;
    this.eff?.destroy();
    this.eff = null;
    if (!relic || !effBox) return;
    const model = relic.ins?.feature[0]?.itemcount;
    if (!relic.inScene) this.eff = ResGetTools.playSkEffect(effBox, relic.tpl?.effID, MotionCfg.EFF, true);
    else if (model) {
      this.eff = effBox.addChild(new SkModel());
      this.eff.resID = String(model);
    }
  }
}
