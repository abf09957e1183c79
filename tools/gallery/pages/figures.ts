/*
 * Stages two fighters: one chosen from a list, the other always the same partner. Each Fighter
 * ties a figure to its statuses and its bar, and the bar's value is the only record of its life.
 * strike() moves the attacker and schedules suffer() on the other, which lowers the bar and calls
 * fall() when it is empty. open() wires lists and buttons to these methods; choosing a figure
 * replaces role and cret, while the Fighter itself and its bar stay.
 */
import { BitmapLabel, battleClock, ease, type Point, type ProgressBar, type Sprite } from '#engine';
import { FeatureTpl } from '#features/feature/FeatureTpl';
import { CardTpl } from '#game/resource/pattern/CardTpl';
import { Fashiontpl } from '#game/resource/pattern/Fashiontpl';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import { CombatTween } from '#gamePlay/proxys/avatarImpl/animation/CombatTween';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerRole } from '#gamePlay/proxys/avatarImpl/role/PlayerRole';
import { Cret, StatusChange } from '#gamePlay/proxys/logicImpl/Cret';
import { galleryFiguresUI } from '#ui/galleryFiguresUI';

/** Heroes, monsters, bosses and sacred beasts: their first and last numbers. */
const KINDS = [
  [2101, 2712],
  [5001, 5032],
  [5101, 5110],
  [5201, 5206],
] as const;
/** Fire, poison, ice, stars before the eyes, a shield, and life as a frog. */
const STATES = [3031, 3032, 3034, 3035, 3007, 3055];
/** A stump that has been hit by everybody, and never minded. */
const PARTNER = 5013;
const TITLES = 10;
const PLACES: readonly [Point, Point] = [
  { x: 232, y: 712 },
  { x: 548, y: 712 },
];
/** How long the way to the other one takes. */
const STEP = 160;
/** When in a blow the weapon lands. */
const LANDS = 0.6;
const BLOOD = { slash: 31062, smash: 31064 };

/** One of the two who stand there. */
class Fighter {
  role!: PlayerRole;
  cret!: Cret;
  private readonly bar: ProgressBar;
  private readonly side: 0 | 1;
  private readonly stage: Sprite;

  constructor(stage: Sprite, bar: ProgressBar, side: 0 | 1) {
    this.stage = stage;
    this.bar = bar;
    this.side = side;
  }

  /**
   * Replaces the figure. The bar hangs on the former role, so it moves to the stage first, lest it
   * go along when that role is disposed of. On the first call there is no role yet.
   */
  become(sign: number, title = 0): void {
    this.stage.addChild(this.bar);
    this.role?.dispose();
    const cret = new Cret(sign);
    const { arModels } = cret.feature.Feature;
    this.role = this.stage.addChild(
      AvatarProxy.getPlayerRole({ cret, arModels, combat: true, dir: this.side, point: PLACES[this.side] }),
    );
    this.cret = cret;
    cret.model = this.role;
    this.role.addStarEff(FeatureTpl.get(sign)?.effStr);
    this.role.changeTitle(title);
    // The bar sits above the head, higher if a title needs the room: with a body of 200, at -280
    // instead of -246.
    this.role.addChild(this.bar).pos(0, -this.role.bodyHeight - (title ? 80 : 46));
    this.bar.value = 1;
    this.role.on('press', this, () => this.role.startDrag());
  }

  /** Steps up to the other, strikes, and goes back. */
  strike(other: Fighter, motion: string, damage: number): void {
    const { role } = this;
    // The dead don't strike, and if the motion can't be played there is no blow either.
    if (role.dead || !role.gotoAndPlay(false, motion)) return;
    const time = role.durationOf(motion);
    // Read before the first tween moves the figure, as this is where it returns to.
    const home = { x: role.x, y: role.y };
    // Widths of 100 and 140 give a reach of 132. The attacker stops so far to the left of somebody
    // on its right, and the other way round.
    const reach = (role.area.width + other.role.area.width) * 0.55;
    const towards = other.role.x > role.x ? -reach : reach;
    this.stage.addChild(role);
    CombatTween.to<Sprite>(role, { x: other.role.x + towards, y: other.role.y }, STEP, ease.quadOut);
    // With a motion that lasts 1000, the damage comes at 600.
    battleClock.alsoOnce(time * LANDS, other, other.suffer, damage);
    CombatTween.to<Sprite>(role, home, STEP, ease.quadInOut, undefined, time);
  }

  suffer(damage: number): void {
    const { role, bar } = this;
    // The blow arrives later than it was struck, and its target may have fallen meanwhile.
    if (role.dead) return;
    const middle = { x: role.x, y: role.y - role.bodyHeight / 2 };
    // A plain attack of 0.15 stays light, a skill of 0.35 is heavy; that decides the blood and the
    // font.
    const heavy = damage > 0.2;
    ResGetTools.playComBatSkEffect(this.stage, heavy ? BLOOD.smash : BLOOD.slash, 'texiao')?.pos(middle.x, middle.y);
    // Damage is a share of the bar, and the factor only makes it look like a fight: 0.35 shows as
    // -15123.
    this.fly(heavy ? 'num_baoji' : 'num_shanghai', Math.round(-damage * 43_210), middle);
    // Stops at zero, so three skills of 0.35 take a full bar to 0.65, 0.3 and 0.
    bar.value = Math.max(0, bar.value - damage);
    if (bar.value) role.gotoAndPlay(false, MotionCfg.BEATEN, true);
    else this.fall();
  }

  /** Takes on a status, once more if it stacks, or gets rid of it. */
  take({ id, stackableEff }: StatusTpl): void {
    const { cret } = this;
    const times = this.timesOf(id);
    // The commas tell how often a status stacks: 'a,b,c' allows three, an empty text still one.
    // The choice after the last removes them all.
    if (times < stackableEff.split(',').length) {
      const entry = {
        detailonlyid: 10 * id + times,
        dwStatusId: id,
        dwLevel: 1,
        changeType: StatusChange.ADDED,
        cd: -1,
      };
      cret.attachState(entry, true);
    } else for (let i = 0; i < times; i++) cret.deleteStatus(10 * id + i, true);
  }

  timesOf(status: number): number {
    return this.cret.stateSumArr.find(({ id }) => id === status)?.arr.length ?? 0;
  }

  /**
   * Works as a switch: the living falls with an empty bar, the dead rises with a full one.
   * suffer() gets here only with the living, so there it always means death.
   */
  fall(): void {
    this.role.dead = !this.role.dead;
    this.bar.value = Number(!this.role.dead);
  }

  private fly(font: string, number: number, { x, y }: Point): void {
    const label = this.stage.addChild(new BitmapLabel());
    label.font = font;
    label.text = number;
    label.anchorX = 0.5;
    label.pos(x, y - 60);
    label.scale = 1.5;
    CombatTween.to<Sprite>(label, { scale: 1 }, 160, ease.backOut);
    // Rises and fades once the number has shrunk to its size, and then removes the label.
    CombatTween.to<Sprite>(label, { y: y - 170, alpha: 0 }, 500, ease.quadIn, () => label.destroy(), 450);
  }
}

export const title = '英雄';
export const about = 'PlayerRole';
export const icon = 'dock-heroes';

export function open(): Sprite {
  const view = new galleryFiguresUI();
  const own = new Fighter(view.boxStage, view.proOwn, 0);
  const foe = new Fighter(view.boxStage, view.proFoe, 1);
  const skins = Fashiontpl.all;
  const states = STATES.map((id) => StatusTpl.get(id)![1]!);
  // A ring of models whose first entry is the one on show.
  let looks: number[] = [];

  const { listWho, listStates, tabKind } = view;
  const showStates = () => {
    listStates.array = states.map(({ id, icon, name }) => {
      const times = own.timesOf(id);
      return { icon: `icon/${icon}`, name: times > 1 ? `${name}×${times}` : name, held: times > 0 };
    });
  };

  listWho.selectHandler = (index) => {
    const card = listWho.getItem(index) as { card: CardTpl } | undefined;
    if (!card) return;
    const { sign, name, uiModel } = card.card;
    view.labName.text = String(name);
    // The figure's own model comes first, then its skins. Without a skin there is nothing to
    // change to, and the button is disabled.
    looks = [uiModel, ...skins.filter((skin) => skin.sign === sign).map((skin) => skin.modelUI)];
    view.btnLook.disabled = looks.length < 2;
    // Titles run from 1 to 10 and start over: index 9 gets 10, index 10 gets 1.
    own.become(sign, (index % TITLES) + 1);
    showStates();
  };
  const showKind = () => {
    const [first, last] = KINDS[tabKind.selectedIndex]!;
    const cards = CardTpl.all.filter(({ sign }) => sign >= first && sign <= last);
    listWho.array = cards.map((card) => ({ card, icon: `icon/${card.icon}` }));
    // The detour over -1 makes the first entry a new choice even if the former kind had it
    // selected too. No item belongs to -1, so the handler returns early.
    listWho.selectedIndex = -1;
    listWho.selectedIndex = 0;
  };

  listStates.selectHandler = (index) => {
    // Clearing the selection below would otherwise count as a choice too; it is cleared so that
    // the same status can be chosen again.
    if (index < 0) return;
    own.take(states[index]!);
    listStates.selectedIndex = -1;
    showStates();
  };

  view.btnAttack.on('tap', own, () => own.strike(foe, 'attack', 0.15));
  view.btnSkill.on('tap', own, () => own.strike(foe, 'skill', 0.35));
  view.btnBeaten.on('tap', foe, () => foe.strike(own, 'attack', 0.15));
  view.btnRun.on('tap', own, () => (own.role.doll.motion === 'run' ? own.role.toStand() : own.role.toRun()));
  view.btnDie.on('tap', own, () => own.fall());
  view.btnLook.on('tap', own, () => {
    // Turns the ring by one: a, b, c becomes b, c, a.
    looks.push(looks.shift()!);
    own.role.changeModel({ type: 0, model: looks[0]! });
  });

  tabKind.on('change', own, showKind);
  foe.become(PARTNER);
  tabKind.selectedIndex = 0;
  return view;
}
