import { type Control, clock, type Image, type Label, type Rect, type Sprite, stage, type Touch, tween } from '#engine';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { SkLongEff } from '#gamePlay/proxys/avatarImpl/animation/SkLongEff';
import type { zhujiemian3UI } from '#ui/zhujiemian3UI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { GameAction } from '../Others/GameAction.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { EntranSpineTpl } from './EntranSpineTpl.ts';

type Building = {
  [Name in keyof zhujiemian3UI]: zhujiemian3UI[Name] extends Control ? Name : never;
}[keyof zhujiemian3UI];

/** The buildings: the action that each stands for, and the function that has to be open before it lights up. */
const BUILDINGS: [name: Building, action: number, lock: number][] = [
  ['imgCombine', 13, FunID.ENTRY_COMBINE],
  ['imgSummon', 8, FunID.ENTRY_SUMMON],
  ['imgTurnTable', 36, FunID.TURN],
  ['imgLevCrystal', 15, FunID.ENTRY_LEV_CRYSTAL],
  ['imgFate', 3, FunID.FATE],
  ['imgPalace', 10, FunID.ENTRY_PALACE],
  ['imgRelic', 14, FunID.RELIC],
  ['imgShop', 16, FunID.SHOP],
  ['imgCollection', 86, FunID.COLLECTION],
  ['imgEpic', 68, FunID.LADDER],
];

const BRIGHTER = 40;

/** The sun follows the map through the first 59 of 60 parts of its way. */
const SUN = { effect: '1083', ms: 2000, parts: 60 };

/** How long it takes to bring a building into view, in ms. */
const SCROLL = 1000;
/** The bands above and below the map lie over its edges. */
const SEAM = 2;

/** The city behind the main screen, which the player drags about: near things pass faster than those far away. */
export class CityMap {
  private readonly view: zhujiemian3UI;
  private readonly map: Image;
  private _sysMapDragRect!: Rect;
  /** What moves against the map, and how fast beside it. */
  private layers: [layer: Sprite, offsetScale: number][] = [];
  private readonly sun = new SkLongEff();
  private readonly _func2Vis = new Map<number, { s: Control; l?: Label; lock?: Sprite }>();

  constructor(view: zhujiemian3UI) {
    this.view = view;
    this.map = view.imgSysMap;
    this.adaptSize();
    this.map.pos(this._sysMapDragRect.x / 2, this._sysMapDragRect.y);
    this.map.on('press', this, this.startDrag);
    this.map.on('drag', this, this.onMapMoving);
    stage.on('resize', this, this.adaptSize);
    this.addSpines();
    for (const [name, action, lock] of BUILDINGS) {
      this.bindBuilding(view[name], action);
      this.bindLockFunc(lock, view[name]);
    }
    this.addSun();
    this.onMapMoving();
    this.checkFuncVis();
  }

  /** Brings something that stands in the city into view. */
  checkTween2Sys(control: Sprite): void {
    const { map, view, _sysMapDragRect: range } = this;
    const at = map.toLocal(control.toGlobal({ x: control.width / 2, y: 0 }));
    const x = Math.min(0, Math.max(range.x, view.boxSysMap.width / 2 - at.x));
    const y = Math.min(0, Math.max(range.y, view.boxSysMap.height / 2 - at.y));
    tween<Sprite>(map, { x, y }, SCROLL, { replace: true, onStep: () => this.onMapMoving() });
  }

  /** Lets a building stand dark as long as a function is closed, and say why; on `label` if it has no "desc". */
  bindLockFunc(funcId: number, building: Control, label?: Label): void {
    const lock = building.getChild('lock');
    this._func2Vis.set(funcId, { s: building, l: label ?? building.getChild<Label>('desc'), lock });
    // off the stage its dark picture isn't loaded: who finds the building open never sees that
    lock?.removeSelf();
  }

  /** Looks again which buildings are open, once in the next frame. */
  checkFuncVis(): void {
    clock.frameOnce(1, this, this.updateLocks);
  }

  updateFuncVis(funcId: number, open: boolean): void {
    const bound = this._func2Vis.get(funcId);
    if (!bound) return;
    const { s, l, lock } = bound;
    if (open) lock?.removeSelf();
    else if (lock) s.addChildAt(lock, 0);
    for (const name of ['model', 'content']) {
      const part = s.getChild(name);
      if (part) part.visible = open;
    }
    if (l) l.text = open ? '' : SysRef.funcopenManager.sysAvailable(funcId, false, true);
  }

  private updateLocks(): void {
    // until then all would be closed
    if (!SysRef.funcopenManager.conditionInited) return;
    for (const funcId of this._func2Vis.keys()) {
      this.updateFuncVis(funcId, SysRef.funcopenManager.sysAvailable(funcId));
    }
  }

  private startDrag(): void {
    this.map.startDrag({ bounds: this._sysMapDragRect });
  }

  /** Runs with every step of a drag: it only moves what is there. */
  private onMapMoving(): void {
    const { x } = this.map;
    for (const [layer, offsetScale] of this.layers) layer.x = x * offsetScale;
    this.sun.time = (Math.min(SUN.parts - 1, (x / this._sysMapDragRect.x) * SUN.parts) * SUN.ms) / SUN.parts;
  }

  /** The map fills the stage as far as it reaches; a stage that is higher still has a band above and one below. */
  private adaptSize(): void {
    const { view, map } = this;
    const { boxSysMap, imgTopBg, imgBottomBg, boxScroll1, boxScroll2, boxScroll3, imgScrollBg2, imgScrollBg3 } = view;
    const before = boxSysMap.height;
    view.height = stage.height;
    boxSysMap.height = Math.min(stage.height, map.height);
    const band = (stage.height - boxSysMap.height) / 2;
    boxSysMap.y = band;
    imgTopBg.height = band + SEAM;
    imgBottomBg.y = imgTopBg.height + boxSysMap.height - SEAM;
    imgBottomBg.height = band;

    const wide = map.width - boxSysMap.width;
    const high = map.height - boxSysMap.height;
    this._sysMapDragRect = { x: -wide, y: 0 - high, width: wide, height: high };
    // what stands at the foot of the screen stays there
    map.y = Math.min(0, Math.max(map.y + boxSysMap.height - before, 0 - high));
    const offset = (layer: Sprite) => (layer.width - map.width) / wide;
    this.layers = [
      [boxScroll1, offset(boxScroll1)],
      [boxScroll2, offset(boxScroll2)],
      [imgScrollBg2, offset(boxScroll2)],
      [boxScroll3, offset(boxScroll3)],
      [imgScrollBg3, offset(boxScroll3)],
      [view.imgScrollBg4, offset(view.imgScrollBg4)],
    ];
  }

  private addSpines(): void {
    for (const { name, effID, effMotion, scale } of EntranSpineTpl.all) {
      const control = this.view.getChild<Control & { skin?: string }>(name);
      if (control?.skin) control.skin = '';
      const model = control?.getChild('model');
      if (!model) continue;
      const effect = model.addChild(new SkLongEff());
      effect.resID = effID;
      effect.changeMotion(effMotion, true, true);
      effect.scale = scale;
    }
  }

  private bindBuilding(building: Control, action: number): void {
    const shine = MyFilters.getBrightnessFilter(BRIGHTER);
    building.on('press', this, () => {
      building.filters = [...building.filters, shine];
    });
    for (const event of ['release', 'out']) {
      // it may be darker by now, because what it was tapped for is on its way
      building.on(event, building, () => {
        building.filters = building.filters.filter((one) => one !== shine);
      });
    }
    building.on('tap', this, (touch: Touch) => {
      touch.stop();
      SysRef.soundCtrl?.playEffectSound(EventSoundRes.UI_BTN_CLICK);
      GameAction.doAction(action);
    });
  }

  /** It never plays: the map tells it where to stand. */
  private addSun(): void {
    const { sun } = this;
    sun.onceEff = false;
    sun.resID = SUN.effect;
    sun.changeMotion(MotionCfg.EFF, false, true);
    sun.blend = 'overlay';
    sun.on('loaded', this, () => {
      sun.extPaused = true;
      this.onMapMoving();
    });
    this.view.boxSun.addChild(sun);
  }
}
