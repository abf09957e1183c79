import { CPBoxUI } from '#ui/cells/CPBoxUI';

/** A combat power on its plate. Take it smaller by its scale. */
export class CPBox extends CPBoxUI<number> {
  set cp(power: number) {
    this.labCP.text = power;
  }

  /** That of a part of somebody's strength, such as one of his teams. */
  set subCp(power: number) {
    this.cp = power;
  }

  protected override showData(power: number): void {
    this.cp = power;
  }
}
