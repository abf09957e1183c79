/*
 * Runs the common part of a tower's screen: it builds the floor list once, feeds it the top floor
 * on each draw, scrolls to the current floor on opening and stops the list on closing. Subclasses
 * supply the state, the requests and the targets of the buttons.
 */
import type { List, Sprite, View } from '#engine';
import { ModelType } from '../card/ModelType.ts';
import type { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { Tower } from '../combat/result/Tower.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import type { Storeys } from './FloorCell.ts';
import { FloorList } from './FloorList.ts';

type TowerView = View & Record<'btnIntro' | 'btnRank' | 'btnRwdBox' | 'btnClose', Sprite> & { listTower: List };

/** What the screens of all towers share: the floors with the climbing figure, and the buttons around them. */
export abstract class TowerBase<Kind extends TowerView> extends ManagerBase<Kind> implements Tower, Storeys {
  abstract readonly floorPicture: string;
  protected abstract readonly helpText: number;
  protected readonly locksWhileClimbing: boolean = true;
  protected floors?: FloorList;

  abstract get topFloor(): number;
  abstract get floorCount(): number;
  abstract get maySweep(): boolean;
  protected abstract get field(): CombatFieldBase;
  /** Whether the server has said how far the player is. */
  protected abstract get isKnown(): boolean;

  abstract keeperOf(floor: number): number;
  abstract challenge(floor: number): void;
  abstract sweep(floor: number): void;
  abstract inspect(floor: number): void;
  abstract reqChaNextStage(): void;
  protected abstract openRank(): void;
  protected abstract openTargets(): void;
  protected abstract goBack(): void;

  get maxFloor(): boolean {
    // `>=` also covers a top floor beyond the table, so the climb ends there as well.
    return this.topFloor >= this.floorCount;
  }

  get goesOn(): boolean {
    return !this.maxFloor;
  }

  get climbsUnasked(): boolean {
    return this.goesOn;
  }

  get climber(): number {
    return ModelType.maxCpModel;
  }

  override beforeOpen(): boolean {
    // If the field takes over the opening because of a battle, the screen itself isn't opened.
    return !this.field.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    // Has to be built before any draw or scroll, which take the list for granted.
    this.floors = new FloorList(view.listTower, this, this.locksWhileClimbing);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.helpText));
    view.btnRank.on('tap', this, this.openRank);
    view.btnRwdBox.on('tap', this, this.openTargets);
    view.btnClose.on('tap', this, () => GameAction.backTo(() => this.goBack()));
  }

  override draw(): void {
    // Before the server has answered, the top floor is only a default and would show a false
    // position.
    if (this.isKnown) this.floors!.show(this.topFloor, this.floorCount);
  }

  override afterOpen(): void {
    this.showCurrentFloor();
  }

  protected showCurrentFloor(): void {
    // News can come while the screen is closed and the list may not exist yet. Opening scrolls
    // anyway.
    if (this.isOpen) this.floors!.scrollToCurrent();
  }

  override afterClose(): void {
    this.floors!.stop();
  }
}
