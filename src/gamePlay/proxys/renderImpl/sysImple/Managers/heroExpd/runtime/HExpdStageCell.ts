/*
 * Draws one stage of the expedition's map and turns a tap on it into the fitting step. `showData`
 * compares the new state with `before`, so that a rock falls or the player moves only when the
 * same place has changed before the player's eyes. What is shown and what can be tapped both
 * follow from `canOper`, while `checkCanMove2` only adds the mark of a stage that is next. A tap
 * notes the stage in the manager's `sought` and then opens a window, asks the server or moves.
 */
import { ease, stopTweens, tween } from '#engine';
import type { stExpeditionCustomData } from '#game/kyr/netconnection/command';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { YYTween } from '#game/kyr/render/sysTools/YYTween';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { HExpdStageCellUI } from '#ui/cells/HExpdStageCellUI';
import { SysRef } from '../../../SysRef.ts';
import type { Spot } from '../expdRules.ts';
import { offsetOf, takenOn } from '../expdRules.ts';
import { HExpdBuffSelector } from '../HExpdBuffSelector.ts';
import { HExpdRestorePanel } from '../HExpdRestorePanel.ts';
import { HExpdShopPanel } from '../HExpdShopPanel.ts';
import { getEventRes, HExpdStageType, isFoe, StageState } from '../HExpdStageType.ts';
import { HeroExpdCmd } from '../HeroExpdCmd.ts';
import { COLUMN, ROW, STEP_MS } from './mapMeasures.ts';

export type MapStage = stExpeditionCustomData & Spot;

const { ABANDONED, SHOP, FUNTAIN, REVIVE, TAVERN, PORTAL } = HExpdStageType;
/** The name of the shop; those of the other places follow it. */
const FIRST_NAME = 624;
/** How many levels ahead foes can be made out. */
const SIGHT = 2;
const FALL = 238;

const expedition = () => SysRef.heroExpdManager;
/**
 * From level 3, foes up to level 5 are in sight; levels already passed are too.
 */
const isInSight = ({ lev }: Spot) => lev <= expedition().curLev + SIGHT;
/**
 * Only foes need to be in sight. Shops, taverns and the like can be tapped from any distance, even
 * when the player can't move there yet.
 */
const canOper = (stage: MapStage) =>
  !expedition().disposeEff &&
  stage.nType !== ABANDONED &&
  stage.nState !== StageState.DONE &&
  (!isFoe(stage.nType) || isInSight(stage));

/** A stage of the map, on its floating rock. */
export class HExpdStageCell extends HExpdStageCellUI<MapStage> {
  /** What it showed last, and where: only a change in the same place is played. */
  private before?: { place: string; wasThere: boolean; wasCurrent: boolean };

  override onAwake(): void {
    this.boxHitA.on('tap', this, this.clicked);
    this.on('display', this, this.hover);
    this.on('undisplay', this, () => {
      for (const node of [this.boxFloat, this.imgTipSelect]) stopTweens(node);
    });
    // A cell that is already on display when it awakes may have missed the event, so the hovering
    // is started by hand.
    if (this.displayed) this.hover();
  }

  private hover(): void {
    this.boxFloat.y = this.imgTipSelect.y = 0;
    YYTween.to(this.boxFloat, { y: 10 }, 4000, ease.sineInOut, ease.sineInOut, true, Math.random() * 4000);
    YYTween.to(this.imgTipSelect, { y: 16 }, 500);
  }

  protected override showData(stage: MapStage): void {
    const { nType, nState, nParm, lev, pos } = stage;
    // The floor's index is part of the key: a cell that is reused for a new floor or another level
    // must not play a change between two unrelated stages.
    const place = `${expedition().info!.nIndex} ${lev} ${pos}`;
    const before = this.before?.place === place ? this.before : undefined;
    const isThere = nType !== ABANDONED;
    const isCurrent = isThere && lev === expedition().curLev;
    this.before = { place, wasThere: isThere, wasCurrent: isCurrent };
    // Without a `before`, undefined differs from both true and false, so rock and player are both
    // set on the first showing, but without movement.
    if (before?.wasThere !== isThere) this.showRock(isThere, before !== undefined);
    if (before?.wasCurrent !== isCurrent) this.showPlayer(stage, isCurrent, before !== undefined);
    // A stage that was passed by keeps its last picture while its rock falls.
    if (!isThere) return;

    // The picture is empty where the player stands and where nothing can be done, and that hides
    // the power and the name as well.
    const picture = canOper(stage) && !isCurrent ? getEventRes(nType, nState) : '';
    this.boxRock.filters = isInSight(stage) ? null : [MyFilters.getDarkFilter(26, 27, 44)];
    this.imgStage.skin = picture && getFullResUrl('uiAtlasClip', 'yuanzheng', picture);
    this.imgTipSelect.visible = canOper(stage) && expedition().checkCanMove2(lev, pos);
    this.imgCP.visible = picture !== '' && isFoe(nType) && nState === StageState.UNTOUCHED;
    this.labCP.text = StrTools.getCurrencyStr(Number(nParm));
    this.imgName.visible = picture !== '' && nType >= SHOP && nType <= TAVERN;
    // Kinds 3 to 6 have a name: a tavern, kind 6, gets text 624 + 6 - 3 = 627.
    this.labName.text = this.imgName.visible ? StrTools.toStr(FIRST_NAME + nType - SHOP) : '';
  }

  /**
   * A rock that was already gone at first sight is hidden at once. One that is watched stays
   * visible while it drops by `FALL` and fades, but takes no taps on the way.
   */
  private showRock(isThere: boolean, isWatched: boolean): void {
    const { boxRock } = this;
    const goal = isThere ? { y: 0, alpha: 1 } : { y: FALL, alpha: 0 };
    stopTweens(boxRock);
    boxRock.visible = isThere || isWatched;
    boxRock.mouseEnabled = isThere ? undefined : false;
    this.imgTipSelect.visible = false;
    if (isWatched && !isThere) tween(boxRock, goal, STEP_MS, { ease: ease.quadIn });
    else Object.assign(boxRock, goal);
  }

  /**
   * The figure belongs to the cell of the stage it stands on, so a step is played in the new cell:
   * it starts where the stage before lies and moves to 0, 0.
   */
  private showPlayer(stage: MapStage, isHere: boolean, isWatched: boolean): void {
    const { imgPlayer } = this;
    stopTweens(imgPlayer);
    imgPlayer.visible = isHere;
    imgPlayer.pos(0, 0);
    if (!isHere || !isWatched) return;
    const { floor } = expedition();
    // From the left one of two stages (offset -0.5) to the middle one of three (offset 0), the
    // figure starts half a column to the left. Below level 1 there is no row, which counts as
    // offset 0.
    imgPlayer.pos((offsetOf(floor, takenOn(floor, stage.lev - 1)) - offsetOf(floor, stage)) * COLUMN, ROW);
    tween(imgPlayer, { x: 0, y: 0 }, STEP_MS, { ease: ease.quadOut });
  }

  private clicked(): void {
    const stage = this.dataSource!;
    const { nType, nState, lev, pos } = stage;
    const run = expedition();
    // after a fight that was skipped, the map lies open until the victory is told
    if (!canOper(stage) || SysRef.combatChlgManager.awaitsResultOf(SysRef.heroExpdField)) return;
    // Noted before anything is asked, because the manager drops answers about a stage that isn't
    // the one sought.
    run.sought = { lev, pos };
    // `canOper` has ruled out finished stages, so a foe with a state has been beaten and its buff
    // still waits to be picked.
    if (isFoe(nType) && nState) HExpdBuffSelector.getMe().openMe();
    else if (isFoe(nType)) run.sendRpcNotice(HeroExpdCmd.REQ_STAGE_INFO, { subId: lev, pos });
    else if (nType === SHOP) HExpdShopPanel.getMe().askToSee({ subID: lev, pos });
    else if (nType === TAVERN) run.sendRpcNotice(HeroExpdCmd.REQ_TAVERN_INFO, { subId: lev, pos });
    else if (nType === FUNTAIN || nType === REVIVE) HExpdRestorePanel.getMe().showRestore(lev, pos, nType === REVIVE);
    else if (nType === PORTAL) run.act(HeroExpdCmd.REQ_GOTO_NEXT_LEV);
    else run.sendMove2(lev, pos);
  }
}
