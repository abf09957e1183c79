import { Box, type Image, type Label, type Sprite, stopTweens, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { ModelType } from '../card/ModelType.ts';

/** What a floor's cell needs of its tower. */
export interface Storeys {
  /** The picture of its floors, and the model of the player's figure. */
  readonly floorPicture: string;
  readonly climber: number;
  /** Whether a sweep can still be had today, be it for a price. */
  readonly maySweep: boolean;
  keeperOf(floor: number): number;
  challenge(floor: number): void;
  sweep(floor: number): void;
  /** Shows who waits there. */
  inspect(floor: number): void;
}

export interface Floor {
  tower: Storeys;
  index: number;
  /** Cleared; the next to be challenged; locked. */
  com: boolean;
  curFloor: boolean;
  hide: boolean;
  /** The player's figure stands here: on the current floor, or still on the one below while it climbs. */
  delay: boolean;
}

export const WALK_MS = 1000;
const FACING_LEFT = 1;
/** Who is taller, in the units of figures, is made to fit under the ceiling. */
const TALLEST = 270;

/** Somebody in a box of a cell, who is there only as long as he can be seen. */
function show(box: Sprite, model: number): PlayerUIRole | undefined {
  const standing = box.children[0] as PlayerUIRole | undefined;
  if (standing && Number(standing.models[ModelType.CLOTHS]) === model) {
    standing.toStand();
    return standing;
  }
  standing?.dispose();
  if (!model) return undefined;
  const figure = box.addChild(ModelType.createUIModel(model, true));
  figure.fitInto(TALLEST);
  return figure;
}

/** A floor of any tower, with "imgBG", "labFloor", "imgMask", "imgLock", "info", and its two figures in "boxHall". */
export abstract class FloorCell extends Box<Floor> {
  /** Where the player's figure comes in, and where it stands. */
  protected abstract readonly door: number;
  protected abstract readonly stand: number;
  private keeper?: PlayerUIRole;
  private climber?: PlayerUIRole;

  override onAwake(): void {
    // the figure comes and goes behind the tower's walls
    const hall = this.getChild('boxHall')!;
    hall.clip = { x: 0, y: 0, width: hall.width, height: hall.height };
    this.onTap('info', ({ tower, index }) => tower.inspect(index));
  }

  protected onTap(name: string, deed: (floor: Floor) => void): void {
    this.getChild(name)!.on('tap', this, () => deed(this.dataSource!));
  }

  private get boxMyModel(): Sprite {
    return this.getChild('boxHall')!.getChild('boxMyModel')!;
  }

  private get boxModel(): Sprite {
    return this.getChild('boxHall')!.getChild('boxModel')!;
  }

  protected override showData({ tower, index, com, hide, delay }: Floor): void {
    this.getChild<Image>('imgBG')!.skin = getFullResUrl('uiAtlasClip', 'shilianzhita', tower.floorPicture);
    this.getChild<Label>('labFloor')!.text = index;
    for (const name of ['imgMask', 'imgLock']) this.getChild(name)!.visible = hide;
    this.keeper = show(this.boxModel, !com || delay ? tower.keeperOf(index) : 0);
    this.keeper?.changeDir(FACING_LEFT);
    this.climber = show(this.boxMyModel, delay ? tower.climber : 0);
    stopTweens(this.boxMyModel);
    this.boxMyModel.x = this.stand;
  }

  /** The keeper falls. Gives how long that takes, in ms. */
  fell(): number {
    this.keeper?.gotoAndPlay(false, 'die', true);
    return this.keeper?.durationOf('die') ?? 0;
  }

  walkOut(): void {
    this.keeper = show(this.boxModel, 0);
    this.walk(this.stand, this.width);
  }

  walkIn(): void {
    this.walk(this.door, this.stand);
  }

  private walk(from: number, x: number): void {
    this.boxMyModel.x = from;
    this.climber?.toRun();
    tween(this.boxMyModel, { x }, WALK_MS, { replace: true });
  }
}
