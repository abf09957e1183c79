/*
 * Runs the idle fight as a loop that lasts until it is cleaned. While the team walks, a step each
 * frame scrolls the road and brings the wave nearer; when the wave arrives the walk stops and the
 * strikes are played. The time they take decides when the team walks on and when the next wave is
 * spawned. The heroes are chosen once at the start, the monsters anew for each wave. Both stand on
 * places that belong to the view and are used again.
 */
import { battleClock, clock } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TplParser } from '#game/resource/pattern/TplParser';
import { splitAsInt } from '#game/resource/pattern/textLists';
import type { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import type { zhandou1UI } from '#ui/zhandou1UI';
import type { CombatStage } from '../../combat/CombatStage.ts';
import { loadSkillEff } from '../../combat/field/resources.ts';
import { hasLook } from '../../combat/skillRows.ts';
import type { AutoHuntingTpl } from '../AutoHuntingTpl.ts';
import { SpeakBubble } from '../SpeakBubble.ts';
import { huntedMonster, huntingHeroes } from './hunters.ts';
import { anyOf, attackPlaces, PLACES, shuffled } from './huntRules.ts';
import { GROUND_SPEED, type Road } from './Road.ts';
import { Strikes } from './Strikes.ts';

const Parameter = { SPEECH_CHANCE: 306, SPEECH_LINES: 790 };
/**
 * Speeds are in pixels a frame at 60 frames a second, so elapsed ms are divided by this to keep
 * the pace the same at other frame rates.
 */
const FRAME = 1000 / 60;
/** After a stall the walk goes on where it was: no step is longer than so many frames. */
const LONGEST_STEP = 6;
/** In pixels a frame. They run as the heroes do, and the ground comes to meet those. */
const MONSTER_SPEED = 2 * GROUND_SPEED;
/** How long the heroes stand after their last strike, in ms. */
const REST = 1000;
const SPEECH_SECONDS = 3;
/** Down to there a newcomer's goals lie over the fight. */
const SPEECH_TOP = 372;

/** The team walks, a wave of monsters comes to meet it and falls, and the team walks on. */
export class IdleFight {
  /** The stage whose monsters come; none while the field is empty. */
  stageTpl?: AutoHuntingTpl;
  private readonly heroPlaces: CombatStage[];
  private readonly monsterPlaces: CombatStage[];
  private readonly strikes: Strikes;
  private readonly waveStart: number;
  private heroes: CombatStage[] = [];
  /** The monsters that are walking in. */
  private wave?: CombatStage[];
  private bubble?: SpeakBubble;

  constructor(
    private readonly view: zhandou1UI,
    private readonly road: Road,
  ) {
    const placesOf = (side: 'Self' | 'Tar') =>
      PLACES.map((index) => {
        // The cast only satisfies the type checker, which needs one literal name; at run time the
        // index goes from 0 to 8.
        const place = view[`box${side}Stage${index as 0}`];
        place.index = index;
        place.checkInit(side === 'Tar');
        return place;
      });
    this.heroPlaces = placesOf('Self');
    this.monsterPlaces = placesOf('Tar');
    this.strikes = new Strikes(view);
    this.waveStart = view.boxTargetStage.x;
    this.clean();
  }

  /**
   * Expects a clean field: it neither empties places nor cancels timers of a fight that is still
   * running.
   */
  start(stageTpl: AutoHuntingTpl): void {
    this.stageTpl = stageTpl;
    this.heroes = huntingHeroes().map((hero) => {
      if (hasLook(hero.huntSkill)) loadSkillEff(hero.huntSkill, true);
      return put(hero, this.heroPlaces);
    });
    this.walkOn();
    clock.once(this.pause(), this, this.spawnWave);
  }

  /**
   * Both clocks have to be cancelled: the steps and the first wave are booked on one, the end of a
   * fight and later waves on the other. A wave that came after this would read a stage that is
   * gone.
   */
  clean(): void {
    clock.cancelAll(this);
    battleClock.cancelAll(this);
    this.strikes.clear();
    for (const place of [...this.heroPlaces, ...this.monsterPlaces]) {
      place.removeCret();
      place.visible = false;
    }
    this.hush();
    this.heroes = [];
    this.wave = undefined;
    this.stageTpl = undefined;
  }

  /** How long the road stays empty, in ms. */
  private pause(): number {
    // The stage lists seconds, of which one is drawn each time; an empty list means no pause.
    return 1000 * (anyOf(this.stageTpl!.refTime) ?? 0);
  }

  private walkOn(): void {
    for (const { model } of this.heroes) model?.toRun();
    clock.frameLoop(1, this, this.step);
  }

  private step(): void {
    const { boxTargetStage, boxRanged } = this.view;
    // A stall of 500 ms would be 30 frames, but counts as 6: the monsters then move 28.8 pixels
    // instead of 144.
    const frames = Math.min(clock.delta / FRAME, LONGEST_STEP);
    this.road.scroll(frames);
    if (!this.wave) return;
    // The whole box of monsters moves, not each by itself. It stops exactly at the meeting point,
    // however long the step was.
    boxTargetStage.x = Math.max(boxRanged.x, boxTargetStage.x - MONSTER_SPEED * frames);
    if (boxTargetStage.x <= boxRanged.x) this.meet(this.wave);
  }

  private spawnWave(): void {
    const { heroes } = this;
    // There are at most as many monsters as heroes. Heroes at 0, 3 and 7 allow six places, of
    // which three are drawn.
    const places = shuffled(attackPlaces(heroes.map(({ index }) => index))).slice(0, heroes.length);
    // A monster without a row leaves its place empty. Even a wave of none is a list, so it walks
    // in, is met, and the loop goes on.
    this.wave = places.flatMap((place) => {
      const monster = huntedMonster(anyOf(this.stageTpl!.monIDs) ?? 0, place);
      return monster ? put(monster, this.monsterPlaces) : [];
    });
    for (const monster of this.wave) {
      monster.moving = true;
      monster.model?.toRun();
    }
    this.view.boxTargetStage.x = this.waveStart;
  }

  private meet(wave: readonly CombatStage[]): void {
    // Forgetting the wave and stopping the steps makes sure that it is met once, and that the
    // ground rests during the strikes.
    this.wave = undefined;
    clock.cancel(this, this.step);
    const rested = this.strikes.play(this.heroes, wave) + REST;
    battleClock.once(rested, this, this.endWave);
    // The pause counts from when the team walks on. If strikes take 4000 ms and the pause is 2000,
    // they walk at 5000 and the wave comes at 7000.
    battleClock.once(rested + this.pause(), this, this.spawnWave);
  }

  private endWave(): void {
    // The chance is in percent.
    if (Math.random() * 100 <= TplParser.getIns().getGpV(Parameter.SPEECH_CHANCE)) this.speak();
    this.walkOn();
  }

  private speak(): void {
    const hero = anyOf(this.heroes);
    const line = anyOf(splitAsInt(TplParser.getIns().getGpS(Parameter.SPEECH_LINES), '|'));
    if (!hero?.model || !line) return;
    const { boxWordLayer } = this.view;
    const { x, y } = hero.root.toNode({ x: 0, y: -hero.model.bodyHeight }, boxWordLayer);
    const forget = () => {
      this.bubble = undefined;
    };
    this.hush();
    this.bubble = SpeakBubble.getBubble('img_bubble1.png', 0, 26, 10, '23,26,41,51');
    this.bubble.showBubble(StrTools.toStr(line), boxWordLayer, x, y, forget, SPEECH_SECONDS);
    // Keeps the top of the bubble from rising above the limit, even over a tall hero.
    this.bubble.y = Math.max(y, SPEECH_TOP + this.bubble.pivotY);
  }

  private hush(): void {
    this.bubble?.terminate();
    this.bubble = undefined;
  }
}

function put(cret: Cret, places: readonly CombatStage[]): CombatStage {
  // The creature's own index chooses its place, so it has to be set before.
  const place = places[cret.index]!;
  place.attachCret(cret, true);
  place.visible = true;
  return place;
}
