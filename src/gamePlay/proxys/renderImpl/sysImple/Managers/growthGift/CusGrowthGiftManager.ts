/*
 * Runs a page with two states, told apart by whether a pack has come from the server. Before that
 * the player may change his hero freely, in the selector or by coming from an item's source, and
 * the steps of the chosen hero serve as a preview. Locking sends the choice, and the pack in the
 * reply fixes the hero from then on. Steps, red dot and countdown all follow from the pack, its
 * end time and the table, and changed brings the view and the dot up to date.
 */
import { clock } from '#engine';
import type { stHeroGrowGiftInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { chengzhanglibao2UI } from '#ui/chengzhanglibao2UI';
import { SysRef } from '../../SysRef.ts';
import { Countdown } from '../activity/base/Countdown.ts';
import { CardCamp } from '../card/CardCamp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { cardIdOf, getTpl } from '../card/heroTables.ts';
import { genCard } from '../card/shownHeroes.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { ShownFigure } from '../Others/ShownFigure.ts';
import { RechargeTab } from '../recharge/RechargeCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { lineAround } from '../reward/trackRules.ts';
import { CusGrowSelector } from './CusGrowSelector.ts';
import { GrowthGiftCmd } from './GrowthGiftCmd.ts';
import { CusGrowthGiftTpl } from './GrowthGiftTpl.ts';
import { isDone, isDue, type Step } from './growthRules.ts';

/** The stars with which the candidates are shown. */
const SHOWN_STAR = 5;

/**
 * Free and paid rewards count alike.
 */
const bring = (steps: readonly Step[], itemId: number): boolean =>
  steps.some(({ freeReward, payReward }) => ItemTool.isAmong(itemId, [...freeReward, ...payReward]));

/** The growth pack whose hero the player chooses, once and for good. */
export class CusGrowthGiftManager extends ManagerBase<chengzhanglibao2UI> {
  /** It is there once the choice is locked. */
  private pack?: stHeroGrowGiftInfo;
  /**
   * It lives on this side only until lock sends it; the pack takes precedence over it.
   */
  private chosen?: Card;
  private figure!: ShownFigure;
  private readonly countdown = new Countdown((ms) => {
    this.view.labTime.text = TimerServer.getDownStrBySec2(ms);
    if (ms <= 0) this.changed();
  });

  constructor() {
    super(chengzhanglibao2UI, { funcId: FunID.CUS_GROWTH_GIFT, free: true });
  }

  override initManager(): void {
    SysRef.rechargeFrame.addPage(RechargeTab.CUS_GROWTH_GIFT, this);
    this.listen(GrowthGiftCmd.RET_CUS_HEROPACKS_INFOS, ({ giftInfo }) => {
      // Only the first entry counts. An empty list leaves the pack undefined, and the page in its
      // choosing state.
      [this.pack] = giftInfo;
      this.changed();
    });
    this.listen(UINotice.FUNC_CONDITION_INITED, this.changed);
    RDBinder.watch(
      this,
      RDType.CHARGE_TAB_CUS_GOWGIFT,
      () =>
        this.runs &&
        this.steps.some((step) => isDue(this.pack!, step)) &&
        SysRef.funcopenManager.sysAvailable(FunID.CUS_GROWTH_GIFT),
    );
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
    // When the pack ends this runs once more: the page then shows it as over, the dot goes, and no
    // new timer is set because runs is false.
    if (this.runs) clock.once((this.pack!.endTime - serverTime()) * 1000, this, this.changed);
  }

  private get runs(): boolean {
    // Without a pack the end counts as 0, so nothing runs.
    return serverTime() < (this.pack?.endTime ?? 0);
  }

  private get steps(): readonly Step[] {
    // The locked hero comes first, then the chosen one, then the rows of hero 0. A hero without
    // rows gives an empty list.
    return CusGrowthGiftTpl.peek(this.pack?.heroType ?? this.chosen?.Sign ?? 0) ?? [];
  }

  /** Once the choice is locked, only its hero is left, and only while the pack runs. */
  sells(itemId: number): boolean {
    const { pack } = this;
    // Before the lock any hero may still be picked, so the whole table counts. Afterwards a step
    // drops out once it is both claimed and bought.
    const steps = pack ? this.steps.filter((step) => this.runs && !isDone(pack, step)) : CusGrowthGiftTpl.all.flat();
    return bring(steps, itemId);
  }

  /** Who has come for a hero's card finds him chosen, as long as he may choose. */
  override turnToSource(itemId: number): void {
    // What the rows of hero 0 already bring needs no particular hero, so the choice is left as it
    // is.
    if (this.pack || bring(CusGrowthGiftTpl.peek(0) ?? [], itemId)) return;
    // The first hero who brings the item is taken; if nobody does, the choice is cleared.
    this.selectCusCard = this.getCardsOfCamp(CardCamp.ALL).find(({ Sign }) =>
      bring(CusGrowthGiftTpl.peek(Sign) ?? [], itemId),
    );
  }

  /** The heroes to choose from. */
  getCardsOfCamp(camp: number): Card[] {
    // The first row of each group names its hero, and ids that are too small or have no template
    // are left out before cards are made. The array is new at each call, which lets
    // CusGrowSelector sort it in place.
    return CusGrowthGiftTpl.all
      .map(([first]) => cardIdOf(first!.serType, SHOWN_STAR))
      .filter((id) => id > SHOWN_STAR && getTpl(id, true))
      .map((id) => genCard(id))
      .filter((card) => camp === CardCamp.ALL || card.Camp === camp);
  }

  get selectCusCard(): Card | undefined {
    return this.chosen;
  }
  set selectCusCard(card: Card | undefined) {
    // The selector only assigns here, so the redraw is what makes its choice visible on the page.
    this.chosen = card;
    this.redraw();
  }

  override initPanel(): void {
    const { imgSelectedHero, btnChange, btnLockCus, boxFigure } = this.view;
    this.figure = new ShownFigure(boxFigure);
    for (const button of [imgSelectedHero, btnChange]) button.on('tap', this, () => CusGrowSelector.getMe().openMe());
    btnLockCus.on('tap', this, this.lock);
  }

  override draw(): void {
    const { view, pack, chosen, steps, runs } = this;
    // The last step whose stars are reached, by its subIdx: with steps 1, 2 and 3 at 5, 6 and 7
    // stars, a hero of 6 stars stands at 2. This relies on the rows being in order of stars.
    const position = pack ? (steps.findLast(({ star }) => star <= pack.starLv)?.subIdx ?? 0) : 0;
    // Until the lock the picture stays that of hero 0, even when the list below already previews a
    // chosen hero.
    const picture = (pack ? steps : CusGrowthGiftTpl.peek(0))?.[0]?.img;
    view.imgBg.skin = picture ? getFullResUrl('uiAtlasClip', 'chengzhanglibao', picture) : '';
    this.figure.show(pack?.heroType);
    view.boxChoice.visible = !pack;
    view.boxSelectedCus.dataSource = chosen;
    view.btnChange.visible = chosen !== undefined;
    view.btnLockCus.gray = !chosen;
    view.imgTipSelectCus.visible = chosen === undefined;
    view.boxTime.visible = runs;
    view.labOver.visible = pack !== undefined && !runs;
    // Without a pack the cells get undefined for it and show the steps with nothing reached.
    view.listItem.array = steps.map((step, at) => ({
      step,
      pack,
      line: lineAround(position, step.subIdx, steps[at - 1]?.subIdx, steps[at + 1]?.subIdx),
      claim: this.claim,
    }));
    if (runs) this.countdown.start(pack!.endTime);
    if (pack) view.aniTip.stop();
    else view.aniTip.play({ loop: true });
  }

  override afterClose(): void {
    this.countdown.stop();
    this.view.aniTip.stop();
  }

  private lock(): void {
    // Read before the question is put, so that what is sent is the hero who was chosen when it was
    // asked.
    const heroType = this.chosen?.Sign;
    const send = () => this.request(GrowthGiftCmd.REQ_CUS_LOCK, { heroType }, GrowthGiftCmd.RET_CUS_HEROPACKS_INFOS);
    if (heroType) MessageBox.showMsg('锁定后无法再切换英雄，是否锁定？', send);
    else SendMsgTools.message('请先选中需要定制的英雄');
  }

  /**
   * An arrow property, because the cells call it detached from the manager.
   */
  private readonly claim = ({ serType, subIdx }: Step): void => {
    const body = { heroType: serType, subId: subIdx };
    this.request(GrowthGiftCmd.REQ_CUS_HEROPACKS_PRIZE, body, GrowthGiftCmd.RET_CUS_HEROPACKS_INFOS);
  };
}
