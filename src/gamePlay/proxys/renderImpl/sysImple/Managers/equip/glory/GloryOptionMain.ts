import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { rongyaozhuUI } from '#ui/rongyaozhuUI';
import { SysRef } from '../../../SysRef.ts';
import { getCard } from '../../card/bagQueries.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { isInCrystal } from '../../card/cardBase/holds.ts';
import { ECEquipCmd } from '../../equipCrystal/ECEquipCmd.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { EquipTool } from '../EquipTool.ts';
import { GLORY_SLOTS, slotOf } from '../gearRules.ts';
import { inscribing, strengthening, upgrading } from '../growthRules.ts';
import { type Piece, pieceIn } from '../pieces.ts';
import { canTake } from '../prices.ts';
import { Shared } from '../resonance.ts';
import { Wardrobe } from '../Wardrobe.ts';
import { GloryTab } from './GloryPage.ts';

/** The frame of a hero's six glory pieces. Its pages show the one that is chosen; of another player's hero only the first does. */
export class GloryOptionMain extends ManagerBase<rongyaozhuUI> {
  card!: Card;
  isObServer = false;
  /** The glory slot whose piece is shown. */
  private index = 0;
  /** The one that was asked for. It may have been empty. */
  private wanted = 0;
  private readonly pages: ManagerBase[] = [];

  constructor() {
    super(rongyaozhuUI, { atlas: 'rongyaozhuangbei.json', free: true });
  }

  override initManager(): void {
    this.listen(ItemCmd.EQUIP_UPDATE, this.piecesChanged);
    this.listen([UINotice.MASTER_LEVEL_CHANGE, ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.refreshPanel);
    this.onResult(ECEquipCmd.REQ_ECRYSTAL_USE, 'any', this.refreshPanel);
  }

  addPage(page: ManagerBase): void {
    this.pages.push(page);
  }

  open(card: Card, index = 0, observer = false): void {
    this.card = card;
    this.isObServer = observer;
    this.select(index);
    this.openMe();
  }

  get selectEquip(): Piece | undefined {
    return pieceIn(this.card, GLORY_SLOTS[this.index]!);
  }

  /** Whether the chosen piece is the player's to change. */
  get mayChange(): boolean {
    return !this.isObServer && !isInCrystal(this.card);
  }

  get hasBetter(): boolean {
    return this.mayChange && Wardrobe.betterFor(this.card, GLORY_SLOTS[this.index]!) !== undefined;
  }

  select(index: number): void {
    this.wanted = index;
    this.showWanted();
  }

  /** An empty slot is shown as soon as it is filled, and until then another one that isn't empty. */
  private showWanted(): void {
    const holds = (index: number) => pieceIn(this.card, GLORY_SLOTS[index]!) !== undefined;
    this.index = [this.wanted, this.index, ...GLORY_SLOTS.keys()].find(holds) ?? 0;
    this.refreshPanel();
  }

  refreshPanel(): void {
    for (const panel of [this, ...this.pages]) panel.redraw();
  }

  private piecesChanged(): void {
    if (this.isOpenOrComing && !this.isObServer) this.showWanted();
  }

  // ---- what it shows ----

  override initPanel(): void {
    this.view.btnLast.on('tap', this, () => this.turnTo(this.card.Prev));
    this.view.btnNext.on('tap', this, () => this.turnTo(this.card.Next));
  }

  override afterOpen(): void {
    this.view.tabGlory.selectedIndex = GloryTab.DETAIL;
    this.draw();
  }

  override afterClose(): void {
    this.view.tabGlory.selectedIndex = -1;
  }

  /** The hero's own frame, which lies behind, turns along. Who taps fast comes to the last hero before the arrow is gone. */
  private turnTo(card?: Card): void {
    if (!card) return;
    SysRef.cardMain.card = this.card = card;
    this.view.tabGlory.selectedIndex = GloryTab.DETAIL;
    this.showWanted();
  }

  override draw(): void {
    const { view, card, selectEquip: piece } = this;
    const canTurn = !this.isObServer && SysRef.cardMain.isOpen;
    view.btnLast.visible = canTurn && card.Prev !== undefined;
    view.btnNext.visible = canTurn && card.Next !== undefined;
    view.boxCard.dataSource = (piece && this.lenderOf(piece)) ?? card;
    view.listSlots.array = GLORY_SLOTS.map((pos, i) => ({ card, pos, chosen: i === this.index }));

    const grows = piece !== undefined && !isInCrystal(card);
    if (!grows) view.tabGlory.selectedIndex = GloryTab.DETAIL;
    for (const [tab, dot, stepOf] of [
      [view.btnTabStrengthen, view.imgStrTip, strengthening],
      [view.btnTabInscription, view.imgInscriptionTip, inscribing],
      [view.btnTabUpgrade, view.imgUpGradeTip, upgrading],
    ] as const) {
      tab.visible = grows;
      tab.disabled = this.isObServer;
      dot.visible = grows && this.mayChange && canTake(stepOf(piece));
    }
    view.tabGlory.refreshLabel();
    view.imgReplaceTip.visible = piece !== undefined && this.hasBetter;
    view.boxContain.visible = piece !== undefined;
    view.boxEmptyTip.visible = piece === undefined;
  }

  private lenderOf(piece: Piece): Card | undefined {
    if (this.isObServer || !isInCrystal(this.card)) return undefined;
    const lent = EquipTool.getEcEquips(Shared.EQUIP, slotOf(piece)).find(
      ({ equip }) => equip.i64ItemID === piece.i64ItemID,
    );
    return lent && getCard(lent.card.cardonlyid);
  }
}
