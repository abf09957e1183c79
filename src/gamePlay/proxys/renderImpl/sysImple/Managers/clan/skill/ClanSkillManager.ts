/*
 * Shows a guild's skills by job and page, and sends the wish to raise or reset them. `learned`
 * comes whole from the server and is the ground for everything drawn: `nextRow` finds the next
 * step, `obstacleTo` what stands in its way, and the costs are held against what the player owns.
 * Page, job and node change through the tabs and node boxes, and `draw` reads them afresh each
 * time. Each new state of skills or guild also updates the bonus that the cards get.
 */
import type { Tab } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Amount } from '#game/resource/pattern/itemLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { guildskillUI } from '#ui/guildskillUI';
import { CardTool } from '../../card/CardTool.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { ItemTips } from '../../tips/ItemTips.ts';
import { ClanCmd } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { ClanDot, takesPartIn } from '../clanDots.ts';
import { clanPicture, GREY, LACKING } from '../clanWords.ts';
import { MyClanData } from '../MyClanData.ts';
import { ClanSkillCmd } from './ClanSkillCmd.ts';
import type { ClanSkillNode } from './ClanSkillNode.ts';
import { SkillResetTip } from './SkillResetTip.ts';
import {
  type ClanSkillTpl,
  clanSkillBonus,
  JOBS,
  LAYER,
  type Learned,
  nextRow,
  obstacleTo,
  PVP_NODES,
  resetOf,
  SkillGp,
  SkillOpt,
  SkillPage,
  stepsOf,
} from './skillRules.ts';
import { baseSheet, jobName, pvpSheet } from './skillSheets.ts';

const Text = { OPENS_AT: 711, HELP: 874 };
/**
 * This and the next list are indexed by job, so their order must follow `JOBS`.
 */
const JOB_MARKS = ['qianggong', 'cike', 'kongzhi', 'fashi', 'fuzhu'];
const JOB_PICTURES = ['ghjn5', 'ghjn1', 'ghjn4', 'ghjn2', 'ghjn3'];
const TOP_LAYER = 40;

/**
 * The order matters: `showCosts` and `showWayTo` both find a cost by its position here.
 */
const costsOf = ({ cost1, cost2 }: ClanSkillTpl) => [...cost1, ...cost2];
/**
 * A currency is counted by its type, anything else by its item id.
 */
const heldOfCost = ({ dwBaseId }: Amount) =>
  CoinType.isCoin(dwBaseId) ? CoinType.getCoinNum(dwBaseId) : CoinType.getItemNum(dwBaseId);
const canPay = (cost: Amount) => heldOfCost(cost) >= cost.dwCount;

/** The guild's skills: for each job a chain of steps for all battles, and nodes for those against other players. */
export class ClanSkillManager extends ClanRoom<guildskillUI> {
  /**
   * Empty until the server's message; every job then counts with 0 steps.
   */
  private learned: Learned = {
    normalskillorders: [],
    pvpskillinfos: [],
    normalskillresetcount: [],
    pvpskillresetcount: [],
  };
  private page: number = SkillPage.BASE;
  private job = 0;
  /** The selected one of the PvP page. */
  private node = 1;

  constructor() {
    super(guildskillUI);
  }

  override initManager(): void {
    this.listen(ClanSkillCmd.MSG_INFO, (learned) => {
      this.learned = learned;
      this.updateBonus();
      // the step that he has just taken has its price, too
      if (SkillResetTip.getMe().isOpen) this.askToReset();
    });
    // Joining or leaving a guild changes the guild id, on which the bonus depends.
    this.listen(ClanCmd.CLAN_UPDATED, this.updateBonus);
    // Wealth and items decide what can be paid, and with it the dots and the colours of the costs.
    this.listen([ItemCmd.UPDATE_WEALTH, ItemCmd.UPDATE_BAG_ITEM], this.refresh);
    RDBinder.watch(this, ClanDot.SKILLS, () => takesPartIn(FunID.CLAN) && JOBS.some((job) => this.beckons(job)));
  }

  private updateBonus(): void {
    // Shaped as `clanSkillBonus` reads it: without a guild id it yields no attributes, even if
    // steps are learned.
    const owned = { simpleinfo: { clanid: MyClanData.CalnId }, normalclanskillinfo: this.learned.normalskillorders };
    CardTool.setOwned(clanSkillBonus, owned);
    this.refresh();
  }

  private hasPvp(job: number): boolean {
    // The PvP page of a job opens by the steps of that job's own chain.
    return stepsOf(this.learned, job) >= this.getGpV(SkillGp.PVP_OPENS);
  }

  /** Whether the next step of the chain, or of a node, can be taken now. */
  private canLearn(job: number, node?: number): boolean {
    const next = nextRow(this.learned, job, node);
    // No next row means that the chain or node is complete. Otherwise nothing may be missing and
    // every cost must be covered.
    return next !== undefined && !obstacleTo(this.learned, next) && costsOf(next).every(canPay);
  }

  private canLearnPvp(job: number): boolean {
    // Nodes count for nothing while the page is closed, so no dot points to a page that can't be
    // opened.
    return this.hasPvp(job) && PVP_NODES.some((node) => this.canLearn(job, node));
  }

  private beckons(job: number): boolean {
    return this.canLearn(job) || this.canLearnPvp(job);
  }

  /**
   * Undefined on the base page, which `nextRow` takes as the chain. Nodes begin with 1, so a
   * selected one is never falsy.
   */
  private get selectedNode(): number | undefined {
    return this.page === SkillPage.PVP ? this.node : undefined;
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.tabPage.on('change', this, () => this.turnTo(view.tabPage.selectedIndex, this.job));
    view.tabJob.on('change', this, () => this.turnTo(this.page, view.tabJob.selectedIndex));
    for (const [i, box] of this.nodeBoxes.entries()) {
      box.on('tap', this, () => {
        // The boxes stand in the order of `PVP_NODES`, so box 0 selects node 1.
        this.node = PVP_NODES[i]!;
        this.redraw();
      });
    }
    for (const [i, button] of [view.btnAdd1, view.btnAdd2].entries()) button.on('tap', this, () => this.showWayTo(i));
    // Page, job and node are read at the tap, so the request is for what is on display.
    view.btnUp.on('tap', this, () => this.operate(this.page, this.job, SkillOpt.UPGRADE, this.selectedNode));
    view.btnReset.on('tap', this, this.askToReset);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  private get nodeBoxes(): ClanSkillNode[] {
    const { node0, node1, node2, node3, node4, node5 } = this.view;
    return [node0, node1, node2, node3, node4, node5];
  }

  override preOpen(): void {
    this.turnTo(SkillPage.BASE, 0);
  }

  private turnTo(page: number, job: number): void {
    if (page === SkillPage.PVP && !this.hasPvp(job)) {
      // The layer that the step after the threshold lies in: for a threshold of 60 it is 61 / 6,
      // rounded up to 11. The cap keeps it within the chain's layers.
      const layer = Math.min(TOP_LAYER, Math.ceil((this.getGpV(SkillGp.PVP_OPENS) + 1) / LAYER));
      SendMsgTools.msgByID(Text.OPENS_AT, [layer]);
    } else [this.page, this.job] = [page, job];
    // The tabs have already moved when this runs, so after a refusal they must be set back. Page
    // and job are settled first, so a change event from here finds the same values.
    this.view.tabPage.selectedIndex = this.page;
    this.view.tabJob.selectedIndex = this.job;
    this.redraw();
  }

  override draw(): void {
    const { view, job, learned, selectedNode } = this;
    const sheet = selectedNode ? pvpSheet(learned, job, selectedNode) : baseSheet(learned, job);
    const next = nextRow(learned, job, selectedNode);
    const showDots = (tab: Tab, dots: boolean[]) => {
      for (const [i, item] of tab.items.entries()) item.getChild('tip')!.visible = dots[i]!;
    };
    // The dots of the page tabs are for the current job, those of the job tabs for either page of
    // each job.
    showDots(view.tabPage, [this.canLearn(job), this.canLearnPvp(job)]);
    showDots(
      view.tabJob,
      JOBS.map((one) => this.beckons(one)),
    );
    view.imgJobMark.skin = clanPicture(`${JOB_MARKS[job]}.png`);
    view.imgJob.skin = clanPicture(`${JOB_PICTURES[job]}.png`);
    view.labJob.text = jobName(job);
    // Both sheets must fill all six boxes, whichever page is shown.
    for (const [i, box] of this.nodeBoxes.entries()) box.dataSource = sheet.nodes[i]!;
    view.labProgress.text = sheet.progress;
    view.labDesc.text = sheet.desc;
    view.labGain.text = sheet.gain;
    view.listAttr.array = sheet.attrs.map(({ type, value, nextValue }) => ({
      name: AttrType.toName(type),
      value: AttrType.toStr(type, value),
      gain: nextValue > value ? `(+${AttrType.toStr(type, nextValue - value)})` : '',
    }));
    view.labInDuels.visible = this.page === SkillPage.PVP;
    // Without anything learned on this page there is no reset to offer.
    view.btnReset.visible = this.reset !== undefined;
    view.boxUp.visible = next !== undefined;
    // Gray marks a missing precondition; a lack of means shows in the colour of the costs instead.
    view.btnUp.gray = next !== undefined && obstacleTo(learned, next) !== 0;
    view.labFull.visible = next === undefined;
    view.imgTipUp.visible = this.canLearn(job, selectedNode);
    // With nothing left to learn the box with the costs is hidden, so they needn't be filled.
    if (next) this.showCosts(next);
  }

  private showCosts(next: ClanSkillTpl): void {
    const { imgCost1, imgCost2, labCost1, labCost2 } = this.view;
    for (const [i, cost] of costsOf(next).entries()) {
      // The first cost goes to the first pair, a later one to the second.
      const [icon, label] = i ? [imgCost2, labCost2] : [imgCost1, labCost1];
      const { dwBaseId: id } = cost;
      icon.resID = CoinType.isCoin(id) ? CoinType.getCoinResId(id) : CoinType.getItemIcon(id);
      label.text = StrTools.heldOf(heldOfCost(cost), cost.dwCount);
      label.color = canPay(cost) ? GREY : LACKING;
    }
  }

  private showWayTo(index: number): void {
    // Relies on a next step with a cost at this place; the buttons use the same order as
    // `showCosts`.
    const id = costsOf(nextRow(this.learned, this.job, this.selectedNode)!)[index]!.dwBaseId;
    // Gold has its own way of being earned; another currency is turned into its item, as the tip
    // opens by item id.
    if (id === CoinType.GOLD) CoinType.getCoinWay(id);
    else ItemTips.getMe().openId(CoinType.isCoin(id) ? CoinType.getCoinItem(id) : id);
  }

  // ---- what it sends ----

  private get reset() {
    // Wrapped in an arrow function, so that `getGpV` keeps its `this`.
    return resetOf(this.learned, this.job, this.page, (id) => this.getGpV(id));
  }

  private askToReset(): void {
    const { job, page, reset } = this;
    // Job and page are held from the moment of asking, so a confirmation resets what the tip
    // showed.
    if (reset) SkillResetTip.getMe().open({ ...reset, job, confirm: () => this.operate(page, job, SkillOpt.RESET) });
  }

  private operate(clanskilltype: number, jobtype: number, opttype: number, skillid?: number): void {
    // Nothing is changed here; the new state comes with `MSG_INFO`. A reset leaves `skillid`
    // undefined, as it concerns the whole page of the job.
    this.request(ClanSkillCmd.REQ_OPERATE, { clanskilltype, jobtype, opttype, skillid }, ClanCmd.MSG_CODE);
  }
}
