/*
 * Holds the packs the server has sent, by hero, and offers those that still run and are not used
 * up. That selection is computed at each read, so time alone can change it; refresh therefore sets
 * a timer for the earliest end, and timeIsUp leads back to refresh. The panel shows one option at
 * a time, kept as a hero's sign rather than as an object, since the options are built anew each
 * time. A strip of heroes with arrows switches between them.
 */
import { clock } from '#engine';
import type { stHeroGrowGiftInfo } from '#game/kyr/netconnection/command';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { chengzhanglibaoUI } from '#ui/chengzhanglibaoUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import type { ActFrameManager } from '../activity/base/ActFrameManager.ts';
import { Countdown } from '../activity/base/Countdown.ts';
import { StandingOffer } from '../activity/base/StandingOffer.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ShownFigure } from '../Others/ShownFigure.ts';
import { genType } from '../redDot/RDType.ts';
import { lineAround } from '../reward/trackRules.ts';
import { GrowthGiftCmd } from './GrowthGiftCmd.ts';
import { GrowthGiftTpl } from './GrowthGiftTpl.ts';
import { isDone, isDue, isReached, type Step } from './growthRules.ts';

/**
 * How many heroes the strip is taken to show at once; arrows, paging and the dots beside them rest
 * on it.
 */
const IN_SIGHT = 5;

/** A pack that runs and still offers something. */
interface GrowthOption {
  sign: number;
  pack: stHeroGrowGiftInfo;
  /** From the fewest stars. */
  steps: readonly GrowthGiftTpl[];
  dot: boolean;
}

/** The packs that heroes bring when they are first won: for a while each of their stars has a free reward and one to buy. */
export class GrowthGiftManager extends StandingOffer<chengzhanglibaoUI> {
  /** In the order in which their heroes came. */
  private readonly packs = new Map<number, stHeroGrowGiftInfo>();
  /**
   * The sign of the hero on show; 0 stands for none and lets the option getter choose.
   */
  private selected = 0;
  private figure!: ShownFigure;
  private readonly countdown = new Countdown((ms) => {
    this.view.labTime.text = TimerServer.getDownStrBySec2(ms);
    if (ms <= 0) this.timeIsUp();
  });

  constructor(frame: ActFrameManager) {
    super(chengzhanglibaoUI, FunID.GROWTH_GIFT, frame);
  }

  override initManager(): void {
    // Messages only add or replace packs, so without this those of the last session would linger.
    this.listen(Session.OFF_LINE, () => this.packs.clear());
    this.listen(GrowthGiftCmd.RET_HEROPACKS_INFOS, ({ giftInfo }) => {
      // A hero who is already there gets his new pack in his old place, as a Map keeps the order
      // of first insertion.
      for (const pack of giftInfo) this.packs.set(pack.heroType, pack);
      this.refresh();
    });
  }

  /** A pack that ends takes its dot along, and the last one the tab, also while nobody looks. */
  override refresh(): void {
    super.refresh();
    const ends = this.options.map(({ pack }) => pack.endTime);
    // With ends at 100 and 160 and the time at 40, the timer is set for 60 seconds; the refresh it
    // brings drops the first pack and sets the timer for the second. Without the guard an empty
    // list would give Infinity.
    if (ends.length) clock.once((Math.min(...ends) - serverTime()) * 1000, this, this.timeIsUp);
  }

  private timeIsUp(): void {
    this.tellEnd(() => this.refresh());
  }

  private get options(): GrowthOption[] {
    return [...this.packs.values()].flatMap((pack) => {
      // Sorted as a copy, so the rows of the shared table keep their order.
      const steps = GrowthGiftTpl.peek(pack.heroType)?.toSorted((a, b) => a.star - b.star) ?? [];
      // A pack without rows is dropped as well, since every holds for an empty list. So each
      // option has at least one step, on which the first-step lookup in renderPanel relies.
      if (serverTime() >= pack.endTime || steps.every((step) => isDone(pack, step))) return [];
      return { sign: pack.heroType, pack, steps, dot: steps.some((step) => isDue(pack, step)) };
    });
  }

  /** The selected one while it lasts; then the first with something to claim, or the first. */
  private get option(): GrowthOption | undefined {
    const { options } = this;
    return options.find(({ sign }) => sign === this.selected) ?? options.find(({ dot }) => dot) ?? options[0];
  }

  protected override get isOffered(): boolean {
    return this.options.length > 0 && SysRef.funcopenManager.sysAvailable(FunID.GROWTH_GIFT);
  }

  override get rdType(): readonly number[] {
    return [genType(FunID.GROWTH_GIFT, 0)];
  }

  override checkTip(): boolean {
    return this.options.some(({ dot }) => dot);
  }

  override initPanel(): void {
    const { listOpt, btnPreview, btnPrev, btnNext, boxFigure } = this.view;
    this.figure = new ShownFigure(boxFigure);
    listOpt.selectHandler = (index) => {
      const hero = listOpt.array[index]?.sign;
      // renderPanel sets the hero before the index of the strip, so if that assignment calls this
      // handler, it finds the same hero and stops instead of redrawing again.
      if (!hero || hero === this.selected) return;
      this.select(hero);
      this.redraw();
    };
    listOpt.scrollBar.on('change', this, this.showArrows);
    btnPrev.on('tap', this, () => listOpt.tweenTo(Math.max(0, listOpt.startIndex - IN_SIGHT)));
    // Held within the list: from 8 in a strip of 12, five further would be 13, so it goes to 11.
    btnNext.on('tap', this, () => listOpt.tweenTo(Math.min(listOpt.array.length - 1, listOpt.startIndex + IN_SIGHT)));
    btnPreview.on('tap', this, () => {
      const fight = this.option?.steps[0]?.fightid;
      if (fight) SysRef.combatChlgManager.reqPreviewIns(fight);
    });
  }

  /** His stars are seen from the first. */
  private select(hero: number): void {
    this.selected = hero;
    this.view.listItem.scrollTo(0);
  }

  override renderPanel(): void {
    const { view, option, options } = this;
    // The last pack may have ended since the panel was opened; the rest needs an option.
    if (!option) {
      this.refresh();
      return;
    }
    const { pack, steps } = option;
    // The getter may have moved on to another hero, because none was selected or his pack is gone.
    // Only then does the list jump to its top, so a redraw after a claim keeps its place.
    if (pack.heroType !== this.selected) this.select(pack.heroType);
    view.listOpt.array = options;
    // Compared by pack, because option and options come from separate reads whose wrappers differ
    // while the packs inside are the same objects.
    view.listOpt.selectedIndex = options.findIndex((one) => one.pack === pack);
    view.imgBg.skin = getFullResUrl('uiAtlasClip', 'chengzhanglibao', steps[0]!.img);
    this.figure.show(pack.heroType);
    // The line is measured in stars here. With steps at 5, 6 and 7 and a hero of 6 stars, the
    // first two get 6 as position and the third gets 0.
    view.listItem.array = steps.map((step, at) => ({
      step,
      pack,
      line: lineAround(isReached(pack, step) ? pack.starLv : 0, step.star, steps[at - 1]?.star, steps[at + 1]?.star),
      claim: this.claim,
    }));
    this.countdown.start(pack.endTime);
    this.showArrows();
  }

  /** They say that there are more heroes, and their dots that one of those has something. */
  private showArrows(): void {
    const { listOpt, btnPrev, btnNext, imgTipPrev, imgTipNext } = this.view;
    const { array, startIndex, scrollBar } = listOpt;
    btnPrev.visible = scrollBar.value > 0;
    // The count alone can claim more heroes when the strip is already at its end, so the scroll
    // bar has a say too. It is asked only after some scrolling, as a bar with both value and
    // maximum at 0 would otherwise hide the arrow.
    btnNext.visible = startIndex + IN_SIGHT < array.length && !(btnPrev.visible && scrollBar.value >= scrollBar.max);
    imgTipPrev.visible = array.slice(0, startIndex).some(({ dot }) => dot);
    imgTipNext.visible = array.slice(startIndex + IN_SIGHT).some(({ dot }) => dot);
  }

  override afterOpen(): void {
    const { listOpt } = this.view;
    // A hero among the first five is in sight from the start; one further on, say at index 7, is
    // scrolled to.
    listOpt.scrollTo(listOpt.selectedIndex < IN_SIGHT ? 0 : listOpt.selectedIndex);
  }

  override wayBack(): () => void {
    // Taken now, because afterClose sets it to 0; it must be put back before the panel is opened
    // again.
    const { selected } = this;
    const goBack = super.wayBack();
    return () => {
      this.selected = selected;
      goBack();
    };
  }

  override afterClose(): void {
    this.selected = 0;
    this.countdown.stop();
  }

  private readonly claim = ({ serType, subIdx }: Step): void => {
    const body = { heroType: serType, subId: subIdx };
    this.request(GrowthGiftCmd.REQ_HEROPACKS_PRIZE, body, GrowthGiftCmd.RET_HEROPACKS_INFOS);
  };
}
