import { battleClock, Sprite } from '#engine';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import type { ModelConfigTpl } from '#game/resource/pattern/ModelConfigTpl';
import { tellOnce } from '../settingsOf.ts';
import { CombatDollUnit } from './CombatDollUnit.ts';
import { DollUnit } from './DollUnit.ts';
import { MotionCfg } from './MotionCfg.ts';

/** The slots of a model whose layers lie in a certain order; all others lie before them. */
const BODY = 0;
const ORDER: Record<number, number> = { 1: 1, [BODY]: 2 };
const FOREMOST = 999;
/** The slots whose layers say when a motion is over. */
const LEADING = [BODY, 9999];

/** How long a motion takes that the model table doesn't time, in ms. */
const UNTIMED = 400;
/** How long whoever is hit lights up. */
const FLASH = 200;

/**
 * Everything that one sees of a hero or a monster: a layer for each slot of its model, all of them in the same motion.
 *
 * Event: "motionComplete" with the motion, when one that doesn't loop has come to its end.
 */
export class DollAnimation extends Sprite {
  private readonly units = new Map<number, DollUnit>();
  private _config: ModelConfigTpl | null = null;
  private _motion = '';
  private _loop = true;
  private _dir = 0;
  private _cycleTime = 0;

  get motion(): string {
    return this._motion;
  }

  get loop(): boolean {
    return this._loop;
  }

  /** 1 looks the other way. */
  get dir(): number {
    return this._dir;
  }

  /** How long one cycle of the current motion takes, in ms. */
  get cycleTime(): number {
    return this._cycleTime;
  }

  get config(): ModelConfigTpl | null {
    return this._config;
  }

  /** Its layers, from back to front. */
  get aniUnitArr(): DollUnit[] {
    return this.inDrawingOrder.filter((child) => child instanceof DollUnit);
  }

  get clothsUnit(): DollUnit | undefined {
    return this.units.get(BODY);
  }

  get motionFinished(): boolean {
    return this.clothsUnit?.motionFinished ?? true;
  }

  /** Puts a model on a slot; "0" takes off what is there. */
  changeUnitSkin(slot: number, skin: string, combat = false): void {
    if (isNoSkin(skin)) {
      this.units.get(slot)?.destroy();
      this.units.delete(slot);
      return;
    }
    const unit = this.units.get(slot) ?? this.addUnit(slot, combat);
    unit.resID = skin;
  }

  changeMotion(motion: string, loop: boolean): void {
    if (motion === this._motion && loop === this._loop) return;
    this._motion = motion;
    this._loop = loop;
    this._cycleTime = this.getMotionT(motion);
    if (motion === MotionCfg.BEATEN) this.flash();
    for (const unit of this.units.values()) this.move(unit);
  }

  changeDir(dir: number): void {
    if (dir !== 0 && dir !== 1) return;
    this._dir = dir;
    for (const unit of this.units.values()) unit.scaleX = dir ? -1 : 1;
  }

  /** Takes the times of its motions from a row of the model table. */
  changeConfig(config: ModelConfigTpl): void {
    this._config = config;
    this._cycleTime = this.getMotionT(this._motion);
    for (const unit of this.units.values()) this.move(unit);
  }

  /** How long one cycle of a motion takes, in ms. */
  getMotionT(motion: string): number {
    if (!motion || motion === '0') return 0;
    const { _config: config } = this;
    const time = config?.[motion as keyof ModelConfigTpl];
    if (config && !time) tellOnce(`没有配置动作周期数据：${config.id}->${motion}`);
    return time || UNTIMED;
  }

  pause(): void {
    for (const unit of this.units.values()) unit.extPaused = true;
  }

  resume(): void {
    for (const unit of this.units.values()) unit.extPaused = false;
  }

  /** Leaves it as it stands, until it is asked for another motion. */
  stop(): void {
    for (const unit of this.units.values()) unit.stop();
  }

  private addUnit(slot: number, combat: boolean): DollUnit {
    const unit = this.addChild(combat ? new CombatDollUnit() : new DollUnit());
    this.units.set(slot, unit);
    unit.zOrder = ORDER[slot] ?? FOREMOST;
    unit.scaleX = this._dir ? -1 : 1;
    unit.extPaused = this.clothsUnit?.extPaused ?? false;
    if (this._motion) this.move(unit);
    if (LEADING.includes(slot)) unit.on('motionComplete', this, this.motionEnded);
    return unit;
  }

  private move(unit: DollUnit): void {
    unit.circleT = this._cycleTime;
    unit.changeMotion(this._motion, this._loop);
  }

  private motionEnded(): void {
    this.emit('motionComplete', this._motion);
  }

  /** Whoever is hit turns white for a moment, and then has lost what tinted it. */
  private flash(): void {
    this.filters = [MyFilters.whiteFilter];
    battleClock.once(FLASH, this, this.endFlash);
  }

  /** The blow may have brought a status with a tint of its own meanwhile. */
  private endFlash(): void {
    if (this.filters.includes(MyFilters.whiteFilter)) this.filters = null;
  }
}

/** What stands for nothing in a list of models. */
export function isNoSkin(skin: number | string): boolean {
  return /^0(-0)?$/.test(String(skin));
}
