/*
 * Shows the monsters and rewards of a battle square and sends what the player decides. Giving up
 * ends the event at once, while a fight is requested from the callback handed to the formation
 * window.
 */
import { maoxianzi2UI } from '#ui/maoxianzi2UI';
import { SysRef } from '../../../SysRef.ts';
import { Camp } from '../../card/Camp.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import { onGrid } from '../../card/format/teamSides.ts';
import { getNewCard } from '../../card/shownHeroes.ts';
import { monstersOf } from '../../combat/monstersOf.ts';
import { EventWindow } from '../base/EventWindow.ts';
import { AdventureFieldTpl } from '../tpl/AdventureFieldTpl.ts';
import { DiceOpt, Square } from './AdventureCmd.ts';

const MOST = 6;

/** A square on which somebody waits for a fight. */
export class AdventureBattleManager extends EventWindow<
  maoxianzi2UI,
  { ce: number; isDone: boolean; iscraze: boolean }
> {
  constructor() {
    super(maoxianzi2UI);
  }

  showMe(ce: number, isDone: boolean, iscraze: boolean): void {
    this.show({ ce, isDone, iscraze });
  }

  override initPanel(): void {
    // The default is read from `shown` at each call, so it follows the battle on display.
    const send = (opt: number, { iscraze } = this.shown) =>
      SysRef.adventureMain.adventure.reqEvent(Square.BATTLE, iscraze, opt);
    this.view.btnCancel.on('tap', this, () => {
      send(DiceOpt.END);
      this.closeMe();
    });
    this.view.btnChallenge.on('tap', this, () => {
      // Kept from the moment of the tap, so that the callback speaks of the battle the formation
      // was opened for, even if `shown` has changed by then.
      const { shown } = this;
      const reqSaveCallBack = () => send(DiceOpt.FIGHT, shown);
      SysRef.cardFormatManager.openID(FmtType.ADVENTURE_ACT, { isChlg: true, reqSaveCallBack });
    });
  }

  override draw(): void {
    const { view } = this;
    const { ce, isDone } = this.shown;
    // An id without a row leaves both lists empty.
    const row = AdventureFieldTpl.get(ce);
    const monsters = row ? monstersOf(row.insId).slice(0, MOST) : [];
    view.listRobot.array = onGrid(
      Camp.NORMAL_POS,
      monsters.map(([id, position]) => [position, getNewCard(id, true)]),
    );
    view.listRwd.array = row?.rwd ?? [];
    // A battle that is over, or on a square where the pawn doesn't stand, can be looked at but
    // neither fought nor given up.
    view.btnChallenge.disabled = view.btnCancel.disabled = isDone;
  }
}
