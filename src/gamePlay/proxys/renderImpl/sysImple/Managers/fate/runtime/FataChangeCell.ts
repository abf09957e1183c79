import { FataChangeCellUI } from '#ui/cells/FataChangeCellUI';
import type { FateOption } from '../FatePicker.ts';

export interface FateGroup {
  /** It isn't folded. */
  show: boolean;
  desc: string;
  fates: readonly FateOption[];
  fold(): void;
}

export const heightOfGroup = ({ show }: FateGroup): number => (show ? 213 : 60);

/** The fates of one type, under a heading that folds them away. */
export class FataChangeCell extends FataChangeCellUI<FateGroup> {
  override onAwake(): void {
    this.hide.on('tap', this, () => this.dataSource!.fold());
  }

  protected override showData(group: FateGroup): void {
    const { show, desc, fates } = group;
    // what is folded away takes no taps for the next groups
    this.height = heightOfGroup(group);
    this.desc.text = desc;
    this.imgFold.rotation = show ? 0 : -90;
    this.gems.visible = show;
    this.gems.array = show ? fates : [];
  }
}
