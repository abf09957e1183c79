/*
 * Draws the page of a fund whose rows fall due by progress, for three funds that differ in type,
 * title and help text. The inherited draw hands renderPanel the player's record and the rows of
 * the running round. From these come the totals and one list entry per row, and a due entry
 * carries the call that claims it.
 */
import type { stSingleFundInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { jijinUI } from '#ui/jijinUI';
import { FundBaseManager } from './FundBaseManager.ts';
import { FundType } from './FundCmd.ts';
import { FundMainManager } from './FundMainManager.ts';
import { inOrder } from './FundNormalBox.ts';
import type { FundTpl } from './FundTpl.ts';
import { isClaimed, isDue } from './fundRules.ts';

const Text = { ROUND: 1300, BY_FLOOR: 1301, BY_LEVEL: 1302 };

/**
 * Counts only the first reward of each row; a row without rewards adds 0.
 */
const sumOf = (rows: readonly FundTpl[]) => rows.reduce((sum, { itemRwd }) => sum + (itemRwd[0]?.dwCount ?? 0), 0);

/** A fund each of whose rows is claimed when the player has come far enough. */
abstract class ConditionFund extends FundBaseManager<jijinUI> {
  private readonly title: string;

  constructor(type: number, title: string, help: number) {
    super(jijinUI, type, help);
    this.title = title;
  }

  /**
   * Relies on draw, which returns early when there is no row, so rows[0] exists here.
   */
  protected override renderPanel(info: stSingleFundInfo, rows: readonly FundTpl[]): void {
    const { view } = this;
    const { key1, key2, resBg } = rows[0]!;
    const byLevel = this.type === FundType.LEVEL;
    // What is left is the total less this: rows of 100, 200 and 300 with the first claimed show
    // 100 and 500.
    const got = sumOf(rows.filter((row) => isClaimed(info, row)));
    view.imgRes.skin = resBg ? getFullResUrl('uiAtlasClip', 'jijin', resBg) : '';
    view.labTitle.text = this.title;
    view.labKey1.text = String(key1);
    view.labKey2.text = String(key2);
    view.labExtra.visible = !byLevel;
    view.labRound.text = StrTools.toStr(Text.ROUND, [info.round]);
    view.labRule.text = StrTools.toStr(byLevel ? Text.BY_LEVEL : Text.BY_FLOOR);
    view.boxRes.visible = byLevel;
    view.labGetRes.text = String(got);
    view.labGetLastRes.text = String(sumOf(rows) - got);
    // toSorted copies, so the shared rows keep their order. An entry that isn't due gets no claim;
    // a due one names its own row by sort.
    view.listItem.array = inOrder(
      rows
        .toSorted((a, b) => a.sort - b.sort)
        .map((row) => ({
          desc: row.desc,
          value: info.nowVal,
          condi: row.condi,
          rwd: row.itemRwd,
          hasGet: isClaimed(info, row),
          claim: isDue(info, row) ? () => FundMainManager.getFundReward(row.type, row.sort) : undefined,
        })),
    );
  }
}

export class FundLevelManager extends ConditionFund {
  constructor() {
    super(FundType.LEVEL, '等级基金', 1236);
  }
}

export class FundPracticeManager extends ConditionFund {
  constructor() {
    super(FundType.PARCTICE, '试炼基金', 1237);
  }
}

export class FundEmManager extends ConditionFund {
  constructor() {
    super(FundType.EM_TOWER, '噩梦基金', 1943);
  }
}
