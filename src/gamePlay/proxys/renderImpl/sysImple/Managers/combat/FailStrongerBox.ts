/*
 * Offers one way to become stronger, and a tap anywhere on the box carries out its action.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { FailStrongerBoxUI } from '#ui/cells/FailStrongerBoxUI';
import { GameAction } from '../Others/GameAction.ts';
import type { StrongerTpl } from './StrongerTpl.ts';

export class FailStrongerBox extends FailStrongerBoxUI<StrongerTpl> {
  /** Called before the player is led there. */
  onGo?: () => void;

  override onAwake(): void {
    this.on('tap', this, this.go);
  }

  protected override showData({ res, funName }: StrongerTpl): void {
    this.btnGo.skin = getFullResUrl('uiAtlasClip', 'zhandou', res);
    this.funName.text = funName;
  }

  /**
   * The action is read before `onGo` runs, so a callback that changes the box's data can't change
   * where the tap leads.
   */
  private go(): void {
    const { gameActionID } = this.dataSource!;
    this.onGo?.();
    GameAction.doAction(gameActionID);
  }
}
