/*
 * Splits the lent heroes into those with a buff and those without, and closes itself when the
 * earlier of two times is reached: the change of heroes or the end of the league. Outside the
 * league the end is 0 and no countdown runs.
 */
import { dianfengliansaiheroUI } from '#ui/dianfengliansaiheroUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { showTimeLeft } from '../summitView.ts';

/** The heroes that the league lends. It closes when others take their place. */
export class SummitLimitCardPanel extends ManagerBase<dianfengliansaiheroUI> {
  constructor() {
    super(dianfengliansaiheroUI, { free: true });
  }

  override draw(): void {
    const { listBuff, listPlain, labTime } = this.view;
    const league = SysRef.summitManager;
    listBuff.array = league.limitCards.filter((card) => league.hasBuff(card));
    listPlain.array = league.limitCards.filter((card) => !league.hasBuff(card));
    showTimeLeft(league.summitOpen ? Math.min(league.changeherotime, league.endTime) : 0, labTime, () =>
      this.closeMe(),
    );
  }

  override afterClose(): void {
    // A countdown left running would still call `closeMe` on a panel that is already closed.
    showTimeLeft(0, this.view.labTime);
  }
}
