import { Button, sound, type Touch } from '#engine';
import { UIStage } from '#game/kyr/render/UIStage';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { PK3UI } from '#ui/PK3UI';
import { SysRef } from '../../../SysRef.ts';
import type { Duellist } from '../../arena/runtime/DuelSide.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { MusicVolume } from '../../sound/musicVolume.ts';
import { verdictOf } from '../../video/briefings.ts';
import { Unveiling } from './Unveiling.ts';
import { VerdictTitle } from './VerdictTitle.ts';

const ITEMS_IN_SIGHT = 4;
const ITEM_WIDTH = 124;

/** One side of a contest, with its points or its place after the battle. */
interface Contestant extends Duellist {
  value: number | string;
  /** By how much that has changed; nothing if it hasn't. */
  change?: number | string;
}

/**
 * The result of a battle for points or places. A mode calls `show`, names itself in `initPanel`, draws both sides in
 * `renderPanel`, and says how the player is led back.
 */
export abstract class ContestRetPanel extends ManagerBase<PK3UI> {
  /** In the place of a change, if there was none. */
  protected readonly unchanged: string = '不变';
  protected isWin = false;
  private items: readonly Item[] = [];
  private title!: VerdictTitle;
  private unveiling!: Unveiling;

  constructor() {
    super(PK3UI, { standsAlone: true, free: true, single: false });
  }

  protected abstract renderPanel(): void;

  /** How it went: the score of a series, whom it was against where he isn't shown, or why it was lost. */
  protected abstract get course(): string[];

  /** The player wants to go back to the mode. The panel is closed by then. */
  protected abstract goBack(): void;

  protected show(isWin: boolean, items: readonly Item[]): void {
    this.isWin = isWin;
    this.items = items;
    this.tell();
  }

  /** Who skips his battles may have asked for a duel just before, and watches that by now. */
  private tell(): void {
    if (!SysRef.combatChlgManager.keepsWaiting(this, this.tell)) this.openMe();
  }

  override initManager(): void {
    UIStage.getInstance().registerChlgRetPanel(this);
  }

  override initPanel(): void {
    const { view } = this;
    this.title = new VerdictTitle(view);
    this.unveiling = new Unveiling(view.boxInfo, view.listRwd);
    view.btnExit.on('tap', this, this.closeMe);
  }

  override mouse_click({ target }: Touch): void {
    const { btnStatistics, listRwd } = this.view;
    if (btnStatistics.contains(target) || listRwd.contains(target)) return;
    if (!(target instanceof Button) && this.unveiling.hurry()) return;
    this.closeMe();
    this.goBack();
  }

  override leaveMe(): void {
    if (!this.unveiling.hurry()) super.leaveMe();
  }

  override afterOpen(): void {
    const { listRwd, imgRwdGet } = this.view;
    const count = Math.min(this.items.length, ITEMS_IN_SIGHT);
    imgRwdGet.visible = listRwd.parent!.visible = count > 0;
    listRwd.width = count * (ITEM_WIDTH + listRwd.spaceX) - listRwd.spaceX;
    // after a series the player is in the mode again, and its music would drown the jingle
    sound.music.volume = MusicVolume.RESULT;
    this.title.show(this.isWin, this.course);
    this.unveiling.begin(this.items);
    this.renderPanel();
  }

  override afterClose(): void {
    this.title.hide();
    this.unveiling.stop();
    sound.music.volume = MusicVolume.USUAL;
  }

  protected showMe({ face, name, level, won, value, change }: Contestant): void {
    const { imgHead, imgBorder, labName, labLev, imgMyState, labCP, imgArrow, labArrow } = this.view;
    imgHead.resID = FeatureTool.getIcon(face.head);
    FeatureTool.setCosPortBorder(imgBorder, face.border);
    labName.text = name;
    labLev.text = level;
    imgMyState.skin = verdictOf(won);
    labCP.text = value;
    imgArrow.visible = change !== undefined;
    labArrow.text = change ?? this.unchanged;
  }

  protected showRival({ face, name, level, won, value, change }: Contestant): void {
    const { view } = this;
    view.imgRivalHead.resID = FeatureTool.getIcon(face.head);
    FeatureTool.setCosPortBorder(view.imgRivalBorder, face.border);
    view.labRivalName.text = name;
    view.labRivalLev.text = level;
    view.imgRivalState.skin = verdictOf(won);
    view.labRivalCP.text = value;
    view.imgRivalArrow.visible = change !== undefined;
    view.labRivalArrow.text = change ?? this.unchanged;
  }
}
