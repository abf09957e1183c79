import { clock, type List } from '#engine';
import { type Floor, type FloorCell, type Storeys, WALK_MS } from './FloorCell.ts';
import { highestShown } from './towerRules.ts';

const FRAMES_BEFORE_CLIMB = 20;
const SCROLL_MS = 1000;
const FLOOR_HEIGHT = 208;

/** The floors of a tower, the highest first, with the player's figure, which climbs when he has won one more. */
export class FloorList {
  /** The highest cleared floor as it was last shown. */
  private shown?: number;
  private highest = 0;
  private climbing = false;

  constructor(
    private readonly list: List,
    private readonly tower: Storeys,
    /** Whether the floors take no taps while the figure climbs. */
    private readonly locks: boolean,
  ) {
    list.parent!.on('resize', this, this.fit);
  }

  show(topFloor: number, floorCount: number): void {
    const { shown } = this;
    if (this.climbing && shown === topFloor) return;
    this.stop();
    this.shown = topFloor;
    this.highest = highestShown(topFloor, floorCount);
    const climbs = shown === topFloor - 1 && topFloor < floorCount;
    this.render(climbs ? topFloor : topFloor + 1);
    if (climbs) this.climb(topFloor);
  }

  /** To where the floor above the current one is the first. */
  scrollToCurrent(): void {
    if (!this.climbing) this.list.tweenTo(this.firstRow, SCROLL_MS);
  }

  /** Ends the climb: the figure will be where it was going. */
  stop(): void {
    clock.cancelAll(this);
    this.climbing = false;
    this.list.mouseEnabled = true;
  }

  /** Another tower is shown next. */
  forget(): void {
    this.stop();
    this.shown = undefined;
    this.list.scrollTo(0);
  }

  private get firstRow(): number {
    return Math.max(0, this.highest - (this.shown ?? 0) - 2);
  }

  private render(figureOn: number): void {
    const { tower, highest, shown: top = 0 } = this;
    this.list.array = Array.from({ length: highest }, (_, row): Floor => {
      const index = highest - row;
      return {
        tower,
        index,
        com: index <= top,
        curFloor: index === top + 1,
        hide: index > top + 1,
        delay: index === figureOn,
      };
    });
    this.fit();
  }

  /** A few floors stand on the ground rather than hang from the top. */
  private fit(): void {
    this.list.height = Math.min(this.list.parent!.height, this.highest * FLOOR_HEIGHT);
  }

  /** Cells may be scrolled away meanwhile, so each step looks for its own and goes on without it. */
  private cellOf(floor: number): FloorCell | undefined {
    return this.list.getCell(this.highest - floor) as FloorCell | undefined;
  }

  private climb(from: number): void {
    this.climbing = true;
    this.list.mouseEnabled = !this.locks;
    this.list.scrollTo(this.firstRow);
    clock.frameOnce(FRAMES_BEFORE_CLIMB, this, () =>
      clock.once(this.cellOf(from)?.fell() ?? 0, this, this.leave, from),
    );
  }

  private leave(from: number): void {
    this.cellOf(from)?.walkOut();
    clock.once(WALK_MS, this, this.arrive, from + 1);
  }

  private arrive(floor: number): void {
    this.render(floor);
    this.cellOf(floor)?.walkIn();
    clock.once(WALK_MS, this, () => {
      this.stop();
      this.list.refresh();
      this.scrollToCurrent();
    });
  }
}
