import { CardupcostGridUI } from '#ui/cells/CardupcostGridUI';

/** One place at the altar. It opens the picker also when that has nobody to offer. */
export class CardupcostGrid extends CardupcostGridUI {
  protected override hasChoice(): boolean {
    return true;
  }
}
