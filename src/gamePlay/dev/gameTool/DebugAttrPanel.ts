import { TipsBase } from '#features/Others/TipsBase';
import type { pbCardAbility } from '#game/kyr/netconnection/generated/messages';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { debugAttrUI } from '#ui/debugAttrUI';

/** A hero's power and attributes as the server has them. */
export class DebugAttrPanel extends TipsBase<debugAttrUI, pbCardAbility> {
  constructor() {
    // above the tree of wishes, from which it is called
    super(debugAttrUI, { layer: 'myStage' });
  }

  override renderInfo(): void {
    const { cardonlyid, fightscore, abi } = this._info;
    this.view.labHero.text = `英雄 ${cardonlyid}  战力 ${fightscore}`;
    this.view.listAttr.array = (abi?.valuedetail ?? []).flatMap((value, type) =>
      value ? { attr: `${type} ${AttrType.toName(type)}`, amount: String(value) } : [],
    );
  }
}
