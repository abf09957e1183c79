import { FellowBuffCellUI } from '#ui/cells/FellowBuffCellUI';
import { CombatBuffPanel } from './CombatBuffPanel.ts';
import { cardOfUnit } from './cardOfUnit.ts';
import type { Bearer } from './statusBearer.ts';

const ICON = 42;
const COLUMNS = 4;

/** A fighter with the icons of his statuses. A tap tells what they do. */
export class FellowBuffCell extends FellowBuffCellUI<Bearer> {
  override onAwake(): void {
    this.on('tap', this, () => CombatBuffPanel.getMe().open({ cret: this.dataSource!.cret }));
  }

  protected override showData({ cret, alive, groups }: Bearer): void {
    const { boxCard, listBuffs } = this;
    const span = (icons: number, gap: number) => Math.max(0, (ICON + gap) * icons - gap);
    boxCard.dataSource = cardOfUnit(cret.insData!);
    boxCard.gray = !alive;
    listBuffs.width = span(Math.min(groups.length, COLUMNS), listBuffs.spaceX);
    listBuffs.height = span(Math.ceil(groups.length / COLUMNS), listBuffs.spaceY);
    // more than two rows of them shrink to fit
    listBuffs.scale = Math.min(1, (boxCard.height * boxCard.scaleY) / (listBuffs.height || 1));
    listBuffs.array = alive ? groups : [];
  }
}
