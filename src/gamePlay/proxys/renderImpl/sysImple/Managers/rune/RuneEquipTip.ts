/*
 * Lists the bag's runes for one socket of a hero, below the rune worn there if there is one, and
 * asks the server to put on the one picked. Only the hero's id and the position are kept; the hero
 * and his rune are looked up at each drawing. `RuneManager` handles the answer and closes this tip
 * when the rune is on.
 */
import type { Id } from '#game/kyr/netconnection/Id';
import { ListPopComp } from '#game/kyr/render/sysTools/comp/script/ListPopComp';
import { fuwen4UI } from '#ui/fuwen4UI';
import { SysRef } from '../../SysRef.ts';
import { getCard } from '../card/bagQueries.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { type Rune, runesOn } from './Rune.ts';
import { RuneCmd } from './RuneCmd.ts';

interface Socket {
  cardOnlyId: Id;
  pos: number;
}

const ListTop = { ALONE: 60, BELOW_WORN: 266 } as const;

/** The runes of the bag, for a socket. */
export class RuneEquipTip extends WearableTip<fuwen4UI, Socket> {
  constructor() {
    super(fuwen4UI);
  }

  /** What was taken off just before comes into the bag only now. */
  override initManager(): void {
    // Once the hero is gone this yields no socket, as `renderInfo` can't do without a wearer.
    this.follow(RuneCmd.BAG_REFRESH, (socket) => this.wearer && socket);
  }

  private get wearer(): Card | undefined {
    return getCard(this._info.cardOnlyId);
  }

  override afterOpen(): void {
    super.afterOpen();
    this.view.listRune.getScript(ListPopComp)!.exe();
  }

  override renderInfo(): void {
    const { boxWorn, listRune, boxEmptyTip } = this.view;
    const worn = runesOn(this.wearer!).find(({ pos }) => pos === this._info.pos);
    boxWorn.visible = worn !== undefined;
    if (worn) boxWorn.dataSource = { rune: worn };
    // The list starts lower when the worn rune takes up the space above it.
    listRune.top = worn ? ListTop.BELOW_WORN : ListTop.ALONE;
    listRune.array = SysRef.runeManager.allRune.map((rune) => ({ rune, wear: () => this.wear(rune) }));
    boxEmptyTip.visible = listRune.array.length === 0;
  }

  private wear({ onlyid }: Rune): void {
    const { cardOnlyId, pos } = this._info;
    this.request(RuneCmd.REQ_WEAR, { amuletonlyid: onlyid, cardonlyid: Number(cardOnlyId), pos }, RuneCmd.RET_WEAR);
  }
}
