/*
 * Shows the sockets of the hero in the frame and leads from them to the bag, the shop and the
 * other gem panels. Taps on sockets go through `gemSelect`, which hands the socket to
 * `GemChangeBag` by way of `gemManager.curPos`. The dots come from the same `hasSocketTip`, for
 * each socket in `draw` and for the whole hero in `checkTip`.
 */
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { baoshizhuUI } from '#ui/baoshizhuUI';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal, tellOfCrystal } from '../card/cardBase/holds.ts';
import { HeroPage, HeroTab } from '../card/cardMain/HeroPage.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { FunShopManager } from '../shop/FunShopManager.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { GemAllUpPanel } from './GemAllUpPanel.ts';
import { GemChangeBag } from './GemChangeBag.ts';
import { GemLibPanel } from './GemLibPanel.ts';
import { canStarUp, getPosLockState, hasSocketTip } from './gemChecks.ts';
import { awakenedOn, gemIn, POSITIONS, socketsOf } from './socketRules.ts';
import { drawSockets, sayWhatOpens, socketCells } from './socketSheet.ts';

const HELP_TEXT = 1330;

/** The page of a hero's gems. */
export class GemEquipPanel extends HeroPage<baoshizhuUI> {
  constructor() {
    super(baoshizhuUI, HeroTab.GEM, { funcId: FunID.GEM });
  }

  override initManager(): void {
    this.listen(['gemsChanged', ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
  }

  /** Whether anything can be done for the ordinary sockets of a hero. */
  checkTip(card: Card): boolean {
    if (!SysRef.funcopenManager.sysAvailable(FunID.GEM)) return false;
    // Positions that hold an awakened gem are left out with all their sockets.
    const sockets = POSITIONS.filter((position) => !awakenedOn(card.hero, position)).flatMap(socketsOf);
    const found = sockets.some((socket) => hasSocketTip(card, socket));
    // The tab's dot belongs to the hero on show. For another one only the answer is returned, so
    // that asking about him does not change it.
    if (!this.card || this.card === card) RDBinder.sendTip(this, RDType.TAB_CARD_GEM, found);
    return found;
  }

  override initPanel(): void {
    const { view } = this;
    // The cells come in the order of the sockets, so the index is the socket.
    for (const [socket, cell] of socketCells(view).entries()) cell.on('tap', this, () => this.gemSelect(socket));
    view.btnAllCom.on('tap', this, () => GemAllUpPanel.getMe().openMe());
    GemAllUpPanel.getMe().bindWay(view.btnAllCom);
    view.btnGem.on('tap', this, () => SysRef.openMe('gemInsManager'));
    view.btnShop.on('tap', this, () => FunShopManager.getMe().openByID(ShopID.GEM_INS));
    view.btnLib.on('tap', this, () => GemLibPanel.getMe().openMe());
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP_TEXT));
  }

  override draw(): void {
    const card = this.card!;
    const levCrystal = isInCrystal(card);
    drawSockets(this.view, card.hero, {
      // `getPosLockState` is true for an open socket, hence the negation.
      socket: (pos) => ({ levCrystal, lock: !getPosLockState(card, pos), tip: hasSocketTip(card, pos) }),
      // A hero in the crystal gets no dot on his awakened gems, even where a star could be raised.
      awakened: (gem) => ({ levCrystal, tip: !levCrystal && canStarUp(gem, card) }),
    });
  }

  /** A socket that holds a gem answers by itself. */
  private gemSelect(socket: number): void {
    const card = this.card!;
    if (gemIn(card.hero, socket)) return;
    // What opens a closed socket is told first, even to a hero in the crystal.
    if (!getPosLockState(card, socket)) sayWhatOpens(card, socket);
    else if (isInCrystal(card)) tellOfCrystal();
    else {
      // Has to be set before `showMe`, which reads it to find the socket.
      SysRef.gemManager.curPos = socket;
      GemChangeBag.getMe().showMe();
    }
  }
}
