import { GuysModelUI } from '#ui/cells/GuysModelUI';
import { GuyModel } from './GuyModel.ts';
import type { Troop } from './guysRules.ts';

export interface TroopData extends Troop {
  /** How many one figure stands for. */
  modelNum: number;
  modelid: number;
  isPlayer?: boolean;
  /** A boss has a name and a bar in place of a number. */
  bossName?: string;
  max?: number;
}

const MAX_MODEL = 7;
/** The rows, as they fill: the middle one, the one behind, the one in front. */
const POS_SHAPE = [3, 2, 2];
const POSY = [80, 0, 160];
const SPACEX = 80;
/** Where a row begins, by how many stand in it. */
const POSX = [-20, -60, -100];
const BOSS_SCALE = 1.3;
const OVERHEAD = 220;

/** The player's troop or an enemy's: a few figures, and how many they really are. */
export class GuysModel extends GuysModelUI<TroopData> implements Troop {
  atk = 0;
  figures: GuyModel[] = [];
  private _hp = 0;
  private look = 0;

  protected override showData({ hp, atk, modelid, bossName = '', max }: TroopData): void {
    this.dispose();
    this.look = modelid;
    this.atk = atk;
    this.hp = hp;
    this.nameLab.text = bossName;
    this.hpBg.visible = !bossName;
    this.bar.visible = Boolean(max);
  }

  get hp(): number {
    return this._hp;
  }
  set hp(hp: number) {
    const before = this._hp;
    this._hp = hp;
    this.labHp.text = String(Math.max(0, hp));
    this.bar.value = Math.max(0, hp) / (this.dataSource?.max || 1);
    this.lineUp();
    if (before && hp !== before) for (const figure of this.figures) figure[hp > before ? 'addHp' : 'beaten']();
  }

  set modelID(look: number) {
    this.look = look;
    for (const figure of this.figures) figure.changeLook(look);
  }

  /** 1 attacks, 0 stands. */
  set state(state: 0 | 1) {
    for (const figure of this.figures) figure[state ? 'attack' : 'idle']();
  }

  dispose(): void {
    this.hp = 0;
  }

  private lineUp(): void {
    const { modelNum = 1, isPlayer = false, bossName } = this.dataSource ?? {};
    const { figures } = this;
    const count = Math.min(MAX_MODEL, Math.max(0, Math.ceil(this._hp / modelNum)));
    for (const surplus of figures.splice(count)) surplus.destroy();
    while (figures.length < count) figures.push(this.boxFigures.addChild(new GuyModel(this.look, isPlayer)));
    const waiting = [...figures];
    for (const [row, size] of POS_SHAPE.entries()) {
      const line = waiting.splice(0, size);
      for (const [k, figure] of line.entries()) {
        figure.pos(k * SPACEX + POSX[line.length - 1]!, POSY[row]!);
        figure.zOrder = figure.y / 10;
        figure.scale = bossName ? BOSS_SCALE : 1;
      }
    }
    this.boxOverhead.y = Math.min(POSY[0]!, ...figures.map(({ y }) => y)) - OVERHEAD;
  }
}
