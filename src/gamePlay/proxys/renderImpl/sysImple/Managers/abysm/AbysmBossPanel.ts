/*
 * Lets the player put together a fight against a floor's boss and shows what it would bring.
 * `showMe` must come first, as it sets the stage and the server's record that `draw` reads. Taps
 * change `lev` or `chosen`, and each change redraws, so stars and rewards follow the choice at
 * once. Nothing is sent until the fight button hands both to the manager.
 */
import type { stAbyssLevelInfo } from '#game/kyr/netconnection/command';
import { shenyuanhuilang2UI } from '#ui/shenyuanhuilang2UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { AbysmTpl } from './AbysmTpl.ts';
import { starReward, TOP_BOSS_LEVEL, TOP_STARS } from './abysmRules.ts';
import { openFormatFor, showBoss } from './stageViews.ts';

/** The boss of a floor. Each level of difficulty and each buff that the player grants him is a star. */
export class AbysmBossPanel extends ManagerBase<shenyuanhuilang2UI> {
  private stage!: AbysmTpl;
  private info!: stAbyssLevelInfo;
  private lev = 0;
  private chosen = new Set<number>();

  constructor() {
    super(shenyuanhuilang2UI, { free: true });
  }

  /** It begins with the choice of the last fight. */
  showMe(stage: AbysmTpl, info: stAbyssLevelInfo): void {
    this.stage = stage;
    this.info = info;
    // A copy, so that ticking buffs here leaves the server's record as it is.
    this.chosen = new Set(info.buffindex);
    this.choose(info.bossdifficulty);
    this.openMe();
  }

  override initManager(): void {
    // his line-up is saved above it
    this.listen(CardCmd.FORMAT_REFRESH, this.redraw);
  }

  override initPanel(): void {
    const { view } = this;
    view.imgLeft.on('tap', this, () => this.choose(this.lev - 1));
    view.imgRight.on('tap', this, () => this.choose(this.lev + 1));
    view.btnWipe.on('tap', this, () => openFormatFor(this.stage));
    view.btnCha.on('tap', this, () => {
      SysRef.abysmManager.fight(
        this.stage,
        this.lev,
        [...this.chosen].sort((a, b) => a - b),
      );
    });
  }

  private choose(lev: number): void {
    // Kept within 0 and `TOP_BOSS_LEVEL`: a step left from 0 stays at 0, a step right from 3 stays
    // at 3.
    this.lev = Math.max(0, Math.min(TOP_BOSS_LEVEL, lev));
    this.redraw();
  }

  private toggle(index: number): void {
    // `delete` returns false if the buff wasn't chosen, and then it is added.
    if (!this.chosen.delete(index)) this.chosen.add(index);
    this.redraw();
  }

  override draw(): void {
    const { view, stage, lev, chosen } = this;
    const { buff, bossstar } = this.info;
    // Level 2 with three buffs makes 5 stars. After a best of 4, `starReward` counts one new star,
    // without the reward for the first.
    const stars = lev + chosen.size;
    view.labTitle.text = stage.name;
    view.labName.text = showBoss(view.boxBoss, stage);
    view.labLev.text = lev;
    view.imgLeft.visible = lev > 0;
    view.imgRight.visible = lev < TOP_BOSS_LEVEL;
    // `val1` is the key by which a buff is chosen and sent; `val2` and `val3` are the status and
    // its level.
    view.listBuff.array = buff.map(({ val1, val2, val3 }) => ({
      id: Number(val2),
      level: Number(val3),
      chosen: chosen.has(Number(val1)),
      toggle: () => this.toggle(Number(val1)),
    }));
    view.listStar.Star = stars;
    view.boxStarRwd.visible = bossstar < TOP_STARS;
    view.listRwd1.visible = stars > 0;
    view.listRwd1.array = starReward(stage, stars, bossstar);
    view.labNoStars.visible = stars <= bossstar;
    const hasGet = SysRef.abysmManager.isClear(stage);
    view.listRwd.array = stage.rwdArr.map((item) => ({ ...item, hasGet }));
    view.btnCha.gray = !SysRef.abysmManager.canFight(stage);
  }
}
