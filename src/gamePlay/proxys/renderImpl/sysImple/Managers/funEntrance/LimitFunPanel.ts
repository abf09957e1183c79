import { clock, type Sprite } from '#engine';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { zhujiemiantishiUI } from '#ui/zhujiemiantishiUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { OnlineActTpl } from './OnlineActTpl.ts';

interface Report {
  id: number;
  /** When its countdown ends, in seconds of the server: at the function's end if it is `open`, else at its start. */
  time: number;
  open: boolean;
}

export type LimitFun = Report & Pick<OnlineActTpl, 'name' | 'action'>;

const ROW_HEIGHT = 70;
/** What a new level opens is known after so many ms. */
const SETTLING = 1000;

/**
 * The functions that are about to begin or to end, behind a button of the main screen. Each says so itself:
 *
 *     LimitFunPanel.getMe().setVis(true, this, FunID.MARKET, secondsLeft);
 */
export class LimitFunPanel extends ManagerBase<zhujiemiantishiUI> {
  private readonly reports = new Map<object, Report>();
  private docked = false;

  constructor() {
    super(zhujiemiantishiUI, { fixUI: true, isGuideUI: true, dock: () => SysRef.actEntranceManager.view.boxLimit });
  }

  override initManager(): void {
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, () => clock.once(SETTLING, this, this.hideEntrance));
    this.listen(UINotice.FUNC_CONDITION_INITED, this.hideEntrance);
  }

  /** Who wants another time hides its entry first. */
  setVis(show: boolean, sender: object, id: number, secondsLeft = 0, open = true): void {
    if (!show) this.reports.delete(sender);
    else if (!this.reports.has(sender)) this.reports.set(sender, { id, time: serverTime() + secondsLeft, open });
    this.hideEntrance();
  }

  /** The main screen is there, and has a place for it. */
  speOpen(): void {
    this.docked = true;
    this.hideEntrance();
  }

  private hideEntrance(): void {
    const isWanted = this.running.length > 0;
    this.hideByCmder(this, !isWanted);
    if (this.isOpen) this.redraw();
    else if (isWanted && this.docked) this.openMe();
  }

  /** In the order of their table. */
  private get running(): LimitFun[] {
    const reports = [...this.reports.values()].filter(({ id }) => SysRef.funcopenManager.sysAvailable(id));
    const rows = reports.length ? OnlineActTpl.all : [];
    return rows.flatMap(({ id, name, action }) => {
      const report = reports.findLast((one) => one.id === id);
      return report ? { ...report, name, action } : [];
    });
  }

  override draw(): void {
    const { listFun, imgFun } = this.view;
    const { running } = this;
    listFun.height = imgFun.height = running.length * ROW_HEIGHT + listFun.spaceY;
    listFun.array = running;
  }

  setListVis(show: boolean): void {
    if (!this.isOpen) return;
    this.view.listFun.visible = this.view.imgFun.visible = show;
    if (show) this.draw();
  }

  /** A tap anywhere on the main screen, or on the panel. */
  tapped(target: Sprite): void {
    this.setListVis(this.isOpen && target === this.view.btnLimit && !this.view.listFun.visible);
  }
}
