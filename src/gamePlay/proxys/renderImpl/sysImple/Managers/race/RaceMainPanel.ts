/*
 * Draws a box for each element tower, next to the ways into the trial tower and the nightmare
 * tower, and passes a tap on to the manager concerned. It keeps no state of its own: every draw
 * reads floors and opening times from those managers, so a redraw is enough after any change.
 */
import type { Image, Label, RichText, Sprite } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { shilianzhita5UI } from '#ui/shilianzhita5UI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { PracticeTowerCmd } from '../practice/PracticeTowerCmd.ts';
import { TowerDot } from '../practice/TowerDot.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RaceTowerOpenTpl } from './RaceTowerTpl.ts';

const towers = () => RaceTowerOpenTpl.all;

/** The hub of the towers. Until the element towers open, the way to it leads straight into the trial tower. */
export class RaceMainPanel extends ManagerBase<shilianzhita5UI> {
  constructor() {
    super(shilianzhita5UI, { atlas: 'shilianzhitamen.json', friends: () => [SysRef.trainingManager] });
  }

  override initManager(): void {
    this.listen(PracticeTowerCmd.CLIMBED, this.redraw);
  }

  /**
   * While the element function is shut, the trial tower is opened instead and this window refuses
   * to open.
   */
  override beforeOpen(): boolean {
    const isOpen = SysRef.funcopenManager.sysAvailable(FunID.ELEMENT);
    if (!isOpen) SysRef.practiceTower.openMe();
    return isOpen;
  }

  /**
   * The camp is the index, so the boxes must stay in the order of the camps. A camp outside 0 to 5
   * gives undefined despite the `!`, and the callers would fail on it.
   */
  private boxOf(camp: number): Sprite {
    const { box0, box1, box2, box3, box4, box5 } = this.view;
    return [box0, box1, box2, box3, box4, box5][camp]!;
  }

  override initPanel(): void {
    const { view } = this;
    SysRef.trainingManager.leadBack(view.btnClose);
    view.boxPractice.on('tap', this, () => SysRef.practiceTower.openMe());
    view.btnEmengTower.on('tap', this, () => SysRef.emengTowerMan.openMe());
    RDBinder.bindRD(view.imgTipPrac, TowerDot.TRIAL);
    RDBinder.bindRD(view.imgTipEmeng, TowerDot.EMENG);
    // Taps and dots are bound here and not in `draw`, which runs again at every change.
    for (const { race, name } of towers()) {
      const box = this.boxOf(race);
      box.on('tap', this, () => this.enter(race));
      box.getChild<Label>('labName')!.text = name;
      RDBinder.bindRD(box.getChild('tip')!, TowerDot.ofCamp(race));
    }
  }

  override draw(): void {
    const { view } = this;
    view.btnEmengTower.visible = SysRef.funcopenManager.sysAvailable(FunID.EMENG_TOWER);
    view.boxPractice.getChild<Label>('floor')!.text = SysRef.practiceTower.topFloor;
    for (const { race, desc } of towers()) {
      const [box, info] = [this.boxOf(race), SysRef.raceTower.getTowerInfoByRace(race)];
      // Closed means either time 0 or no message yet. The floor is still shown for a closed tower,
      // but stays empty for an unknown one.
      const isClosed = !info?.time;
      box.getChild<Image>('bg')!.gray = box.getChild('imgMask')!.visible = isClosed;
      box.getChild<RichText>('desc')!.html = isClosed ? StrTools.formatHTMLById(desc) : '';
      box.getChild<Label>('floor')!.text = info?.stage ?? '';
    }
  }

  private enter(camp: number): void {
    const tower = SysRef.raceTower;
    // The field is asked only if the tower is open today; when it answers true, the tower is not
    // shown.
    if (tower.isOpenToday(camp) && !SysRef.raceTowerField.openByCombating()) tower.showMe(camp);
  }
}
