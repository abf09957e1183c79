import { clock, type Point, type Rect, type Sprite, stage, stopTweens, tween } from '#engine';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { zhangjian2UI } from '#ui/zhangjian2UI';
import { ManagerBase } from '../../ManagerBase.ts';
import { leaveMiniGames } from '../miniGames.ts';
import type { BattleSwordTpl } from '../tpl/BattleSwordTpl.ts';
import { BattleSwordFloorBox, CRUMBLE_T, stand } from './BattleSwordFloorBox.ts';
import { BattleSwordRwdPanel } from './BattleSwordRwdPanel.ts';
import { FIRST_STAGE, type StageState, stageOf } from './stages.ts';

const FLOOR_WIDTH = 262;
const FLOOR_HEIGHT = 163;
/** Where the lowest floor stands on its tower's base. */
const GROUND = { x: 32, y: -123 };
const ROOF_HEIGHT = 144;
const BOSS = { width: 280, height: 150, above: 191, aloneY: 930 };
const HERO = 28;
/** Half of the hero's width; he also stands so far within a floor. */
const GRIP = 50;
const Effect = { STRIKE: 102801, GAINS: 1236 };
const Ms = { STEP: 100, LEAP: 300, BOSS: 600, MONSTER: 800 };

/** A place where the hero can be dropped. */
interface Floor {
  area: Rect;
  node: Sprite;
  /** The power of who waits there, for as long as he does. */
  cp?: number;
}

/** The sword tower: the hero is dragged onto monsters, and takes the power of each that isn't stronger than he. */
export class BattleSwordGamePanel extends ManagerBase<zhangjian2UI> {
  info: StageState = { ...FIRST_STAGE };
  /** The hero's tower, the monsters' and the boss, each from the bottom up. */
  private floors: Floor[] = [];
  /** Where the hero stands. */
  private place!: Floor;
  /** That of the last monster, which falls at the next attack. */
  private emptied?: Floor;
  private hero?: PlayerUIRole;
  private state: 'idle' | 'dragging' | 'resolving' = 'idle';

  constructor() {
    super(zhangjian2UI, { atlas: 'zhangjian.json' });
  }

  /** Builds a stage afresh. Where there is none, the game is over. */
  openPanel(state: StageState = FIRST_STAGE, onlyStore = false): void {
    this.info = { ...state, win: undefined };
    if (onlyStore) return;
    if (stageOf(state)) this.openMe();
    else if (this.isOpen) this.closeMe();
    else leaveMiniGames();
  }

  override initPanel(): void {
    this.view.dragSelect.on('press', this, this.pickUp);
    this.view.dragSelect.on('out', this, this.slipOff);
  }

  override afterOpen(): void {
    this.renderPanel(stageOf(this.info)!);
  }

  override afterClose(): void {
    this.halt();
    BattleSwordRwdPanel.getMe().closeMe();
    leaveMiniGames();
  }

  // ---- building ----

  private renderPanel(row: BattleSwordTpl): void {
    const { view } = this;
    this.halt();
    for (const base of [view.imgSelfBottom, view.imgTargetBottom]) for (const one of [...base.children]) one.destroy();
    const own = Array.from({ length: row.selfFloorNum }, (_, i) => addFloor(view.imgSelfBottom, i, 'youfangtalou.png'));
    const monsters = row.monster.map((text, i) => {
      const [look = 0, cp = 0] = splitAsInt(text);
      const floor = addFloor(view.imgTargetBottom, i, 'di_gezi.png');
      floor.node.showMonster(look, cp);
      return { ...floor, cp };
    });
    view.imgSelfTop.y = own.at(-1)!.area.y - ROOF_HEIGHT;
    this.floors = [...own, ...monsters, this.placeBoss(row.boss, monsters.at(-1))];
    this.emptied = undefined;
    this.place = own[row.pos - 1] ?? own[0]!;
    this.hero = stand(view.boxModel, HERO);
    this.setPower(row.fight);
    view.boxZhu.pos(this.heroPoint.x, this.heroPoint.y);
    view.labStage.text = `第${row.stage}关`;
    if (row.stage === 1) this.showHow(this.floors[own.length]!);
  }

  private placeBoss(text: string, top?: Floor): Floor {
    const { bossBox, bossModel, bossFight } = this.view;
    const [look = 0, cp = 0] = splitAsInt(text);
    bossBox.y = top ? top.area.y - BOSS.above : BOSS.aloneY;
    stand(bossModel, look);
    bossFight.text = String(cp);
    return { area: { x: bossBox.x, y: bossBox.y, width: BOSS.width, height: BOSS.height }, node: bossBox, cp };
  }

  private showHow({ area }: Floor): void {
    const { yingdao02, boxZhu } = this.view;
    yingdao02.pos(boxZhu.x + GRIP, boxZhu.y + GRIP);
    UITools.tipFinger(yingdao02, { x: area.x + area.width / 2, y: area.y + GRIP }, this);
  }

  private setPower(power: number): void {
    this.info.player_power = power;
    this.view.labFight.text = String(power);
  }

  /** Nothing of a stage goes on into the next. */
  private halt(): void {
    const { boxZhu, bossBox, yingdao02 } = this.view;
    this.letGo();
    this.state = 'idle';
    clock.cancelAll(this);
    for (const one of [boxZhu, bossBox, yingdao02]) stopTweens(one);
    yingdao02.visible = false;
  }

  // ---- dragging ----

  private get bounds(): Rect {
    const { width, height } = this.view.boxContent;
    return { x: 0, y: 0, width: width - 2 * GRIP, height: height - 2 * GRIP };
  }

  private get heroPoint(): Point {
    const { x, y, height } = this.place.area;
    return { x: x + GRIP, y: y + (height - this.view.boxZhu.height) / 2 };
  }

  private pickUp(): void {
    if (this.state !== 'idle') return;
    this.halt();
    this.state = 'dragging';
    this.view.boxZhu.startDrag({ bounds: this.bounds });
    stage.on('release', this, this.moveOut);
  }

  /** At the screen's edge the finger goes on without him. */
  private slipOff(): void {
    const { x, y } = this.view.boxZhu;
    const { width, height } = this.bounds;
    if (this.state !== 'dragging' || (x > 0 && y > 0 && x < width && y < height)) return;
    this.letGo();
    this.slide(Ms.STEP);
  }

  private letGo(): void {
    stage.off('release', this);
    this.view.boxZhu.stopDrag();
    this.state = 'resolving';
  }

  private slide(ms: number, onDone = () => this.rest()): void {
    tween(this.view.boxZhu, this.heroPoint, ms, { onDone });
  }

  private rest(): void {
    this.state = 'idle';
  }

  // ---- fighting ----

  private moveOut(): void {
    const { boxZhu, skillEff, bossBox } = this.view;
    this.letGo();
    // his middle counts: a finger that has him by his feet would otherwise lift him to the floor above
    const [x, y] = [boxZhu.x + GRIP, boxZhu.y + boxZhu.height / 2];
    const target = this.floors.find(({ area: a }) => x >= a.x && x <= a.x + a.width && y > a.y && y <= a.y + a.height);
    this.place = target ?? this.place;
    if (target?.cp === undefined) {
      this.slide(Ms.STEP);
      return;
    }
    const wins = this.info.player_power >= target.cp;
    ResGetTools.playSkEffect(skillEff, Effect.STRIKE);
    this.hero!.gotoAndPlay(false, MotionCfg.ATTACK, true);
    this.slide(Ms.LEAP, () => {
      if (target.node === bossBox) return clock.once(Ms.BOSS, this, this.finish, wins);
      this.collapse();
      clock.once(Ms.MONSTER, this, () => (wins ? this.updateMonster(target) : this.finish(false)));
    });
  }

  /** The emptied floor crumbles, and all above it comes down. */
  private collapse(): void {
    const { emptied, floors } = this;
    if (!emptied) return;
    this.emptied = undefined;
    (emptied.node as BattleSwordFloorBox).hide();
    const index = floors.indexOf(emptied);
    floors.splice(index, 1);
    for (const floor of floors.slice(index)) {
      floor.area = { ...floor.area, y: floor.area.y + FLOOR_HEIGHT };
      tween(floor.node, { y: floor.node.y + FLOOR_HEIGHT }, CRUMBLE_T);
    }
    tween(this.view.boxZhu, this.heroPoint, CRUMBLE_T);
  }

  private updateMonster(floor: Floor): void {
    ResGetTools.playSkEffect(this.view.roleEff, Effect.GAINS);
    (floor.node as BattleSwordFloorBox).showDead();
    this.setPower(this.info.player_power + floor.cp!);
    floor.cp = undefined;
    this.emptied = floor;
    this.rest();
  }

  private finish(win: boolean): void {
    this.info.win = win;
    BattleSwordRwdPanel.getMe().openPanel(this.info, (state) => this.openPanel(state));
  }
}

function addFloor(base: Sprite, index: number, picture: string): Floor & { node: BattleSwordFloorBox } {
  const node = base.addChild(new BattleSwordFloorBox(picture));
  node.pos(GROUND.x, GROUND.y - FLOOR_HEIGHT * index);
  return { node, area: { x: base.x + node.x, y: base.y + node.y, width: FLOOR_WIDTH, height: FLOOR_HEIGHT } };
}
