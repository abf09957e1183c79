import { Box, type Button, type Control, clock, createView, type Label, report, type Sprite } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import type { zhujiemian3UI } from '#ui/zhujiemian3UI';
import type { GridBox } from '../Others/runtime/GridBox.ts';
import { BtnPosTpl } from './BtnPosTpl.ts';
import { HOME_WAYS } from './homeWays.ts';

/** One button: who wants it to be seen, and, once there is a screen, where it stands. */
interface Entrance {
  senders: Set<object>;
  sprite?: Control;
  attach?: GridBox;
}

const GRID = 1;
const COLUMN = 2;
/** How many buttons stand in a row, and rows for all of them. The left edge belongs to others. */
const IN_ROW = 5;
const GRID_ROWS = 9;
const COLUMN_ROWS = 7;
const SIZE = 124;
/** The pictures have room around them, so that their lights fit in. */
const OVERLAP = -20;
const OVERLAP_X = -25;
/** Where the grid ends: beside the column, or at the edge when there is none. */
const BESIDE_COLUMN = 634;
const AT_EDGE = 737;
/** While an area folds it takes no taps, in ms. */
const FOLDING = 680;
/** When the way back comes up after the column has got its first button, in frames. */
const FOLD_BUTTON_DELAY = 120;
/** Recharge and welfare stay while the game is being reviewed. */
const REVIEWED = [2, 3];

/**
 * The buttons that lead from the main screen into features, as a table places them. Each is there as long as anybody asks
 * for it, and the player has come far enough.
 */
export class EntranceButtons {
  private readonly _btnDic = new Map<number, Entrance>();
  private readonly _contractionArr = new Set<Sprite>();
  private readonly _hideBox = new Box();
  private _posData?: ReadonlyMap<number, BtnPosTpl>;
  private _boxRTVis = false;
  private view?: zhujiemian3UI;

  setBtnState(id: number, show: boolean, sender: object): void {
    if (show && LaunchConfig.isAudit && !REVIEWED.includes(id)) return;
    const senders = (show ? this.entranceOf(id) : this._btnDic.get(id))?.senders;
    if (!senders) return;
    const wasWanted = senders.size > 0;
    if (show) senders.add(sender);
    else senders.delete(sender);
    // a dozen events may share one button
    if (wasWanted !== senders.size > 0) this.refreshBox();
  }

  getBtnFuncVis(id: number): boolean {
    const row = this.rows.get(id);
    const entrance = this._btnDic.get(id);
    if (!row || !entrance) return false;
    return (entrance.senders.size > 0 || this.isResident(id)) && MyLogicData.getLevel() >= row.level;
  }

  isResident(id: number): boolean {
    return Boolean(this.rows.get(id)?.resident) && !LaunchConfig.isAudit;
  }

  isContractionArr(button: Sprite): boolean {
    return this._contractionArr.has(button);
  }

  /** Puts every button of the table into its area. */
  bind(view: zhujiemian3UI): void {
    this.view = view;
    const { boxLT1, boxRT1 } = view;
    for (const area of [boxLT1, boxRT1]) {
      area.isPinned = (button) => this.isContractionArr(button);
      area.SpaceY = OVERLAP;
    }
    boxLT1.SpaceX = OVERLAP_X;
    boxLT1.Cols = Array.from({ length: GRID_ROWS }, () => ({ num: IN_ROW }));
    boxRT1.Cols = Array.from({ length: COLUMN_ROWS }, () => ({ num: 1 }));
    for (const row of this.rows.values()) this.bindButton(view, row);
    this.refreshBox();
  }

  /** Decides anew which of them are seen. */
  refreshBox(): void {
    if (!this.view) return;
    const vip = MyLogicData.VipLev;
    for (const [id, { sprite, attach }] of this._btnDic) {
      if (!sprite || !attach) continue;
      const place = this.getBtnFuncVis(id) && vip >= this.rows.get(id)!.vip ? attach : this._hideBox;
      if (sprite.parent === place) continue;
      sprite.visible = place === this._hideBox || this._boxRTVis || this.isContractionArr(sprite);
      place.addChild(sprite);
    }
    this.refreshFold2();
  }

  get boxRTVis(): boolean {
    return this._boxRTVis;
  }
  /** Unfolds both areas, or folds them away but for those buttons that always stay. */
  set boxRTVis(unfolded: boolean) {
    if (unfolded === this._boxRTVis) return;
    this._boxRTVis = unfolded;
    this.renderRTVis();
  }

  renderRTVis(): void {
    if (!this.view) return;
    const { boxLT1, boxRT1, btnFold2 } = this.view;
    for (const one of [boxLT1, boxRT1, btnFold2]) one.mouseEnabled = false;
    clock.once(FOLDING, this, this.allowTaps);
    boxRT1.fold2(!this._boxRTVis);
    boxLT1.fold(!this._boxRTVis);
    btnFold2.rotation = this._boxRTVis ? 0 : 180;
    this.refreshFold2();
  }

  private get rows(): ReadonlyMap<number, BtnPosTpl> {
    if (!this._posData) {
      const rows = BtnPosTpl.all;
      // before the tables are there, nobody sees a button
      if (!rows.length) return new Map();
      this._posData = new Map(rows.map((row) => [row.id, row]));
    }
    return this._posData;
  }

  private entranceOf(id: number): Entrance {
    let entrance = this._btnDic.get(id);
    if (!entrance) {
      entrance = { senders: new Set() };
      this._btnDic.set(id, entrance);
    }
    return entrance;
  }

  private bindButton(view: zhujiemian3UI, row: BtnPosTpl): void {
    const { id, type, name, order, contraction, iconSkin, iconEff } = row;
    const button = view.getChild<Button>(name) ?? makeWay(view, row);
    if (!button) {
      report(new Error(`无法找到该控件${name}请重新对照表格和UI`), 'the entrances of the main screen');
      return;
    }
    nameDot(view, button);
    if (/\.(png|jpg)$/.test(String(iconSkin))) button.skin = getFullResUrl('uiAtlasClip', 'zhujieperson', iconSkin);
    button.size(SIZE, SIZE);
    ResGetTools.playSkEffect(button, iconEff, 'texiao', true);
    if (contraction) this._contractionArr.add(button);
    if (type !== GRID && type !== COLUMN) return;
    button.tag = String(order);
    Object.assign(this.entranceOf(id), { sprite: button, attach: type === GRID ? view.boxLT1 : view.boxRT1 });
    this._hideBox.addChild(button);
  }

  private refreshFold2(): void {
    const { boxLT1, boxRT1, btnFold2, btnActPanel } = this.view!;
    btnActPanel.visible = this._boxRTVis && boxLT1.children.length > 0;
    const hasColumn = boxRT1.children.length > 0;
    boxLT1.x = hasColumn ? BESIDE_COLUMN : AT_EDGE;
    if (this._boxRTVis && hasColumn && !btnFold2.visible) clock.frameOnce(FOLD_BUTTON_DELAY, this, this.showFold2);
  }

  private showFold2(): void {
    this.view!.btnFold2.visible = true;
  }

  private allowTaps(): void {
    const { boxLT1, boxRT1, btnFold2 } = this.view!;
    for (const one of [boxLT1, boxRT1, btnFold2]) one.mouseEnabled = undefined;
  }
}

/** Most ways have nothing but a name and a dot, so the layout leaves them out. Like all others they are fields of the view. */
function makeWay(view: zhujiemian3UI, { name, func }: BtnPosTpl): Button | undefined {
  if (!HOME_WAYS[name]) return undefined;
  const button = createView<Button>('EntranceWay');
  button.name = name;
  button.getChild<Label>('caption')!.text = func;
  Reflect.set(view, name, button);
  return button;
}

/** So are their dots. */
function nameDot(view: zhujiemian3UI, button: Button): void {
  const dot = button.getChild('dot');
  const [name] = HOME_WAYS[button.name]?.dot ?? [];
  if (!dot || !name) return;
  dot.name = name;
  Reflect.set(view, name, dot);
}
