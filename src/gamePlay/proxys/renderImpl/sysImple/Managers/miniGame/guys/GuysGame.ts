/*
 * Plays one level as a queue of events. `initGame` reads the level's text and lays out the track,
 * but nothing moves until `startGame` drives the level's clock. From there `nextEvent` takes one
 * event at a time, and what happens on its arrival leads back to `nextEvent`: gates at once,
 * fights after their last tick, the roulette once the host has called `rotteRes`. The boss breaks
 * this chain and ends the level through the host, as does a lost fight.
 */
import { Clock, type Goals, type Sprite, seenClock, type Tween, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { dianbingUI } from '#ui/dianbingUI';
import { GuysModelTpl } from '../tpl/GuysModelTpl.ts';
import type { GuysTpl } from '../tpl/GuysTpl.ts';
import {
  type FightEvent,
  type GateEvent,
  GuysEvent,
  type RotteEvent,
  type Segment,
  type TrackEvent,
} from './GuysEvent.ts';
import type { GuysModel } from './GuysModel.ts';
import { fightOf, roundBoss, roundMon } from './guysRules.ts';
import { GuysMonsTrigger, GuysOptTrigger, GuysRotteTrigger } from './triggers.ts';

/** Each event has a tile of the track, which passes in `EVENT_T` ms. */
const TILE = 1164;
const WAY = 1163;
const EVENT_T = 3000;
/** Beside the lanes, on either side. */
const VERGE = 100;
const PLAYER_Y = 955;
const BUTTONS = 330;
const DASH_T = 300;
const TICK = 500;
const FADE_T = 500;
/** Where the boss waits on the last tile, how much earlier the track stops for him, and where the player meets him. */
const BOSS = { y: 771, short: 250, meetY: 650, modelNum: 9999, fallT: 1000 };
const USUAL_HEIGHT = 1334;

const changeOf = (id: number) => GuysModelTpl.get(id);

/** What the game leaves to the windows around it. */
interface Host {
  /** Ends in `rotteRes`. */
  spin(event: RotteEvent): void;
  gameOver(won: boolean): void;
}

/** Runs a level on the runner's view: one event after the other comes down the track. */
export class GuysGame {
  /** All that moves runs on this, so that a pause holds all of it. Each level has a new one. */
  private timer = new Clock();
  /**
   * The latest movement only. One starts when the former is done, so this is all that `endGame`
   * has to stop.
   */
  private movement?: Tween;
  private level!: GuysTpl;
  private queue: TrackEvent[] = [];
  private trigger?: Sprite;
  private lane = 0;
  /** Of the view, when the level began. */
  private height = USUAL_HEIGHT;
  private fighting = false;

  constructor(
    private readonly view: dianbingUI,
    private readonly host: Host,
  ) {}

  private get player(): GuysModel {
    return this.view.boxModel;
  }

  initGame(level: GuysTpl): void {
    const { view } = this;
    // A level can be restarted while it runs or is paused. Resuming comes second because `endGame`
    // replaces the clock, and it also resets the picture on the pause button.
    this.endGame();
    this.gameResume();
    this.level = level;
    this.queue = level.events.split(':').map((text) => GuysEvent.queryEvent(text, (id) => changeOf(id)?.name ?? ''));
    // one tile more lies below the view, which may become higher
    const tiles = [...this.queue.map(() => ({})), {}];
    view.listBg.height = TILE * tiles.length;
    view.listBg.array = tiles;
    this.height = view.height;
    // The track starts far up and moves down. Five events at a height of 1334 give 1334 - 5 * 1164
    // = -4486, which leaves only the extra tile below the lower edge.
    view.boxBg.y = this.height - TILE * this.queue.length;
    view.on('resize', this, this.placeButtons);
    this.placeButtons();
    view.boxOper.mouseEnabled = true;
    const { hp, atk, modelNum, model, lineNum } = level;
    this.player.dataSource = { hp, atk, modelNum, modelid: model, isPlayer: true };
    // The middle lane, or the one left of the middle if their number is even: 1 of 0 to 2, but 1
    // of 0 to 3.
    this.setPlayerPos(Math.floor((lineNum - 1) / 2));
  }

  private placeButtons(): void {
    this.view.boxOper.y = this.view.height - BUTTONS;
  }

  startGame(): void {
    // like a battle, it stands still while nobody sees the page
    seenClock.frameLoop(1, this, () => this.timer.advance(seenClock.delta));
    this.nextEvent();
  }

  endGame(): void {
    seenClock.cancelAll(this);
    this.movement?.stop();
    this.timer.cancelAll(this);
    this.timer = new Clock();
    // A fight that is broken off never reaches the tick that clears this, and the next level would
    // ignore the lane buttons.
    this.fighting = false;
    this.removeTrigger();
    // Sets the troop to 0, which removes its figures.
    this.player.dispose();
  }

  turnLeft(): void {
    if (!this.fighting) this.setPlayerPos(this.lane - 1);
  }

  turnRight(): void {
    if (!this.fighting) this.setPlayerPos(this.lane + 1);
  }

  pauseOrResume(): void {
    this.setPaused(this.timer.scale > 0);
  }

  gamePause(): void {
    this.setPaused(true);
  }

  gameResume(): void {
    this.setPaused(false);
  }

  /**
   * Relies on the roulette's trigger still being there, so it may be called only as the answer to
   * `spin`. A troop of 40 becomes 80 with ×2 and 50 with +10.
   */
  rotteRes({ type, val1 }: Segment): void {
    const { player, trigger } = this;
    player.hp = type ? player.hp * val1 : player.hp + val1;
    this.move(trigger!, { alpha: 0 }, FADE_T, () => this.nextEvent());
  }

  private setPaused(paused: boolean): void {
    this.timer.scale = paused ? 0 : 1;
    this.view.btnPause.skin = getFullResUrl('uiAtlasClip', 'dianbing', paused ? 'sbtn_ks.png' : 'sbtn_zt.png');
  }

  private setPlayerPos(lane: number): void {
    const { lineNum } = this.level;
    // A step beyond the outermost lane is ignored.
    if (lane < 0 || lane >= lineNum) return;
    this.lane = lane;
    // With a content 800 wide and three lanes, each is (800 - 200) / 3 = 200 wide, and their
    // centres lie at 200, 400 and 600.
    const width = (this.view.boxContent.width - 2 * VERGE) / lineNum;
    this.player.pos(VERGE + (lane + 0.5) * width, PLAYER_Y);
  }

  // ---- events ----

  private nextEvent(): void {
    this.removeTrigger();
    // An empty queue, the end mark and an unknown event all start nothing. A level is won by
    // beating the boss, not by running out of events.
    const event = this.queue.shift();
    if (event?.type === GuysEvent.E_OPT) this.bring(new GuysOptTrigger(event.opts), () => this.exeOpt(event));
    else if (event?.type === GuysEvent.E_ROTTE) this.bring(new GuysRotteTrigger(), () => this.host.spin(event));
    else if (event?.type !== GuysEvent.E_FIGHT) return;
    else if (event.monType === GuysEvent.BOSS) this.bringBoss(event);
    else this.bringMonsters(event);
  }

  private bring(trigger: Sprite, arrived: () => void): void {
    const { boxBg } = this.view;
    this.trigger = boxBg.addChild(trigger);
    // Undoes the offset of the box it sits in: at -4486 the trigger gets 4486 and so starts at the
    // top of the screen, then comes down with the track.
    trigger.y = -boxBg.y;
    this.move(boxBg, { y: boxBg.y + WAY }, EVENT_T, arrived);
  }

  private exeOpt({ opts }: GateEvent): void {
    const { player } = this;
    // The lane is the index into the options, in the same shuffled order as the gate shows them. A
    // lane without an option changes nothing.
    const { type, value = 0 } = opts[this.lane] ?? {};
    if (type === GuysEvent.HP_ADD) player.hp += value;
    else if (type === GuysEvent.HP_MUL) player.hp *= value;
    const change = type === GuysEvent.TRANS && changeOf(value);
    if (change) {
      player.modelID = change.model;
      // Adds up over several transformations, whereas the look is replaced.
      player.atk += change.atkAdd;
    }
    this.nextEvent();
  }

  private bringMonsters({ hp, atk, model }: FightEvent): void {
    const trigger = new GuysMonsTrigger({ hp, atk, modelid: model, modelNum: this.level.modelNum });
    const { enemy } = trigger;
    this.bring(trigger, () => {
      // they can't be dodged
      this.fighting = true;
      for (const figure of enemy.figures) figure.dash(DASH_T);
      // The goal is read once, so the player must already be held in the lane here.
      this.move(enemy, { x: this.player.x }, DASH_T, () => this.exeFight(enemy, roundMon, () => this.nextEvent()));
    });
  }

  private bringBoss({ hp, atk, model }: FightEvent): void {
    const { view, player } = this;
    const { bossName } = this.level;
    const trigger = new GuysMonsTrigger({ hp, atk, modelid: model, modelNum: BOSS.modelNum, bossName, max: hp });
    this.trigger = view.imgBoss1.addChild(trigger);
    trigger.y = BOSS.y;
    // A higher view has a shorter way: 1163 - 250 = 913 at the usual height, but 1163 - 166 - 250
    // = 747 at 1500. The time shrinks with it, to about 2053 ms for 913.
    const way = WAY - (this.height - USUAL_HEIGHT) - BOSS.short;
    const beaten = () => this.timer.once(BOSS.fallT, this, () => this.host.gameOver(true));
    this.move(view.boxBg, { y: view.boxBg.y + way }, (EVENT_T / USUAL_HEIGHT) * way, () => {
      const x = view.boxContent.width / 2;
      // `fighting` is set only when the blows begin, so the buttons are shut off for the walk to
      // the middle. `initGame` turns them on again.
      view.boxOper.mouseEnabled = false;
      // The walk takes 900 ms from 200 away, and still 100 ms if the player is in the middle
      // already.
      const ms = 4 * Math.abs(player.x - x) + 100;
      this.move(player, { x, y: BOSS.meetY }, ms, () => this.exeFight(trigger.enemy, roundBoss, beaten));
    });
  }

  private exeFight(enemy: GuysModel, ticks: number, won: () => void): void {
    const { player, timer } = this;
    // The outcome is settled before the first blow; the ticks only play it back. The course has at
    // least one entry, so the first `shift` finds something.
    const course = fightOf(player, enemy, ticks);
    const both = (state: 0 | 1) => {
      player.state = state;
      enemy.state = state;
    };
    const tick = () => {
      both(0);
      [player.hp, enemy.hp] = course.shift()!;
      if (course.length) return both(1);
      timer.cancel(this, tick);
      this.fighting = false;
      // Checked before the win, so a fight in which both fall is lost.
      if (player.hp <= 0) return this.host.gameOver(false);
      // `nextEvent` would do this too, but after a boss it isn't called.
      this.removeTrigger();
      won();
    };
    this.fighting = true;
    both(1);
    timer.loop(TICK, this, tick);
  }

  private move(what: Sprite, goals: Goals<Sprite>, ms: number, onDone: () => void): void {
    this.movement = tween(what, goals, ms, { clock: this.timer, onDone });
  }

  private removeTrigger(): void {
    this.trigger?.destroy();
    this.trigger = undefined;
  }
}
