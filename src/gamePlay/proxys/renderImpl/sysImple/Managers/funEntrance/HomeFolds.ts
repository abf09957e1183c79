import { ease, type Sprite, stopTweens, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { zhujiemian3UI } from '#ui/zhujiemian3UI';
import { RDBinder } from '../redDot/RDBinder.ts';
import { dotsOf } from './homeWays.ts';

const MOVE = 300;
/** Where the everyday buttons go when they are put away, and where the grid stands and goes. */
const PUT_AWAY = { across: 350, down: 119 };
const GRID = { shown: 88, hidden: -500 };
const CORD = { rest: 64, pulled: 104 };
/** Where a thumb finds the cord, which is smaller than that. */
const GRIP = { x: -16, y: -6, width: 58, height: 54 };

/** What the player can put away on the main screen: the everyday buttons, and the grid of buttons by its cord. */
export class HomeFolds {
  private readonly view: zhujiemian3UI;
  private readonly _boxLDHX: number;
  private readonly _boxLDVY: number;
  private _boxLDVis = true;
  private _actVis = true;

  constructor(view: zhujiemian3UI) {
    this.view = view;
    this._boxLDHX = view.boxLDH.x;
    this._boxLDVY = view.boxLDV.y;
    const { btnActPanel } = view;
    const drop = CORD.pulled - CORD.rest;
    btnActPanel.hitArea = GRIP;
    btnActPanel.on('press', this, () => {
      // it slips away beneath the finger, which still holds it
      btnActPanel.hitArea = { ...GRIP, y: GRIP.y - drop, height: GRIP.height + drop };
      this.pull(CORD.pulled, 50);
    });
    btnActPanel.on('release', this, () => this.letGo(() => this.turn()));
    btnActPanel.on('out', this, () => this.letGo());
    RDBinder.follow(this, this.showNews);
  }

  /** Whether the everyday buttons are out. Put away, they leave a dot if one of them has something new. */
  get BoxLDVis(): boolean {
    return this._boxLDVis;
  }
  set BoxLDVis(out: boolean) {
    if (out === this._boxLDVis) return;
    this._boxLDVis = out;
    const { boxLDH, boxLDV, btnExpend } = this.view;
    this.showNews();
    btnExpend.rotation = out ? 0 : 45;
    slide(boxLDH, { x: out ? this._boxLDHX : PUT_AWAY.across }, out);
    slide(boxLDV, { y: out ? this._boxLDVY : PUT_AWAY.down }, out);
  }

  /** Whether the grid of buttons is there. Put away, it leaves a dot as well. */
  get ActVis(): boolean {
    return this._actVis;
  }
  set ActVis(shown: boolean) {
    if (shown === this._actVis) return;
    this._actVis = shown;
    const { boxLT1, boxTipAct, btnActPanel } = this.view;
    boxTipAct.visible = !shown;
    boxLT1.visible = true;
    // at once: a picture that changed only after the slide would come beneath a finger that pulls again
    btnActPanel.skin = getFullResUrl('uiACBase', shown ? 'sbtn_shouqi.png' : 'sbtn_zhankai.png');
    tween<Sprite>(boxLT1, { y: shown ? GRID.shown : GRID.hidden, alpha: shown ? 1 : 0 }, MOVE, {
      replace: true,
      onDone: () => {
        // a large grid would still lie over the city, and take its taps
        boxLT1.visible = shown;
      },
    });
  }

  /** Brings back what holds this button, if it has been put away. */
  bringOut(button: Sprite): void {
    const { boxLDH, boxLDV, boxLT1 } = this.view;
    if (boxLDH.contains(button) || boxLDV.contains(button)) this.BoxLDVis = true;
    else if (boxLT1.contains(button)) this.ActVis = true;
  }

  /** One dot stands for all that are put away, also for those that are lit later. */
  private showNews(): void {
    const { boxLT1, boxTip, imgTipActPanel, imgTipMail, imgTipFriend, imgTipRank, imgTipVideo, imgTipDailyTask } =
      this.view;
    const everyday = [imgTipMail, imgTipFriend, imgTipRank, imgTipVideo, imgTipDailyTask];
    boxTip.visible = !this._boxLDVis && everyday.some((dot) => dot.visible);
    imgTipActPanel.visible = dotsOf(this.view).some((dot) => dot.visible && boxLT1.contains(dot));
  }

  private letGo(onDone?: () => void): void {
    this.view.btnActPanel.hitArea = GRIP;
    this.pull(CORD.rest, 100, onDone);
  }

  private pull(y: number, ms: number, onDone?: () => void): void {
    tween<Sprite>(this.view.btnActPanel, { y, scaleX: 1 }, ms, { replace: true, onDone });
  }

  /** The cord swings around once. */
  private turn(): void {
    const { btnActPanel } = this.view;
    tween<Sprite>(btnActPanel, { scaleX: 0 }, 100, {
      onDone: () => tween<Sprite>(btnActPanel, { scaleX: 1 }, 100),
    });
  }
}

function slide(box: Sprite, to: { x: number } | { y: number }, out: boolean): void {
  stopTweens(box);
  box.visible = true;
  tween<Sprite>(box, { ...to, alpha: out ? 1 : 0 }, MOVE, {
    ease: ease.linear,
    onDone: () => {
      box.visible = out;
    },
  });
}
