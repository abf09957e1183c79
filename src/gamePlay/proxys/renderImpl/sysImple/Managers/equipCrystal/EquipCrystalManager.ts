/*
 * Edits a plan page by page and applies it to the hero for whom the window was opened and to those
 * who wear that page. A turn of the page drops the draft and asks the server; the answer reaches
 * `takePlans`, which builds the `PlanDraft` that all drawing reads. The pickers change it through
 * `updateEquip`, which redraws. Until the answer comes there is no draft, so the cells are empty
 * and the button for applying is off.
 */
import type { pbReturnCrystalPlan } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { wangzuo7UI } from '#ui/wangzuo7UI';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { EquipTool } from '../equip/EquipTool.ts';
import { pieceOf } from '../equip/pieces.ts';
import { FateChangeBag } from '../fate/FateChangeBag.ts';
import { entriesOf } from '../fate/FateEntry.ts';
import { gemOf } from '../gem/Gem.ts';
import { GemChangeBag } from '../gem/GemChangeBag.ts';
import { LevCrystalCmd } from '../levCrystal/LevCrystalCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { refreshRune } from '../rune/Rune.ts';
import { ECEquipCmd, PlanCode } from './ECEquipCmd.ts';
import { ECRuneChangeTips } from './ECRuneChangeTips.ts';
import { PlanDraft } from './PlanDraft.ts';
import {
  emptyPlan,
  FATE_CELLS,
  firstPieces,
  GEM_GROUPS,
  GLORY_SLOTS,
  NORMAL_SLOTS,
  RUNE_SOCKETS,
} from './planRules.ts';
import type { EquipCrystalEquipBox } from './runtime/EquipCrystalEquipBox.ts';

const HELP = 1397;
const KIND_NAMES = { amulets: '符文', fates: '神魂' } as const;
/** The socket in which each position shows its awakened gem. */
const AWAKENED_IN = [0, 5, 6, 11];

/** Where a plan is put together, and given to a hero in the crystal and to all others who wear it. */
export class EquipCrystalManager extends ManagerBase<wangzuo7UI> {
  /** From the server's answer until another page is turned to, or the editor closes. */
  draft?: PlanDraft;
  private heroId: Id = 0;

  constructor() {
    super(wangzuo7UI, { atlas: 'yingxiongwangzuo.json', standsAlone: true, free: true });
  }

  override initManager(): void {
    this.listen(LevCrystalCmd.RET_CRYSTAL_PLAN, this.takePlans);
    this.closeOnResult(ECEquipCmd.REQ_ECRYSTAL_USE, [PlanCode.WORN, PlanCode.NOTHING_LENT]);
  }

  openPanel(hero: Card): void {
    this.heroId = hero.OnlyID;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return !this.isBeingSaved;
  }

  /**
   * Pages count from 1 and tabs from 0, so no selected tab gives 0, which `turnPage` takes as no
   * page.
   */
  private get page(): number {
    return this.view.tabPage.selectedIndex + 1;
  }

  /**
   * A page that was never applied begins as a copy of the first. What he has put together since stays when all is told anew, as
   * by a login.
   */
  private takePlans(offer: pbReturnCrystalPlan): void {
    // The answer may arrive after the window was closed, and must not leave a draft behind.
    if (!this.isOpen) return;
    const { draft, page } = this;
    const plan = draft?.plan ?? SysRef.levCrystalManager.getCrystalPlanByPage(page) ?? emptyPlan(page);
    // The name is filled in only for a new draft, so that a repeated answer doesn't overwrite what
    // is being typed. A plan taken from another page comes without its name.
    if (!draft) this.view.inputWords.text = plan.page === page ? plan.szname : '';
    this.draft = new PlanDraft(plan, offer);
    this.redraw();
  }

  /** For the pickers: changes the plan that is being edited, if one is. */
  updateEquip(change: (draft: PlanDraft) => void): void {
    if (this.draft) change(this.draft);
    this.redraw();
  }

  // ---- the window ----

  override initPanel(): void {
    const { view } = this;
    view.tabPage.on('change', this, this.turnPage);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    view.btnSync.on('tap', this, this.apply);
  }

  /** Before it is drawn, or it would be drawn twice. */
  override preOpen(): void {
    this.turnToPlan();
  }

  /** It may have been open already, for another hero. */
  override afterOpen(): void {
    this.turnToPlan();
  }

  private turnToPlan(): void {
    // Plan 3 selects tab 2. A plan number of 0 would give -1 and is raised to the first tab.
    this.view.tabPage.selectedIndex = Math.max(0, SysRef.levCrystalManager.getCardPlanByOnlyid(this.heroId) - 1);
  }

  override afterClose(): void {
    // With no tab selected `turnPage` drops the draft and stops. The next opening is then a change
    // of tab even for the same page, and asks the server anew.
    this.view.tabPage.selectedIndex = -1;
  }

  private turnPage(): void {
    // Must go before the answer comes, or `takePlans` would carry the plan of the old page over to
    // the new one.
    this.draft = undefined;
    if (!this.page) return;
    // The first page is asked for as well, since a page never applied starts from it. Page 3 asks
    // for 1 and 3, page 1 only for itself.
    this.sendRpcNotice(LevCrystalCmd.REQ_CRYSTAL_PLAN, {
      infos: [...new Set([1, this.page])].map((page) => ({ page })),
    });
    this.redraw();
  }

  private cell(name: string): EquipCrystalEquipBox {
    return this.view.getChild<EquipCrystalEquipBox>(name)!;
  }

  override draw(): void {
    const { view, draft } = this;
    const pieces = draft ? [...draft.plan.equips, ...draft.plan.gloryequips] : [];
    // Undefined for a slot that the plan leaves empty, or while there is no draft.
    const pieceIn = (slot: number) => firstPieces(pieces, [slot]).map((piece) => pieceOf(piece))[0];
    const glory = GLORY_SLOTS.map((slot) => ({ item: pieceIn(slot), mark: EquipTool.getGloryIconByPos(slot) }));
    for (const slot of NORMAL_SLOTS) this.cell(`equip${slot}`).dataSource = { item: pieceIn(slot) };
    // The first half of the glory slots goes to the left, the rest to the right.
    view.listLeft.array = glory.slice(0, glory.length / 2);
    view.listRight.array = glory.slice(glory.length / 2);
    this.drawRunes();
    this.drawFates();
    this.drawGems();
    view.btnSync.disabled = !draft;
  }

  private drawRunes(): void {
    for (const socket of RUNE_SOCKETS) {
      const rune = this.draft?.runeIn(socket);
      // A socket without a rune gets no `tap`, as there is nothing to exchange in it.
      this.cell(`rune${socket}`).dataSource = rune
        ? { item: refreshRune(rune), tap: () => ECRuneChangeTips.getMe().open(socket) }
        : {};
    }
  }

  private drawFates(): void {
    const { draft, heroId } = this;
    for (const cell of FATE_CELLS) {
      const fate = draft?.fateIn(cell);
      const pick = () => FateChangeBag.getMe().open({ info: { OnlyID: heroId, inLevCrystal: true }, index: cell + 1 });
      // A filled cell can be changed; an empty one opens the picker only if more fates are offered
      // than the plan uses. Five offered with four in use will do, four with four won't.
      const hasChoice = fate || (draft && draft.offer.fates.length > draft.plan.fates.length);
      this.cell(`fate${cell}`).dataSource = { fate: fate && entriesOf([fate])[0], tap: hasChoice ? pick : undefined };
    }
  }

  private drawGems(): void {
    const { draft } = this;
    for (const [position, { sockets, awakened }] of GEM_GROUPS.entries()) {
      // An awakened gem stands for its whole group: the group's other sockets are hidden, the one
      // named in `AWAKENED_IN` shows the awakened stone, and the picker stays shut.
      const awake = awakened && draft?.plan[awakened];
      if (awakened) this.view.getChild(`imgAwaken_${position}`)!.visible = Boolean(awake);
      for (const socket of sockets) {
        const cell = this.cell(`gem${socket}`);
        const id = awake ? awake.stoneid : draft?.gemIn(socket);
        const pick = () => GemChangeBag.getMe().showMe(undefined, socket, true);
        // A socket with a gem can be changed; an empty one needs at least one gem that the draft
        // has for it.
        const hasChoice = !awake && (id || draft?.gemsFor(socket).length);
        cell.visible = !awake || socket === AWAKENED_IN[position];
        cell.dataSource = { item: id ? gemOf(id).data : undefined, tap: hasChoice ? pick : undefined };
      }
    }
  }

  // ---- what it sends ----

  private apply(): void {
    // a page may have been turned since the button was drawn
    if (!this.draft) return;
    const { plan, unavailable } = this.draft;
    const wearers = SysRef.levCrystalManager.planDic[this.page] ?? [];
    // The hero of this window is added to those who wear the page already, as he may be new to it.
    const fromHeroOnlyId = [...new Set([...wearers, this.heroId])].map(Number);
    // A copy, so that the kinds emptied in `send` stay in the draft if the player declines. The
    // page is set anew because the plan may have come from another one.
    const named = { ...plan, page: this.page, szname: this.view.inputWords.text.trim() };
    const send = () => {
      for (const kind of unavailable) named[kind] = [];
      this.request(ECEquipCmd.REQ_ECRYSTAL_USE, { plan: named, fromHeroOnlyId });
    };
    const kinds = unavailable.map((kind) => KIND_NAMES[kind]).join('、');
    // Asks first only if some kind would be emptied; otherwise the plan goes out at once.
    if (kinds) MessageBox.showMsg(`当前方案${kinds}不可选，是否确认恢复为默认设置?`, send);
    else send();
  }
}
