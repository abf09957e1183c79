/*
 * Shows one mine and decides whether it can be attacked from here. `renderInfo` fills in what
 * stays fixed and leaves the rest to `showNow`, which `yieldTicker` repeats until the window
 * closes. Meanwhile the manager hands in newer states of mines through `updateBuff`, and
 * `checkOwn` closes the window over a mine that was lost. `obstacle` serves both the grey button
 * and the refusal after a tap.
 */
import type { Touch } from '#engine';
import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { longmai4UI } from '#ui/longmai4UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { buffsOn } from './buff/buffLooks.ts';
import { DragonVeinBuffPanel } from './buff/DragonVeinBuffPanel.ts';
import { DragonVeinBuffType, DragonVeinCmd, DragonVeinCode } from './DragonVeinCmd.ts';
import { DragonVeinData } from './DragonVeinData.ts';
import { DragonVeinFmtTeamPanel } from './DragonVeinFmtTeamPanel.ts';
import { placeOf, Stage, stageAt } from './mineRules.ts';
import {
  ATLAS,
  holderOf,
  isMine,
  type Mine,
  MY_MINE_TEXT,
  nameOfHolder,
  param,
  powerOfGuard,
  rowOf,
  showCollectView,
  showPit,
  yieldTicker,
} from './mineView.ts';

const FREE_MINE_TEXT = 1809;

/** Why nobody can attack now, or why the player can't. */
function obstacle(): number | undefined {
  // The truce comes first, so a player with too many mines is told of the truce while it lasts.
  if (stageAt(serverTime(), param) === Stage.TRUCE) return DragonVeinCode.TRUCE;
  return SysRef.dragonVeinManager.isFull ? DragonVeinCode.ERR_OCCUPY_MAX : undefined;
}

/** One mine in full: the way to attack it, or to strengthen it if it is the player's. */
export class DragonVeinDetailPanel extends TipsBase<longmai4UI, Mine> {
  constructor() {
    super(longmai4UI, { atlas: ATLAS });
  }

  /** A mine has another buff, addition or holder. */
  updateBuff(mine: Mine): void {
    // The manager passes every mine of a page through here, so those with another id have to drop
    // out.
    if (mine.mineId === this._info?.mineId) this.renew(mine);
  }

  /** Who holds a mine now that was the player's is known only of the page that he has opened. */
  checkOwn(own: readonly Mine[]): void {
    // `isMine` goes by the state shown, `own` by the latest list. If they disagree, the mine is
    // lost.
    if (this.isOpenOrComing && isMine(this._info) && !own.some(({ mineId }) => mineId === this._info.mineId))
      this.closeMe();
  }

  getBuffArr(): stDragonVeinBuff[] {
    return buffsOn(this._info);
  }

  override beforeOpen(): boolean {
    // `renderInfo` and `mouse_click` use the mine's row without a check; they rely on this one.
    return this._info !== undefined && rowOf(this._info) !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    // Returns the handler for one type of buff, and fetches the panel only at the tap.
    const offer = (type: number) => () => DragonVeinBuffPanel.getMe().openPanelByType(type);
    view.btnHeroBuff.on('tap', this, offer(DragonVeinBuffType.HERO));
    view.btnItemBuff.on('tap', this, offer(DragonVeinBuffType.ITEM));
    view.btnLookFmt.on('tap', this, () => DragonVeinFmtTeamPanel.getMe().open(this._info));
    view.btnCompete.on('tap', this, this.compete);
  }

  /** Nobody has to line up heroes first to be refused. */
  private compete(): void {
    // Asked again at the tap, because the button's grey state dates from the last `showNow`.
    const code = obstacle();
    if (code) SendMsgTools.msgByOper(DragonVeinCmd.REQ_DRAGON_VEIN, code);
    else SysRef.dragonVeinFormat.openFormat(this._info);
  }

  override renderInfo(): void {
    const { view, _info: mine } = this;
    const [row, holder, isOwn] = [rowOf(mine)!, holderOf(mine), isMine(mine)];
    // The attack editor takes the needed actions from this stored mine, so it has to be the one on
    // show before `compete` can run.
    DragonVeinData.setMineData(mine);
    // Three cases: another's mine bears his name, while the player's own and a free one have fixed
    // titles.
    view.labTitle.text =
      holder && !isOwn ? `${nameOfHolder(holder)}的龙脉` : StrTools.toStr(isOwn ? MY_MINE_TEXT : FREE_MINE_TEXT);
    view.btnCompete.visible = !isOwn;
    view.btnHeroBuff.visible = view.btnItemBuff.visible = isOwn;
    view.labCP.text = powerOfGuard(mine);
    view.labIndex.text = placeOf(row);
    view.labCity.text = row.name;
    view.labLev.text = `Lv.${row.lev}`;
    view.labBrief.text = row.brief;
    view.labAdd.text = row.desc;
    view.labHeroNum.text = `X${row.occupyHeroNum}`;
    view.labHeroAction.text = `X${row.heroAction}`;
    // Puts away an explanation that was opened for the state shown before.
    view.imgAdd.visible = false;
    view.listBuff.array = this.getBuffArr();
    // The list and the label for "no buffs" exclude each other.
    view.listBuff.visible = view.listBuff.array.length > 0;
    view.labBuffState.visible = !view.listBuff.visible;
    showPit(mine, { hill: view.imgBg, rich: view.boxEff1, busy: view.boxEff2, addition: view.imgAddition });
    this.showNow();
    yieldTicker.join(this, () => this.showNow());
  }

  /** What changes by the minute. */
  private showNow(): void {
    const { view } = this;
    // A truce begins and ends by the clock, without a message, so the button is judged anew each
    // time.
    view.btnCompete.gray = obstacle() !== undefined;
    showCollectView(this._info, {
      rate: view.labOutput,
      time: view.labCollectTime,
      cap: view.labMaxCollectTime,
      bar: view.barValue,
      collected: view.labCollect,
      plunder: view.labPlunder,
      ratio: view.labPlunderRatio,
      icons: [view.imgOutputIcon, view.imgCollectIcon, view.imgPlunderIcon],
    });
  }

  /** The two demands explain themselves, until the next tap. */
  override mouse_click({ target }: Touch): void {
    const { imgHeroNum, imgHeroAction, imgAdd, labAddDesc } = this.view;
    const { occupyDesc1, occupyDesc2 } = rowOf(this._info)!;
    // A tap anywhere else hides the box, so it doesn't matter that the text then falls to
    // `occupyDesc2`.
    imgAdd.visible = target === imgHeroNum || target === imgHeroAction;
    labAddDesc.text = target === imgHeroNum ? occupyDesc1 : occupyDesc2;
  }

  override afterClose(): void {
    // Ends what `renderInfo` has joined; otherwise `showNow` would go on for a closed window.
    yieldTicker.leave(this);
  }
}
