/*
 * Shows the rolled parts of one godhood and lets the player roll a part anew, keep the roll that
 * waits or drop it. In each list of rolls the first is the value that counts and the second the
 * one that waits. Rolling and dropping first go through a check for something worth keeping, then
 * all three steps end in send. Nothing is changed here on a tap; the rows are drawn again from the
 * godhood that the manager finds after a call.
 */
import type { stMagicCrystalAttr } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { shengegaizaoUI } from '#ui/shengegaizaoUI';
import { SysRef } from '../../../SysRef.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { nameOf } from '../../shop/money.ts';
import { getCard } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { WearableTip } from '../WearableTip.ts';
import type { GodHood, Roll } from './GodHood.ts';
import { campRoll, exclusiveRoll, jobRoll } from './GodHood.ts';
import { GODHOOD_CALLS, GodHoodCmd, RemouldPart, RemouldStep } from './GodHoodCmd.ts';
import { exclusivesOf, isExclusive, priceOfRemould, rolledAttr } from './godHoodRules.ts';
import type { RemouldRow } from './runtime/RemouldRow.ts';

const Text = { TOO_POOR: 838, SHARE: 1970, HELP: 1971 } as const;
/** What is asked before something good may be lost. */
const Ask = {
  DROP_FITTING: 1983,
  DROP_HIGHER: 1984,
  DROP_PERFECT: 1985,
  ROLL_FITTING: 1986,
  ROLL_PERFECT: 1987,
} as const;
/**
 * These are compared with the selected index of tabAttr, so they must follow the order of its
 * tabs.
 */
const Page = { CAMP_AND_JOB: 0, EXCLUSIVE: 1 } as const;

/** Where a part of a godhood is rolled anew. The roll waits beside the old value until it is kept or dropped. */
export class GodHoodRemouldManager extends WearableTip<shengegaizaoUI, GodHood> {
  constructor() {
    super(shengegaizaoUI);
  }

  override initManager(): void {
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.redraw);
    this.follow(GODHOOD_CALLS, (godHood) => SysRef.godhoodManager.find(godHood));
  }

  // ---- what it shows ----

  private get rows(): [RemouldPart, RemouldRow][] {
    // Pairs each part with its row, so that the taps and the drawing treat all four alike.
    const { rowCamp, rowJob, rowExclusive1, rowExclusive2 } = this.view;
    return [
      [RemouldPart.EA_CAMP, rowCamp],
      [RemouldPart.EA_JOB, rowJob],
      [RemouldPart.EA_ZHUANSHU1, rowExclusive1],
      [RemouldPart.EA_ZHUANSHU2, rowExclusive2],
    ];
  }

  override initPanel(): void {
    const { view } = this;
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.tabAttr.on('change', this, this.draw);
    for (const [part, row] of this.rows) {
      // The doubt is worked out at the tap, not when the panel is built, because the godhood and
      // its rolls change in between.
      row.btnRemould.on('tap', this, () => askFirst(this.doubtAboutRolling(part), () => this.sendRemould(part)));
      row.btnCancel.on('tap', this, () =>
        askFirst(this.doubtAboutDropping(part), () => this.send(RemouldStep.EQ_CANCEL, part)),
      );
      // Keeping the waiting roll is sent without a question.
      row.btnSave.on('tap', this, () => this.send(RemouldStep.EQ_SURE, part));
    }
  }

  override preOpen(): void {
    super.preOpen();
    this.view.tabAttr.selectedIndex = Page.CAMP_AND_JOB;
  }

  override draw(): void {
    this.renderInfo();
  }

  override renderInfo(): void {
    const { view, _info: godHood } = this;
    view.boxItem.dataSource = godHood;
    view.labName.text = godHood.baseInfo!.name;
    view.btnExclusive.visible = Boolean(godHood.godHoodTpl!.godhead);
    view.boxExclusive.visible = view.tabAttr.selectedIndex === Page.EXCLUSIVE;
    view.boxCamp.visible = !view.boxExclusive.visible;
    // All four rows are filled whichever page is visible.
    for (const [part, row] of this.rows) row.dataSource = { rolls: this.rollsOf(part), price: this.priceOf(part) };
  }

  private get wearer(): Card | undefined {
    return getCard(this._info.curCard);
  }

  private rollsOf(part: RemouldPart): Roll[] {
    const { _info: godHood, wearer } = this;
    if (part === RemouldPart.EA_CAMP)
      return godHood.campType.map((camp) => campRoll(Text.SHARE, godHood, camp, wearer));
    if (part === RemouldPart.EA_JOB) return godHood.jobType.map((job) => jobRoll(Text.SHARE, godHood, job, wearer));
    return this.exclusive(part).map((roll) => exclusiveRoll(roll));
  }

  private exclusive(part: RemouldPart): stMagicCrystalAttr[] {
    // Part 3 gives index 0 and part 4 index 1. A godhood without that exclusive gives an empty
    // list, and so a row without rolls.
    return exclusivesOf(this._info)[part - RemouldPart.EA_ZHUANSHU1] ?? [];
  }

  private priceOf(part: RemouldPart): AttrEntry {
    return priceOfRemould(this._info.godHoodTpl!, part, this.getGpV);
  }

  // ---- what it asks, and sends ----

  /** Whether the camp or the job that counts, and the one that waits, are those of the wearer. */
  private fitting(part: RemouldPart): boolean[] {
    // With camps 2 and 3 and a wearer of camp 3 this gives false and true: rolling asks nothing,
    // but dropping does. Without a wearer nothing matches, so neither asks.
    const { _info, wearer } = this;
    const [rolls, own] = part === RemouldPart.EA_CAMP ? [_info.campType, wearer?.Camp] : [_info.jobType, wearer?.Job];
    return rolls.map((value) => value === own);
  }

  private doubtAboutRolling(part: RemouldPart): number | undefined {
    // Rolling puts at stake the value that counts now, hence the first entry; dropping looks at
    // the second.
    if (isExclusive(part)) return this.exclusive(part)[0]?.perfect ? Ask.ROLL_PERFECT : undefined;
    return this.fitting(part)[0] ? Ask.ROLL_FITTING : undefined;
  }

  private doubtAboutDropping(part: RemouldPart): number | undefined {
    if (!isExclusive(part)) return this.fitting(part)[1] ? Ask.DROP_FITTING : undefined;
    const rolls = this.exclusive(part);
    // With a single roll waiting is undefined, and the checks below then ask nothing. kept is read
    // only when a second roll exists, so it is there by then.
    const [kept, waiting] = rolls.map(rolledAttr);
    if (rolls[1]?.perfect) return Ask.DROP_PERFECT;
    // Values are compared only within one attribute: 120 waiting beside 100 of the same type asks
    // first, while another type doesn't, however high.
    return waiting && waiting.type === kept!.type && waiting.value > kept!.value ? Ask.DROP_HIGHER : undefined;
  }

  private sendRemould(part: RemouldPart): void {
    const { type, value } = this.priceOf(part);
    // The holdings are checked after any question, just before sending. Exactly the price is
    // enough: 50 held for a price of 50 goes through.
    if (CoinType.getItemNum(type) < value) SendMsgTools.msgByID(Text.TOO_POOR, [nameOf(type)]);
    else this.send(RemouldStep.EQ_RADNDOM, part);
  }

  private send(queryIndex: number, queryType: RemouldPart): void {
    // For a godhood in the bag curCard is 0, and that is sent as the hero's id.
    const { onlyId, curCard } = this._info;
    this.request(GodHoodCmd.REQ_GODHOOD_REMOULD, { onlyId, cardOnlyId: curCard, queryIndex, queryType });
  }
}

/**
 * Without a question goOn runs at once; otherwise it is handed to the message box. The ids in Ask
 * are all above 0, so only undefined skips the question.
 */
function askFirst(question: number | undefined, goOn: () => void): void {
  if (question) MessageBox.showMsg(StrTools.formatHTMLById(question), goOn);
  else goOn();
}
