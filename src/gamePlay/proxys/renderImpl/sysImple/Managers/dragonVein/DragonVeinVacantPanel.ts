import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { longmai2UI } from '#ui/longmai2UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { MineParam } from './DragonVeinCmd.ts';
import { rateAt } from './mineRules.ts';
import { ATLAS, diggingOf, holderOf, type Mine, nameOfHolder, param, yieldTicker } from './mineView.ts';

interface MineList {
  data: { mineinfos: readonly Mine[] };
  /** They are the player's, or one enemy's; otherwise a search has found them. */
  isMy?: boolean;
  guard?: boolean;
}

/** A list of mines. */
export class DragonVeinVacantPanel extends TipsBase<longmai2UI, MineList> {
  constructor() {
    super(longmai2UI, { atlas: ATLAS });
  }

  updateMine(changed: Mine): void {
    if (this.isOpenOrComing)
      this.show(this._info.data.mineinfos.map((mine) => (mine.mineId === changed.mineId ? changed : mine)));
  }

  /** One of the player's mines is full, or has been taken. */
  updateOwn(mines: readonly Mine[]): void {
    if (this.isOpenOrComing && this._info.isMy && !this._info.guard) this.show(mines);
  }

  /** The search has been repeated. */
  updateFound(mines: readonly Mine[]): void {
    if (this.isOpenOrComing && this.isFound) this.show(mines);
  }

  /** Others take the mines that were free. What becomes of the player's own comes as news. */
  override askAnew(): void {
    if (this.isFound) SysRef.dragonVeinManager.search();
  }

  private get isFound(): boolean {
    return !this._info.isMy && !this._info.guard;
  }

  private show(mineinfos: readonly Mine[]): void {
    this.renew({ ...this._info, data: { mineinfos } });
  }

  override afterOpen(): void {
    super.afterOpen();
    yieldTicker.join(this, () => this.renderInfo());
  }

  override renderInfo(): void {
    const { view } = this;
    const { data, isMy = false, guard = false } = this._info;
    const mines = [...data.mineinfos].sort((a, b) => a.mineId - b.mineId);
    const enemy = guard && mines[0] && holderOf(mines[0]);
    view.listVacant.array = mines;
    view.boxEmptyTip.visible = mines.length === 0;
    view.boxGuard.visible = guard;
    view.labGuardName.text = enemy ? nameOfHolder(enemy) : '';
    view.imgAllTitle.visible = view.labHint.visible = !guard && !isMy;
    view.imgMyTitle.visible = view.boxEficiency.visible = isMy;
    view.labEficiency.text = String(mines.reduce((sum, mine) => sum + rateAt(serverTime(), diggingOf(mine), param), 0));
    view.labMaxOccupy.text = String(Math.max(0, param(MineParam.MOST_MINES) - mines.length));
  }

  override afterClose(): void {
    yieldTicker.leave(this);
  }
}
