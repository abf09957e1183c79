/*
 * Offers the buffs that the expedition manager has ready, and sends the chosen one's index to it.
 * Selecting a card only redraws the list with that card marked; `selectBuff` makes the choice
 * final, sends a copy of the card flying over the open map and closes the panel.
 */
import { createView, tween } from '#engine';
import type { yuanzheng1UI } from '#ui/yuanzheng1UI';
import { yuanzheng8UI } from '#ui/yuanzheng8UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { HeroExpdCmd } from './HeroExpdCmd.ts';
import { HExpdBuffCell } from './runtime/HExpdBuffCell.ts';

const FLIGHT_MS = 600;

/** The choice among the buffs that a beaten foe has left. Closed without one, it waits on his stage. */
export class HExpdBuffSelector extends ManagerBase<yuanzheng8UI> {
  constructor() {
    super(yuanzheng8UI, { atlas: 'yuanzheng.json', free: true, noShield: true, strict4Close: true });
  }

  override initPanel(): void {
    this.view.listBuffs.selectHandler = () => this.redraw();
    this.view.imgMask.on('tap', this, () => this.closeMe());
  }

  override preOpen(): void {
    // A selection from the last opening would otherwise mark a card of the new offer.
    this.view.listBuffs.selectedIndex = -1;
  }

  override draw(): void {
    const { listBuffs } = this.view;
    const chosen = listBuffs.selectedIndex;
    // With index 1 selected among three, only the second copy gets `isChosen`; with -1 none does.
    listBuffs.array = SysRef.heroExpdManager.canGetBuffs.map((buff, i) => ({ ...buff, isChosen: i === chosen }));
  }

  selectBuff(cell: HExpdBuffCell): void {
    const expedition = SysRef.heroExpdManager;
    const buff = cell.dataSource!;
    // If the request isn't taken, the panel stays open and the choice can be made again.
    if (!expedition.act(HeroExpdCmd.REQ_GET_BUFF, { pos: buff.index })) return;
    // Comes before closing, as the flight reads the card's place and data.
    if (expedition.isOpen) flyHome(cell, expedition.view);
    this.closeMe();
  }
}

/** A copy of the card shrinks into the button of the buffs. */
function flyHome(cell: HExpdBuffCell, map: yuanzheng1UI): void {
  const { btnSkills } = map;
  const copy = map.addChild(createView(HExpdBuffCell));
  const from = cell.toNode({ x: 0, y: 0 }, map);
  const to = btnSkills.toNode({ x: btnSkills.width / 2, y: btnSkills.height / 2 }, map);
  copy.dataSource = { ...cell.dataSource!, isChosen: false };
  copy.mouseEnabled = false;
  copy.pos(from.x, from.y);
  const onDone = () => {
    copy.destroy();
    tween(btnSkills, { scale: 1.5 }, 300, { onDone: () => tween(btnSkills, { scale: 1 }, 200) });
  };
  tween(copy, { ...to, scale: 0 }, FLIGHT_MS, { onDone });
}
