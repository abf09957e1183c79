/*
 * Builds the event modules, hands each the frame itself, and sets them up in the order of the list
 * in `initManager`. The overrides below it tell the base frame which dot, button and list belong
 * to this window. The boss trial is a field because the code of its battlefield reaches it through
 * the frame.
 */
import type { List } from '#engine';
import { kaifuhuodongzhuUI } from '#ui/kaifuhuodongzhuUI';
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { LimitGift } from './LimitGift.ts';
import { NewSerBattle } from './NewSerBattle.ts';
import { NewSerMatch } from './NewSerMatch.ts';
import { NewSerSell } from './NewSerSell.ts';
import { NewSerSign } from './NewSerSign.ts';
import { NewSerSuperCharge } from './NewSerSuperCharge.ts';

const BUTTON = 1;

/** The window of the events of a server's first days. The climbing plan enters itself. */
export class NewSerActManager extends ActFrameManager<kaifuhuodongzhuUI> {
  /**
   * Made with the frame, before `initManager` runs, and put into the list there. There must be
   * just this one: the battlefield returns to this instance after a fight.
   */
  readonly newSerBattle = new NewSerBattle(FunID.NEWSER_BATTLE, this);

  constructor() {
    super(kaifuhuodongzhuUI);
  }

  override initManager(): void {
    const modules = [
      new NewSerSell(FunID.NEWSER_SELL, this),
      new NewSerSuperCharge(FunID.NEWSER_SUPER_CHARGE, this),
      new NewSerSign(FunID.NEWSER_SIGN, this),
      new NewSerMatch(FunID.NEWSER_MATCH, this),
      this.newSerBattle,
      new LimitGift(FunID.LIMIT_GIFT, this),
    ];
    for (const module of modules) module.setUp();
  }

  override get rdType(): number {
    return RDType.NEWSER;
  }

  override get buttonID(): number {
    return BUTTON;
  }

  override get actList(): List {
    return this.view.listImage;
  }

  override get holdsPages(): boolean {
    return false;
  }
}
