/*
 * Lets the player pick the big prize to play for, out of the lists of all rounds. `open` stores
 * the rows and the state, and `follow` replaces the state whenever the record changes. A tap only
 * sets `choice` and redraws; nothing is sent until `confirm`. `marked` joins the two sources, with
 * the tapped choice going before the prize in the state.
 */
import type { pbTurnCardChoose } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { fanpaihuodong2UI } from '#ui/fanpaihuodong2UI';
import { Session } from '../../../notices.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { type FlipState, foundCard, winsLeft } from './flipRules.ts';
import { OptionFanPaiCmd } from './OptionFanPaiCmd.ts';
import type { OptionFanPaiTpl } from './OptionFanPaiTpl.ts';

const USED_UP = 1384;

/** The big prizes of all rounds, of which the player chooses one. */
export class OptionFanPaiPanel extends ManagerBase<fanpaihuodong2UI> {
  private rows: readonly OptionFanPaiTpl[] = [];
  private state?: FlipState;
  /** What he has tapped in this round. The prize that he plays for is only marked. */
  private choice?: pbTurnCardChoose;

  constructor() {
    super(fanpaihuodong2UI, { free: true, forToday: true });
  }

  override initManager(): void {
    this.listen(Session.NEW_DAY, this.clearCheckState);
  }

  open(rows: readonly OptionFanPaiTpl[], state: FlipState): void {
    this.rows = rows;
    this.follow(state);
    this.openMe();
  }

  /** Also while it is open: a flip may still have been on its way. */
  follow(state: FlipState): void {
    this.state = state;
    // Once the big prize is found, a pending choice no longer counts.
    if (foundCard(state)) this.clearCheckState();
    this.redraw();
  }

  clearCheckState(): void {
    this.choice = undefined;
  }

  override beforeOpen(): boolean {
    // `draw`, `afterOpen` and `marked` use `state` without a check, so the window must not open
    // before `follow` has set it.
    return this.state !== undefined;
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, () => this.closeMe());
    this.view.btnSure.on('tap', this, this.confirm);
  }

  /** To the prize that he plays for, or to the best that he can choose. */
  override afterOpen(): void {
    const { rows, marked } = this;
    const state = this.state!;
    // The last unlocked round with a prize still to win. In round 3, with the prizes of round 3
    // used up and some of round 2 left, this is the row of round 2.
    const open = rows.findLastIndex(
      ({ loop, bigRwds }) => loop <= state.round && bigRwds.some((item) => winsLeft(state, loop, item)),
    );
    this.view.lisgRwd.scrollTo(marked.id ? rows.findIndex(({ loop }) => loop === marked.round) : open);
  }

  private get marked(): pbTurnCardChoose {
    const { prizeround: round, prizeid: id, prizecount: count } = this.state!;
    return this.choice ?? { round, id, count };
  }

  override draw(): void {
    const { marked } = this;
    const state = this.state!;
    this.view.btnSure.gray = !this.choice;
    this.view.lisgRwd.array = this.rows.map(({ loop: round, bigRwds }) => {
      const isLocked = round > state.round;
      const options = bigRwds.map((item) => {
        const { dwBaseId: id, dwCount: count } = item;
        const left = winsLeft(state, round, item);
        // The count is compared too, since one round may offer the same item in different amounts.
        const isMarked = marked.round === round && marked.id === id && marked.count === count;
        return {
          item,
          left,
          isMarked,
          choose: isLocked ? undefined : () => this.setBigprize({ round, id, count }, left),
        };
      });
      return { loop: round, isLocked, options };
    });
  }

  private setBigprize(choice: pbTurnCardChoose, left: number): void {
    // A used-up prize gives a message and leaves the earlier choice as it was.
    if (!left) SendMsgTools.msgByID(USED_UP);
    else this.choice = choice;
    this.redraw();
  }

  private confirm(): void {
    // The prize already being played for is no `choice`, so confirming without a new tap sends
    // nothing and keeps the window open.
    if (!this.choice) SendMsgTools.message('请选择大奖');
    else {
      this.request(OptionFanPaiCmd.REQ_TURNCARD_CHOOSE, this.choice);
      this.closeMe();
    }
  }
}
