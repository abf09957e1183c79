import type { stBadge } from '#game/kyr/netconnection/command';
import { wenzhangtaozhuangUI } from '#ui/wenzhangtaozhuangUI';
import { stackCells } from '../../Others/stackCells.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { stepsOfSuit, suitsIn } from './badgeRules.ts';
import { BadgeSuitBox } from './runtime/BadgeSuitBox.ts';

/** The suits of the badges in a hero's sockets, and which of their steps are reached. */
export class BadgeSuitPanel extends TipsBase<wenzhangtaozhuangUI, readonly stBadge[]> {
  constructor() {
    super(wenzhangtaozhuangUI);
  }

  override renderInfo(): void {
    const suits = suitsIn(this._info).map((suitId) => ({ steps: stepsOfSuit(suitId, this._info) }));
    stackCells(this.view.listDesc, BadgeSuitBox, suits);
  }
}
