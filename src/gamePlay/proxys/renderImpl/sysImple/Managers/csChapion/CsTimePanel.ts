import { kuafuguanjunsai4UI } from '#ui/kuafuguanjunsai4UI';
import { ManagerBase } from '../ManagerBase.ts';

/** Where the marker stands between the seasons, and in each stage. */
const MARKER_Y = [114, 357, 615, 813];

/** The stages of a season, with a marker on the one that is on. */
export class CsTimePanel extends ManagerBase<kuafuguanjunsai4UI> {
  private state = 0;

  constructor() {
    super(kuafuguanjunsai4UI, { free: true });
  }

  showMe(state: number): void {
    this.state = state;
    this.openMe();
  }

  override draw(): void {
    this.view.imgTime.y = MARKER_Y[this.state]!;
  }
}
