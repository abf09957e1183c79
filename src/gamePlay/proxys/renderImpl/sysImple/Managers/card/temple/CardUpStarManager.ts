/*
 * Lists the heroes that the altar can make, by camp, and sends the star-up of one hero or of many
 * at once. `offers` weighs them against what the player has and keeps the result in `known` until
 * `showAnew` or another camp drops it. `select` gives the slots of the shown hero to
 * `CardStarBag`, and `refreshCardData` takes in the counts and picks that `drawHero` and `raise`
 * work from. Both ways of raising note a hero in `risen`, which `celebrate` looks up when a
 * star-up succeeds.
 */
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongshendianzi1UI } from '#ui/yingxiongshendianzi1UI';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { getCard } from '../bagQueries.ts';
import { Camp } from '../Camp.ts';
import { CardCmd } from '../CardCmd.ts';
import { CardJob } from '../CardJob.ts';
import { HOLD_CHANGES } from '../cardBase/holds.ts';
import { HeroFigure } from '../cardMain/HeroFigure.ts';
import { getCardItem } from '../heroTables.ts';
import { RawCardTip } from '../RawCardTip.ts';
import { CardStarBag } from '../star/CardStarBag.ts';
import { filled, isFull, slotsOf } from '../star/costSlots.ts';
import { type Counts, type IStarUp, idsInSlot, itemOfPick, offeringOf, PickKind, type Picks } from '../star/picks.ts';
import { StarCode } from '../star/StarCmd.ts';
import { UpStarSucPanel } from '../UpStarSucPanel.ts';
import {
  type AltarHero,
  type AltarOffer,
  altarHeroes,
  costsAtAltar,
  offersOf,
  oneKeyWishes,
  readyCamps,
  SHOWN_LEVEL,
} from './altar.ts';
import { CardPalaceManager } from './CardPalaceManager.ts';
import { TempleTab } from './TempleCmd.ts';
import { TemplePage } from './TemplePage.ts';

const Text = { NOBODY_TO_RAISE: 74, HELP: 568, CHOOSE_A_HERO: 1110 } as const;

/** The altar: the player chooses the hero that he wants, and it finds those that make it. */
export class CardUpStarManager extends TemplePage<yingxiongshendianzi1UI> implements IStarUp {
  private heroes: readonly AltarHero[] = [];
  /** Of the chosen camp, as long as nothing has changed that they depend on. */
  private known?: readonly AltarOffer[];
  /**
   * Compare it by `entry`, not as an object: `offersOf` copies each hero into a new object, so
   * after a rebuild the same hero is a different one.
   */
  private shown?: AltarHero;
  private counts: Counts = {};
  private picks: Picks = {};
  private figure!: HeroFigure;
  /** Whose star-up has just been answered. */
  private risen = 0;

  constructor() {
    super(yingxiongshendianzi1UI, TempleTab.ALTAR);
  }

  override initManager(): void {
    this.listen(HOLD_CHANGES, () => {
      RDBinder.recheck(this);
      this.showAnew();
    });
    // Items can stand in for heroes of a camp and so change the offers, but `readyCamps` leaves
    // the camp costs out. The red dots therefore need no recheck here.
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.showAnew);
    this.onResult(CardCmd.REQ_UPSTAR, [StarCode.RISEN, StarCode.ALL_RISEN], this.celebrate);
    RDBinder.watch(this, RDType.CARDPALACE_TAB_0, this.checkTip);
    // the city points to the temple only until the player has been there
    RDBinder.watch(this, RDType.CARDPALACE, () => !CardPalaceManager.getMe().ui && this.checkTip());
  }

  checkTip(): boolean {
    return readyCamps().size > 0;
  }

  private showAnew(): void {
    this.known = undefined;
    this.redraw();
  }

  refreshCardData(counts: Counts, picks: Picks): void {
    this.counts = counts;
    this.picks = picks;
    this.redraw();
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.heroes = altarHeroes();
    this.figure = new HeroFigure(view.boxModel);
    // Set before the handler below is attached, so that it can't select a hero and drop `known`
    // while the panel is still being built.
    view.listType.selectedIndex = 0;
    // to weigh all heroes takes a while, and so does the strength of the first: it is done before the frame that shows them
    this.known = offersOf(this.heroes);
    void this.known[0]?.card.Attrs;
    view.listType.selectHandler = () => {
      this.known = undefined;
      this.selectFirst();
    };
    view.listCard.selectHandler = (index) => {
      const offer = view.listCard.array[index];
      // `draw` sets the selected index as well, which can lead back here. Without the comparison
      // each redraw could hand the slots to the bag anew. An index of -1 finds no offer and is
      // passed over.
      if (offer && offer.entry !== this.shown?.entry) this.select(offer);
    };
    view.btnUpStar.on('tap', this, this.raise);
    view.btnOneKey.on('tap', this, this.raiseAll);
    view.btnDetail.on('tap', this, () => this.shown && RawCardTip.getMe().open(this.shown.card));
    view.btnHelp.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override preOpen(): void {
    const { listType } = this.view;
    // Leaving another camp runs the handler, which selects the first hero. At 0 nothing changes
    // and no handler runs, so it is done directly.
    if (listType.selectedIndex) listType.selectedIndex = 0;
    else this.selectFirst();
  }

  /** To the hero whose card it is. */
  override turnToSource(itemId: number): void {
    const { listType, listCard } = this.view;
    // Has to come before `offers` is read, since that filters by the chosen camp. A card that
    // isn't among the offers gives -1, and the selection stays as it is.
    listType.selectedIndex = 0;
    const place = this.offers.findIndex(({ card }) => getCardItem(card.CardID) === itemId);
    if (place < 0) return;
    this.select(this.offers[place]);
    listCard.scrollTo(place);
  }

  override afterClose(): void {
    CardStarBag.getMe().release(this);
  }

  private get offers() {
    const camp = Camp.allCampArr[this.view.listType.selectedIndex];
    // Read several times, weighed once. An empty list counts as known too, because only undefined
    // starts the work again.
    this.known ??= offersOf(this.heroes.filter(({ card }) => camp === Camp.ALL || card.Camp === camp));
    return this.known;
  }

  /** The hero to raise has to be one: nothing stands in for it. */
  private get slots() {
    const slots = this.shown ? slotsOf(costsAtAltar(this.shown.entry)) : [];
    return slots.map((slot) => (slot.index ? slot : { ...slot, items: [], raises: true }));
  }

  private selectFirst(): void {
    this.view.listCard.scrollTo(0);
    this.select(this.offers[0]);
  }

  private select(hero?: AltarHero): void {
    // Must be set first, as `slots` is worked out from it. Without a hero the bag gets an empty
    // list.
    this.shown = hero;
    CardStarBag.getMe().initData(this, this.slots);
  }

  override draw(): void {
    const { view, offers, shown } = this;
    const ready = readyCamps();
    // With two camps ready, three tips light up: theirs and that of `Camp.ALL`. A cell that
    // doesn't exist yet is skipped.
    Camp.allCampArr.forEach((camp, i) => {
      const tip = view.listType.getCell(i)?.getChild('tip');
      if (tip) tip.visible = camp === Camp.ALL ? ready.size > 0 : ready.has(camp);
    });
    view.btnOneKey.gray = !ready.size;
    view.listCard.array = offers;
    // Gives -1, and so no selection, when the shown hero isn't in this list.
    view.listCard.selectedIndex = offers.findIndex(({ entry }) => entry === shown?.entry);
    if (shown) this.drawHero(shown);
  }

  private drawHero({ card }: AltarHero): void {
    const { view } = this;
    const slots = filled(this.slots, this.counts, this.picks);
    const [raised, ...others] = slots;
    view.labLevel.text = `${SHOWN_LEVEL}级时`;
    view.labName.text = card.Name;
    view.imgJob.skin = CardJob.getBaseIcon(card.Job);
    view.labTitle.text = card.JobName ? `【${card.JobName}】` : '';
    view.listStar.dataSource = card;
    view.listAttrs.array = AttrType.getRoundAttrs(card.Attrs, Math.floor).filter(
      ({ type }) => AttrType.showAttr(type) && AttrType.isBase(type),
    );
    view.boxCard.dataSource = raised!;
    view.listCardStar.array = others;
    view.btnUpStar.gray = !slots.every(isFull);
    this.figure.show(card);
  }

  // ---- what it sends ----

  private raise(): void {
    // The first pick in slot 0 that is a hero and not an item.
    const HeroOnlyId = idsInSlot(this.picks, PickKind.CARD, 0).find((id) => !itemOfPick(id));
    const { Parm1OnlyId, Parm1Item, Parm2OnlyId, Parm2Item } = offeringOf(this.picks);
    // The hero can't be used up for its own rise: offered [11, 12, 13] with 11 as the hero, the
    // copies are [12, 13].
    const copies = Parm1OnlyId.filter((id) => id !== HeroOnlyId);
    if (!HeroOnlyId) SendMsgTools.msgByID(Text.CHOOSE_A_HERO);
    else {
      const wish = { HeroOnlyId, Parm1OnlyId: copies, Parm1Item, Parm2OnlyId, Parm2Item };
      this.request(CardCmd.REQ_UPSTAR, wish, [], () => (this.risen = HeroOnlyId));
    }
  }

  private raiseAll(): void {
    const infos = oneKeyWishes();
    const [first] = infos;
    if (first) {
      // One hero stands for the whole batch. Wishes are ordered by card id, so it belongs to the
      // lowest id that can rise, and is the last of its copies in `cheapestFirst` order.
      this.request(CardCmd.REQ_ALLUP, { infos }, CardCmd.REQ_UPSTAR, () => (this.risen = first.HeroOnlyId));
    } else SendMsgTools.msgByID(Text.NOBODY_TO_RAISE);
  }

  private celebrate({ p1, p2 }: OperResult): void {
    if (!this.isOpen) return;
    const made = this.heroes.find(({ entry }) => entry.starTpl.id === p1);
    // who has gone on chooses, or has chosen, for the next one
    const hasGoneOn = CardStarBag.getMe().isOpenOrComing || (made && made.entry !== this.shown?.entry);
    // The picks just sent are spent, so the same hero starts over with fresh slots.
    if (!hasGoneOn) this.select(this.shown);
    const card = getCard(this.risen);
    if (made && card) UpStarSucPanel.getMe().showPanel({ tpl: made.entry.starTpl, card, first: p2 !== 0 });
  }
}
