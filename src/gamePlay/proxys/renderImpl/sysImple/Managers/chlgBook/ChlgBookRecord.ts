/*
 * Shows two records of a boss side by side. `showMe` stores the given records before it hands the
 * request to `showAnswer`, and `draw` fills both boxes from what is stored.
 */
import type { pbChallengeBookTopRecords } from '#game/kyr/netconnection/command';
import { tiaozhan1UI } from '#ui/tiaozhan1UI';
import { ManagerBase } from '../ManagerBase.ts';
import { ChlgBookCmd } from './ChlgBookCmd.ts';

/** Who has beaten a boss in the fewest rounds, and who with the least power. */
export class ChlgBookRecord extends ManagerBase<tiaozhan1UI> {
  private records?: pbChallengeBookTopRecords;

  constructor() {
    super(tiaozhan1UI, { free: true });
  }

  showMe(records: pbChallengeBookTopRecords): void {
    this.records = records;
    this.showAnswer(ChlgBookCmd.REQ_CHA);
  }

  override draw(): void {
    const { boxRound, boxCp } = this.view;
    // Without records both boxes still get their captions, but `record` and `value` are undefined.
    const { round, scoreval } = this.records ?? {};
    boxRound.dataSource = { caption: '最少回合', record: round, value: round?.battleRound };
    boxCp.dataSource = { caption: '最低战力', record: scoreval, value: scoreval?.scoreVal };
  }
}
