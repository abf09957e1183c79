import type { Game } from './Game.ts';
import { Newcomer } from './Newcomer.ts';

const GUIDE = 'src/gamePlay/proxys/renderImpl/sysImple/Managers/guide/Guide.ts';
type GuideModule = typeof import('#features/guide/Guide');

/** Between two things that he does, in ms. */
const PAUSE = 1100;
/** How long he lets the heroes hunt when he is stuck, in ms. */
const REST = 3 * 60_000;
/** The cross of the window of a new level, whose middle may be a reward. */
const LEVEL_UP = 'imgClose';
/** What closes a window that has nothing more to say. */
const WAYS_OUT = ['点击任意区域继续', '确定', '确 定', 'btnClose', 'imgCloseTip'];

/** A new player's evening, by taps alone: he follows the tutorial, fights, and grows when he is beaten. */
export class Evening extends Newcomer {
  /** The rows of the tutorial that he has been shown, and those that ended before he could do them. */
  readonly shown = new Set<number>();
  readonly missed: number[] = [];
  /** Those over which the window of a new level has come. */
  readonly covered = new Set<number>();
  defeats = 0;
  /** Called once for each row, as he is shown it. */
  onStep?: () => Promise<void>;
  /** Called each time that he sees what a row asks for. */
  onWords?: (row: number) => void;
  /** Called in each battle whose victory will bring a lesson. */
  onLesson?: () => Promise<void>;
  /** What he will do before he tries the boss again. */
  private chores: (() => Promise<unknown>)[] = [];
  /** The way out that he has taken last. */
  private wayOut?: string;

  constructor(game: Game) {
    super(game);
    this.sitAt(game);
  }

  /** Goes on at another page. */
  sitAt(game: Game): void {
    this.game = game;
    const { prototype } = (game.module(GUIDE) as GuideModule).Guide;
    const { terminate } = prototype;
    const { missed } = this;
    prototype.terminate = function () {
      if (!this.finished && !this.isDone && this.row.forceGuide) missed.push(this.guideID);
      terminate.call(this);
    };
  }

  /** The last stage that he has won. */
  get cleared(): number {
    return this.game.managers.campaign.huntInfo!.finishedroundindex;
  }

  async playUntil(isReached: () => unknown, what: string, minutes: number): Promise<void> {
    const { time } = this.game.world;
    const end = time.now() + minutes * 60_000;
    while (!isReached()) {
      if (time.now() > end)
        throw this.game.failure(`${what} didn't come in ${minutes} minutes: won ${this.cleared} stages`);
      await this.turn();
    }
  }

  private async turn(): Promise<void> {
    await this.game.pass(PAUSE);
    const { guideManager, levChange, stageField } = this.game.managers;
    const step = guideManager.curGuide?.guideID;
    if (step && levChange.isOpen) this.covered.add(step);
    if (step && this.asked) this.onWords?.(step);
    if (this.sees('jiesuan1')) await this.beaten();
    else if (step && this.asked && !this.shown.has(step)) {
      this.shown.add(step);
      await this.onStep?.();
    } else if (await this.follow()) return;
    else if (stageField.lesson && this.onLesson) await this.onLesson();
    else if (guideManager.isForcing || stageField.chlgInfo) return;
    else if (await this.tapAny(LEVEL_UP, '挑战下一关')) return;
    else if (await this.leaveWindow()) return;
    else if (!guideManager.running) await (this.chores.shift() ?? (() => this.fight()))();
  }

  /** If he is still there, he tries another way: a window may want an answer before it is confirmed. */
  private async leaveWindow(): Promise<boolean> {
    const others = WAYS_OUT.filter((way) => way !== this.wayOut);
    this.wayOut = await this.tapAny(...others, ...WAYS_OUT);
    return this.wayOut !== undefined;
  }

  private async beaten(): Promise<void> {
    this.defeats++;
    this.plan();
    await this.game.tap('btnConfirm');
  }

  private plan(): void {
    // the weakest first, a few levels at a time
    const heroes = [5, 4, 3, 2, 1, 0, 5, 4, 3, 2, 1, 0].map((place) => () => this.raise(place));
    this.chores = [() => this.openChest(), () => this.claimGoal(), () => this.summon(), ...heroes];
  }

  /** Taps one after the other, as long as he finds them and the tutorial has nothing to say. Gives whether he got through. */
  private async walk(...steps: string[]): Promise<boolean> {
    for (const step of steps) {
      if (this.game.managers.guideManager.running || !(await this.tapAny(step))) return false;
      await this.game.pass(PAUSE);
    }
    return true;
  }

  private async fight(): Promise<void> {
    if (!(await this.walk('btnAutoHuting')) || !this.sees('btnChlg')) return;
    if (!this.game.read('btnChlg').includes('级解锁')) await this.walk('btnChlg', 'btnAuto', 'btnSave');
    else this.plan();
  }

  private async openChest(): Promise<void> {
    // only he who has been beaten more than once has learned patience
    if (this.defeats > 1) await this.game.skip(REST);
    await this.walk('btnAutoHuting', 'imgTreasure', 'btnRwd');
    if ((await this.walk('btnQuickHunt')) && this.sees('本次免费')) await this.walk('btnFreeCombat');
  }

  private claimGoal(): Promise<unknown> {
    return this.walk('btnAutoHuting', 'btnGetNoobRwd');
  }

  private async summon(): Promise<void> {
    const TICKET = 320001;
    if ((this.game.bag[TICKET] ?? 0) < 10 || !(await this.walk('btnHome', 'imgSummon', 'btnAdvanceTab', 'btn10')))
      return;
    await this.game.until(() => WAYS_OUT.some((way) => this.sees(way)), 'the heroes');
  }

  /** Those who fight stand first among the heroes. */
  private async raise(place: number): Promise<void> {
    const { game } = this;
    if (!(await this.walk('btnCard')) || place >= game.rows('listPar').length) return;
    await game.row('listPar', place).tap();
    await game.pass(PAUSE);
    const isDue = (button: string) => this.sees(button) && game.hasDot(button);
    if (isDue('btnLevUp')) await this.walk('btnLevUp');
    if (isDue('btnQuaUp')) await this.walk('btnQuaUp', 'btnUp');
  }
}
