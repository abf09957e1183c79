/*
 * Runs the window with three tabs that pass growth from one glory piece to another, reset a piece,
 * or resolve pieces into materials. Opening stores the source piece and the first tab, and
 * beginning a tab chooses the source alone. Changes of the choice end in a redraw, which fetches
 * the source's latest state and fills the box of the current tab. The three deeds go out through
 * one request, and the matching success code closes the window and calls whenDone.
 */
import type { Touch } from '#engine';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { rongyao9UI } from '#ui/rongyao9UI';
import type { Card } from '../../card/cardBase/Card.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { showNamed } from '../display.ts';
import { EquipSynCmd, GloryCode, GloryOption } from '../EquipSynCmd.ts';
import { isGlory } from '../gearRules.ts';
import { isRaised, legacyOf, REBORN, refundOfRebirth, refundOfResolve } from '../growthRules.ts';
import type { Piece } from '../pieces.ts';
import { itemsOf } from '../prices.ts';
import { Wardrobe } from '../Wardrobe.ts';
import { GlorySelectInheritPanel } from './GlorySelectInheritPanel.ts';
import { showColumns } from './gloryColumns.ts';

/**
 * Each number is at once the index in tabType, in SUCCESSES and in the boxes that draw switches,
 * so all of them must keep one order.
 */
export const GloryOptionTab = { INHERIT: 0, REBORN: 1, RESOLVE: 2 } as const;

const GRADES_TEXT = 1508;
const CHOOSE_FIRST_TEXT = 1764;
/**
 * The grade list is indexed like `graded` of a piece, with 0 in front for no filter.
 */
const ANY_GRADE = 0;
const Grades = { ROW: 44, RIM: 15 } as const;
/** Of what each tab does. */
const SUCCESSES: readonly number[] = [GloryCode.INHERITED, GloryCode.REBORN, GloryCode.RESOLVED];

/** Passes on what was put into a glory piece, undoes it, or gives pieces up for materials. */
export class GloryEquipOption extends ManagerBase<rongyao9UI> {
  /** Whose worn pieces may be resolved too. */
  private card: Card | null = null;
  private source!: Piece;
  private firstTab = 0;
  private whenDone?: () => void;
  /**
   * Survives a change of tab. Only a new opening clears it.
   */
  private heir?: Piece;
  private grade = ANY_GRADE;
  /** To be resolved, in the order in which they were chosen. */
  private chosen = new Set<Id>();

  constructor() {
    super(rongyao9UI, { free: true });
  }

  override initManager(): void {
    this.listen(ItemCmd.EQUIP_UPDATE, this.redraw);
    // Other windows get answers to this command too. The code must also fit the tab that is chosen
    // now: if the player has gone to another tab meanwhile, the window stays open and is redrawn
    // by the equipment update.
    this.listen(EquipSynCmd.RET_GLORY_EQUIP_OPT, ({ code }) => {
      if (!this.isOpen || !this.wasAskedHere || code !== SUCCESSES[this.view.tabType.selectedIndex]) return;
      this.closeMe();
      this.whenDone?.();
    });
  }

  /**
   * All four are stored before openMe, since preOpen already reads the source and the first tab.
   */
  open(card: Card | null, source: Piece, tab: number = GloryOptionTab.INHERIT, whenDone?: () => void): void {
    this.card = card;
    this.source = source;
    this.firstTab = tab;
    this.whenDone = whenDone;
    this.openMe();
  }

  private get gradeNames(): string[] {
    return StrTools.toStr(GRADES_TEXT).split('|');
  }

  /**
   * Glory pieces that nobody wears, and those of the card that was given. Without a card the ID is
   * undefined, which no worn piece matches, so only unworn ones remain.
   */
  private get scraps(): Piece[] {
    return Wardrobe.all().filter(
      (piece) =>
        isGlory(piece) &&
        (!piece.cardOnlyID || piece.cardOnlyID === this.card?.OnlyID) &&
        (this.grade === ANY_GRADE || piece.equipInfo.graded === this.grade),
    );
  }

  /** As they are now: the answer to another tab may have changed them. */
  private get chosenPieces(): Piece[] {
    const all = new Map(Wardrobe.all().map((piece) => [piece.i64ItemID, piece]));
    // An ID whose piece is gone gives an empty list, which flatMap drops, so it is neither counted
    // in the refund nor sent.
    return [...this.chosen].flatMap((id) => all.get(id) ?? []);
  }

  override initPanel(): void {
    const { view } = this;
    view.tabType.on('change', this, this.beginTab);
    view.btnSelectInherit.on('tap', this, () =>
      GlorySelectInheritPanel.getMe().open(this.source, (heir) => {
        this.heir = heir;
        this.redraw();
      }),
    );
    view.btnInherit.on('tap', this, () => {
      if (this.heir) this.send(GloryOption.INHERIT, [this.source, this.heir]);
      else SendMsgTools.msgByID(CHOOSE_FIRST_TEXT);
    });
    view.btnReborn.on('tap', this, () => this.send(GloryOption.REBORN, [this.source]));
    view.btnResolve.on('tap', this, this.resolve);
    // "All" is what the list shows: with a grade chosen only that grade, and pieces that this hero
    // wears are among them.
    view.btnResolveAll.on('tap', this, () => this.choose(this.scraps));

    // Five names make a list 220 high, and the panel around it 235.
    view.listCon.height = this.gradeNames.length * Grades.ROW;
    view.imgProvince.height = view.listCon.height + Grades.RIM;
    view.listCon.array = this.gradeNames.map((words) => ({ words }));
    view.listCon.selectHandler = (grade) => {
      // A negative index means that nothing is selected, and is no grade.
      if (grade < 0) return;
      this.grade = grade;
      // The choice starts empty, or it could hold pieces that the new grade hides from the list.
      this.choose([]);
    };
  }

  override preOpen(): void {
    this.heir = undefined;
    this.view.tabType.selectedIndex = this.firstTab;
    // Called outright, not left to the change event, so that the tab begins properly even if the
    // index was the same already.
    this.beginTab();
  }

  override afterClose(): void {
    GlorySelectInheritPanel.getMe().closeMe();
  }

  /**
   * The source is chosen last: selecting a grade in the list can run its handler, which empties
   * the choice.
   */
  private beginTab(): void {
    this.view.imgProvince.visible = false;
    this.view.listCon.selectedIndex = ANY_GRADE;
    this.choose([this.source]);
  }

  /**
   * A click on the button flips the list of grades, and a click anywhere else closes it.
   */
  override mouse_click({ target }: Touch): void {
    const { btnChoose, imgProvince } = this.view;
    imgProvince.visible = target === btnChoose && !imgProvince.visible;
  }

  private choose(pieces: readonly Piece[]): void {
    this.chosen = new Set(pieces.map(({ i64ItemID }) => i64ItemID));
    this.redraw();
  }

  private toggle({ i64ItemID }: Piece): void {
    // delete tells whether the ID was there, so one call both tests and removes. A piece that is
    // chosen again goes to the end of the order.
    if (!this.chosen.delete(i64ItemID)) this.chosen.add(i64ItemID);
    this.redraw();
  }

  /**
   * Once the source no longer exists, its last known state is kept, so that there is still
   * something to draw.
   */
  override draw(): void {
    const { view } = this;
    // a step that was taken before may be told only now
    this.source = Wardrobe.latest(this.source) ?? this.source;
    const tab = view.tabType.selectedIndex;
    for (const [i, box] of [view.boxInherit, view.boxReborn, view.boxResolve].entries()) box.visible = i === tab;
    if (tab === GloryOptionTab.INHERIT) this.showInherit();
    else if (tab === GloryOptionTab.REBORN) this.showRebirth();
    else this.showResolve();
  }

  private showInherit(): void {
    const { view, source, heir } = this;
    showNamed(view.boxSource, view.labSourceName, source);
    showNamed(view.boxHeir, view.labHeirName, heir);
    // The heir is previewed as a copy with the source's growth laid over its own. The order of the
    // spreads matters: the later one wins.
    showColumns(view, source, heir && { ...heir, ...legacyOf(source) });
    view.imgSelectTip.visible = !heir;
    view.boxNextAttr.visible = Boolean(heir);
    view.btnInherit.gray = !heir;
  }

  private showRebirth(): void {
    const { view, source } = this;
    showNamed(view.boxBefore, view.labBeforeName, source);
    // REBORN is laid over a copy, so the source keeps its levels until the answer comes.
    showNamed(view.boxAfter, view.labAfterName, { ...source, ...REBORN });
    view.listReborn.array = itemsOf(refundOfRebirth(source));
    view.btnReborn.gray = !isRaised(source);
  }

  private showResolve(): void {
    const { view, scraps, chosen } = this;
    view.btnChoose.label = this.gradeNames[this.grade]!;
    view.listResolveEquip.array = scraps.map((piece) => ({
      piece,
      chosen: chosen.has(piece.i64ItemID),
      toggle: () => this.toggle(piece),
    }));
    view.boxEmptyTip.visible = !scraps.length;
    // The refund counts the whole choice in its present state, so it falls to nothing when the
    // choice is empty.
    view.listResolve.array = itemsOf({ items: refundOfResolve(this.chosenPieces) });
    view.btnResolve.gray = !chosen.size;
  }

  /** The piece that a hero wears may have come here to be passed on: it isn't given up by the way. */
  private resolve(): void {
    // Read once: the number in the question and the pieces sent after it stay the same, even if
    // the choice changes while the question is open.
    const pieces = this.chosenPieces;
    const worn = pieces.filter(({ cardOnlyID }) => cardOnlyID).length;
    const send = () => this.send(GloryOption.RESOLVE, pieces);
    if (!pieces.length) SendMsgTools.msgByID(CHOOSE_FIRST_TEXT);
    else if (worn) MessageBox.showMsg(`有${worn}件装备正在穿戴，分解后无法找回，是否继续？`, send);
    else send();
  }

  /**
   * The order of the pieces carries meaning: for inheritance the giver comes first and the heir
   * second.
   */
  private send(opt: number, pieces: readonly Piece[]): void {
    this.request(EquipSynCmd.REQ_GLORY_EQUIP_OPT, { opt, equiponlyid: pieces.map(({ i64ItemID }) => i64ItemID) });
  }
}
