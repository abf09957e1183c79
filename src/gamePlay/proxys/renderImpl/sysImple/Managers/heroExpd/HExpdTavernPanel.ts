/*
 * Shows the heroes that a tavern offers and hires the one selected. The offer comes in as `_info`,
 * whose `subId` and `pos` also say where the tavern lies, so that hiring is a move to that stage
 * with the hero's id as its parameter. A changed selection only updates the button; `hire` checks
 * everything again before it sends.
 */
import type { stReturnExpeditionWaitHireServant } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { yuanzheng7UI } from '#ui/yuanzheng7UI';
import { SysRef } from '../../SysRef.ts';
import { Card, STRANGER } from '../card/cardBase/Card.ts';
import { TipsBase } from '../Others/TipsBase.ts';

const CHOOSE_ONE = 391;

/** A tavern, where one hero is hired for the rest of the run. */
export class HExpdTavernPanel extends TipsBase<yuanzheng7UI, stReturnExpeditionWaitHireServant> {
  constructor() {
    super(yuanzheng7UI);
  }

  override initPanel(): void {
    this.view.listHeros.selectHandler = () => this.showWhetherOpen();
    this.view.btnConfirm.on('tap', this, this.hire);
  }

  override renderInfo(): void {
    const { listHeros } = this.view;
    listHeros.array = this._info.infos.map(({ info }) => Object.assign(new Card(info), { playerOnlyID: STRANGER }));
    // An index left from an earlier offer would point at another hero. The button is then set
    // directly, whether or not this reset calls `selectHandler`.
    listHeros.selectedIndex = -1;
    this.showWhetherOpen();
  }

  /** Not every tavern of the next level can be reached from where the player stands. */
  private showWhetherOpen(): void {
    const { subId, pos } = this._info;
    const isChosen = this.view.listHeros.selectedIndex >= 0;
    this.view.btnConfirm.gray = !isChosen || !SysRef.heroExpdManager.checkCanMove2(subId, pos);
  }

  private hire(): void {
    const { listHeros } = this.view;
    const { subId, pos } = this._info;
    // With nothing selected the index is -1 and the lookup gives undefined, which leads to the
    // message below.
    const hero = listHeros.array[listHeros.selectedIndex];
    if (!hero) {
      SendMsgTools.msgByID(CHOOSE_ONE);
      return;
    }
    // When the tavern is out of reach the panel stays open, and the player can still look at the
    // heroes.
    if (!SysRef.heroExpdManager.leadsTo(subId, pos)) return;
    SysRef.heroExpdManager.sendMove2(subId, pos, hero.OnlyID);
    this.closeMe();
  }
}
