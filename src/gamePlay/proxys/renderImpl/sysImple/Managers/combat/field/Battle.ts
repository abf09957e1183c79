import { battleClock } from '#engine';
import type { pbEffectDetail, pbFightResult } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { zhandouUI } from '#ui/zhandouUI';
import { SysRef } from '../../../SysRef.ts';
import { CombatBuffManager } from '../CombatBuffManager.ts';
import type { CombatFieldBase } from '../CombatFieldBase.ts';
import type { InsTpl } from '../InsTpl.ts';
import { Banners } from './Banners.ts';
import { Camera } from './Camera.ts';
import { Relics } from './Relics.ts';
import { Results } from './Results.ts';
import { RoundDriver } from './RoundDriver.ts';
import { soundOf } from './resources.ts';
import { Scene } from './Scene.ts';
import { Statuses } from './Statuses.ts';
import { Units } from './Units.ts';
import { Words } from './Words.ts';

/** When the units come in and when the first round begins, in ms after the start. */
const START = { units: 1400, round: 2400 };

/**
 * One playing of one report on a field's view. All that is pending belongs to it, so that `dispose` ends it at any moment,
 * and the next one inherits nothing.
 */
export class Battle extends Scene {
  readonly view: zhandouUI;
  readonly units: Units;
  readonly results: Results;
  readonly statuses: Statuses;
  readonly words: Words;
  readonly camera: Camera;
  readonly banners: Banners;
  readonly relics: Relics;
  readonly driver: RoundDriver;
  /** Its start has been shown, or is being shown. */
  begun = false;
  over = false;

  constructor(
    readonly field: CombatFieldBase,
    readonly report: pbFightResult,
    readonly insTpl: InsTpl,
  ) {
    super();
    this.view = field.view;
    this.units = new Units(this);
    this.results = new Results(this);
    this.statuses = new Statuses(this);
    this.words = new Words(this);
    this.camera = new Camera(this);
    this.banners = new Banners(this);
    this.relics = new Relics(this);
    this.driver = new RoundDriver(this);
  }

  begin(): void {
    this.begun = true;
    this.timeRun(START.units, () => this.readyCrets());
    this.timeRun(START.round, () => this.driver.roundUp(1));
    this.banners.showStart();
  }

  private readyCrets(): void {
    this.banners.liftMask();
    this.relics.place();
    this.units.place();
    // whoever has opened it before they came would look at an empty list
    CombatBuffManager.getMe().redraw();
  }

  /** An action is over, with all that it has set off. */
  finishStep(detail: pbEffectDetail): void {
    this.results.resetAccumDmg();
    this.camera.finishStep(detail);
    this.relics.acted(detail.tmpid);
  }

  /** Nothing happens any more, but whoever is left is still seen. */
  rest(): void {
    this.over = true;
    this.stop();
    this.words.clear();
    this.camera.clear();
  }

  dispose(): void {
    this.over = true;
    this.stop();
    for (const part of [this.words, this.results, this.statuses, this.camera, this.units, this.relics, this.banners]) {
      part.clear();
    }
  }

  // ---- its time ----

  get now(): number {
    return battleClock.now;
  }

  /** Calls after so many ms of the battle; never at once. */
  timeRun(ms: number, call: () => void): void {
    if (!this.over) battleClock.alsoOnce(Math.max(0, ms), this, call);
  }

  // ---- its sounds ----

  checkPlaySound(entry: string | undefined, delay: number): void {
    const { name, late } = soundOf(entry ?? '');
    this.playSound(name, delay + late);
  }

  playSound(name: string | undefined, delay: number): void {
    if (!name || !StrTools.validResID(name)) return;
    this.timeRun(delay, () => this.field.isOpen && SysRef.soundCtrl.playEffectSound(name));
  }
}
