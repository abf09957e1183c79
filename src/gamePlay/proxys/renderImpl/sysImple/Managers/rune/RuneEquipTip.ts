import type { Id } from '#game/kyr/netconnection/Id';
import { ListPopComp } from '#game/kyr/render/sysTools/comp/script/ListPopComp';
import { fuwen4UI } from '#ui/fuwen4UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import type { Rune } from './Rune.ts';
import { RuneCmd } from './RuneCmd.ts';

interface Socket {
  cardOnlyId: Id;
  pos: number;
  worn?: Rune;
}

const ListTop = { ALONE: 60, BELOW_WORN: 266 } as const;

/** The runes of the bag, for a socket. */
export class RuneEquipTip extends TipsBase<fuwen4UI, Socket> {
  constructor() {
    super(fuwen4UI);
  }

  override renderInfo(): void {
    const { boxWorn, listRune, boxEmptyTip } = this.view;
    const { worn } = this._info;
    boxWorn.visible = worn !== undefined;
    if (worn) boxWorn.dataSource = { rune: worn };
    listRune.top = worn ? ListTop.BELOW_WORN : ListTop.ALONE;
    listRune.array = SysRef.runeManager.allRune.map((rune) => ({ rune, wear: () => this.wear(rune) }));
    listRune.getScript(ListPopComp)!.exe();
    boxEmptyTip.visible = listRune.array.length === 0;
  }

  private wear({ onlyid }: Rune): void {
    const { cardOnlyId, pos } = this._info;
    this.request(RuneCmd.REQ_WEAR, { amuletonlyid: onlyid, cardonlyid: Number(cardOnlyId), pos }, RuneCmd.RET_WEAR);
  }
}
