/*
 * Shows the pieces a hero can put in one slot and sends the player's choice. open() stores the
 * worn piece, slot and hero that the other methods read; draw() puts the worn piece in its own box
 * and the remaining candidates in a list. Each entry carries a choose callback that ends in one of
 * three requests: borrow through the crystal, take off or put on. While the panel is open or about
 * to open, EQUIP_UPDATE reads the worn piece afresh before redrawing.
 */
import type { Id } from '#game/kyr/netconnection/Id';
import { ListPopComp } from '#game/kyr/render/sysTools/comp/script/ListPopComp';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhuangbei4UI } from '#ui/zhuangbei4UI';
import { SysRef } from '../../SysRef.ts';
import { getCard } from '../card/bagQueries.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { ECEquipCmd } from '../equipCrystal/ECEquipCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { EquipTool } from './EquipTool.ts';
import { type Piece, pieceIn, pieceOf } from './pieces.ts';
import { Shared } from './resonance.ts';
import type { WearEntry } from './runtime/CardEquipWearCell.ts';
import { bestFirst, Wardrobe } from './Wardrobe.ts';

/**
 * Both layouts end at the same bottom edge: 83 + 665 = 246 + 502 = 748. Change top and height
 * together.
 */
const LIST = { ALONE: { top: 83, height: 665 }, BELOW_WORN: { top: 246, height: 502 } } as const;

/** Lets the player choose a piece for one slot. */
export class CardEquipWear extends ManagerBase<zhuangbei4UI> {
  private worn: Piece | null = null;
  private slot = 0;
  private heroId: Id = 0;

  constructor() {
    super(zhuangbei4UI, { atlas: 'zhuangbei.json', free: true });
  }

  override initManager(): void {
    this.listen(ItemCmd.EQUIP_UPDATE, () => {
      const card = this.isOpenOrComing && getCard(this.heroId);
      if (!card) return;
      // An empty slot must become null, since draw() compares with null and undefined would show
      // the worn box.
      this.worn = pieceIn(card, this.slot) ?? null;
      this.redraw();
    });
  }

  open(worn: Piece | null, slot: number, heroId: Id): void {
    this.worn = worn;
    this.slot = slot;
    this.heroId = heroId;
    this.openMe();
  }

  /** A hero in the crystal chooses among what the top heroes lend; each of those pieces names its wearer. */
  private candidates(): readonly Piece[] {
    const card = getCard(this.heroId);
    if (!card || !isInCrystal(card)) return Wardrobe.freeFor(this.heroId, this.slot);
    const lent = EquipTool.getEcEquips(Shared.EQUIP, this.slot);
    return bestFirst(lent.map(({ equip, card }) => pieceOf(equip, card.cardonlyid)));
  }

  override draw(): void {
    const { view, worn } = this;
    const candidates = this.candidates();
    const isWorn = ({ i64ItemID }: Piece) => i64ItemID === worn?.i64ItemID;
    view.boxEquip.visible = view.imgLine.visible = worn !== null;
    // The worn piece may itself be among the lent ones, and then its entry needs the lender's id.
    // With no match the id is 0, which leads choose() to taking it off.
    if (worn) view.boxEquip.dataSource = this.entryOf(worn, candidates.find(isWorn)?.cardOnlyID ?? 0);
    Object.assign(view.listEquip, worn ? LIST.BELOW_WORN : LIST.ALONE);
    view.listEquip.array = candidates
      .filter((piece) => !isWorn(piece))
      .map((piece) => this.entryOf(piece, piece.cardOnlyID));
    view.boxEmptyTip.visible = !view.listEquip.array.length;
  }

  override afterOpen(): void {
    this.view.listEquip.scrollTo(0);
    this.view.listEquip.getScript(ListPopComp)!.exe();
  }

  private entryOf(piece: Piece, forCardid: Id): WearEntry {
    return { piece, oldEquip: this.worn, forCardid, choose: () => this.choose(piece, forCardid) };
  }

  private choose(piece: Piece, lender: Id): void {
    const { heroId } = this;
    // The lender is tested first, so even a worn piece goes to the crystal request if it has one.
    if (lender) {
      const hero = [Number(heroId)];
      const from = { fromHeroOnlyId: [Number(lender)], fromType: Shared.EQUIP, fromIndex: this.slot };
      this.request(ECEquipCmd.REQ_ECRYSTAL_USE, { myHeroOnlyId: hero, myHeroRemove: hero, ...from });
    } else if (piece === this.worn) SysRef.equipManager.reqTakeOff([piece], heroId);
    else SysRef.equipManager.reqTakeOn(piece, heroId);
    this.closeMe();
  }
}
