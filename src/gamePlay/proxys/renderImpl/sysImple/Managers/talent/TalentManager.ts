/*
 * Keeps the learned talents as the server reports them and builds a hero's talent page and red
 * dots from them. Server messages end in one store step, which fills a map by talent id and hands
 * the whole list on for the bonuses. What a hero wears is read from the hero itself and joined
 * with that map to give the slots, from which both the page and the talent dot are drawn. A redraw
 * also reckons the red dots anew, so a change in the bag that triggers it reaches the hero tab
 * too.
 */
import type { sttalent_single } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { tianfu0UI } from '#ui/tianfu0UI';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { HeroPage, HeroTab } from '../card/cardMain/HeroPage.ts';
import { isSlotOpen, SlotSystem, slotRows } from '../fate/heroSlots.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { RuneCmd } from '../rune/RuneCmd.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { GrimoiresCmd } from './grimoires/GrimoiresCmd.ts';
import { GrimoiresLibraryManager } from './grimoires/GrimoiresLibraryManager.ts';
import { GrimoiresWearCell } from './grimoires/runtime/GrimoiresWearCell.ts';
import { betterRunesFor, openSocket, RUNE_DOTS, tellIfClosed } from './RuneSockets.ts';
import { TalentBrowseManager } from './TalentBrowseManager.ts';
import { TalentCmd, TalentCode } from './TalentCmd.ts';
import { inBag } from './talentLooks.ts';
import {
  getTplByStar,
  getUpStarNeedLevel,
  packTalent,
  starObstacle,
  talentBonus,
  talentIds,
  totalLevelOf,
  wornTalentIds,
} from './talentRules.ts';
import { drawTalentSheet, grimoiresAreOpen, SubTab } from './talentSheet.ts';

/** The talents that the player has learned, and the page of a hero on which talents, runes and grimoires are worn. */
export class TalentManager extends HeroPage<tianfu0UI> {
  /**
   * By talent id. An id without an entry counts as not learned, which the code below treats as
   * star 0.
   */
  readonly infos = new Map<number, sttalent_single>();
  /** The socket that was tapped last: that is where a rune goes. */
  pos = 0;

  constructor() {
    super(tianfu0UI, HeroTab.TALENT, { free: true });
  }

  override initManager(): void {
    // This message replaces the whole map, hence the clearing; the answers to upgrades below merge
    // into it, so talents they don't name stay as they are.
    this.listen(TalentCmd.MSG_TALENT, ({ info }) => {
      this.infos.clear();
      this.store(info);
    });
    for (const cmd of [TalentCmd.RET_UP_STAR, TalentCmd.RET_UP_LEVEL]) {
      this.listen(cmd, ({ result, new_data }) => {
        SendMsgTools.msgByOper(cmd, result);
        if (result === TalentCode.DONE) this.updataTanlentInfo(new_data);
      });
    }
    for (const cmd of [TalentCmd.RET_TALENT_ON, TalentCmd.RET_TALENT_OFF]) {
      this.listen(cmd, ({ result }) => {
        SendMsgTools.msgByOper(cmd, result);
        if (result === TalentCode.DONE) TalentBrowseManager.getMe().closeIfAskedHere();
      });
    }
    this.listen([ItemCmd.UPDATE_BAG_ITEM, GrimoiresCmd.GRIMOIRES_BAG_REFRESH, RuneCmd.BAG_REFRESH], this.redraw);
  }

  /**
   * The map has to be filled first, since the panels refreshed after it would otherwise show the
   * old stars.
   */
  private updataTanlentInfo(grown: readonly sttalent_single[]): void {
    this.store(grown);
    SysRef.talentStudyManager.refreshPanel();
    // every hero has another power now
    SysRef.cardMain.refresh();
  }

  private store(talents: readonly sttalent_single[]): void {
    for (const talent of talents) this.infos.set(talent.id, talent);
    // The bonus is set from all learned talents, not just from those that came in, because an
    // answer may name a single one.
    CardTool.setOwned(talentBonus, { talents_info: [...this.infos.values()].map(packTalent) });
  }

  // ---- what others ask ----

  get talentIDArr(): number[] {
    return talentIds();
  }

  get talentAllLevel(): number {
    return totalLevelOf([...this.infos.values()]);
  }

  /** Whether a talent can be learned, or get a star. One that asks for no total level doesn't call attention to itself. */
  canGrow(id: number): boolean {
    const star = this.infos.get(id)?.star ?? 0;
    // Star 0 skips this test, so a talent not yet learned can still count. At star 2 the level
    // asked for star 3 is looked up, and if that is 0 the answer is no, whatever the bag holds.
    if (star && !getUpStarNeedLevel(id, star + 1)) return false;
    return !starObstacle(id, star, this.talentAllLevel, inBag);
  }

  /** By the hero in the frame. */
  isWorn(id: number): boolean {
    return this.card !== undefined && wornTalentIds(this.card.hero).includes(id);
  }

  /** Whether the player has learned one that this hero doesn't wear. */
  hasUnworn(card: Card): boolean {
    const worn = wornTalentIds(card.hero);
    return [...this.infos.keys()].some((id) => !worn.includes(id));
  }

  // ---- red dots: each also sets its share of the tab's, for the hero in the frame ----

  checkTip(card?: Card): boolean {
    if (!card) return false;
    const hasRoom = this.slotsOf(card).some(({ lock, info }) => !lock && !info);
    // The tab's share is held back for a hero in the crystal, but the result isn't: a caller may
    // get true while the tab stays unlit.
    const found = (hasRoom && this.hasUnworn(card)) || this.anyCanGrow();
    if (card === this.card) RDBinder.sendTip(this, RDType.TAB_CARD_TALENT, found && !isInCrystal(card));
    return found;
  }

  checkRuneTip(card?: Card): boolean {
    if (!card) return false;
    const better = betterRunesFor(card);
    if (card === this.card) {
      // For a hero in the crystal the list is empty, so both socket dots are sent false and go
      // out.
      for (const [pos, dot] of RUNE_DOTS.entries()) RDBinder.sendTip(this, dot, better[pos] ?? false);
      // The sender is RUNE_DOTS and not this manager, whose share of the same tab dot belongs to
      // the talents in checkTip.
      RDBinder.sendTip(RUNE_DOTS, RDType.TAB_CARD_TALENT, better.includes(true));
    }
    return better.includes(true);
  }

  checkGrimoiresTip(card: Card): boolean {
    const grimoires = SysRef.grimoiresManager;
    const found = grimoiresAreOpen() && grimoires.slotsOf(card).some(GrimoiresWearCell.checkTip);
    if (card === this.card) RDBinder.sendTip(grimoires, RDType.TAB_CARD_TALENT, found && !isInCrystal(card));
    return found;
  }

  /**
   * No hero enters into this, so one talent that can grow makes checkTip true for whichever hero
   * is asked about.
   */
  private anyCanGrow(): boolean {
    return this.talentIDArr.some((id) => this.canGrow(id));
  }

  // ---- the page ----

  override initPanel(): void {
    const { view } = this;
    view.tabType.on('change', this, this.redraw);
    view.btnStudy.on('tap', this, () => SysRef.talentStudyManager.openMe());
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.SKILL));
    view.btnLibrary.on('tap', this, () => GrimoiresLibraryManager.getMe().openMe());
    // The place in this array is the socket's number, so its order must match that of RUNE_DOTS
    // and the `pos` of the runes.
    for (const [pos, socket] of [view.boxRune0, view.boxRune1].entries()) {
      socket.on('tap', this, () => this.runeClick(pos));
      RDBinder.bindRD(socket.imgTip, RUNE_DOTS[pos]!);
    }
  }

  override preOpen(): void {
    this.view.tabType.selectedIndex = SubTab.TALENTS;
  }

  override draw(): void {
    const { view, card } = this;
    if (!card) return;
    const talents = this.slotsOf(card);
    drawTalentSheet(view, card, (pos) => talents[pos]!);
    view.imgTalentTip.visible = this.checkTip(card);
    view.imgTipTalent.visible = this.anyCanGrow() && !isInCrystal(card);
    view.imgGrimoiresTip.visible = this.checkGrimoiresTip(card);
    // Its result isn't needed here: the socket dots were bound in initPanel and follow what is
    // sent.
    this.checkRuneTip(card);
  }

  renderRune(): void {
    this.redraw();
  }

  /** A talent in one of them has the star that the player has given it since. */
  private slotsOf(card: Card) {
    const rows = slotRows(SlotSystem.TALENT);
    return wornTalentIds(card.hero).map((id, pos) => {
      // A worn id that isn't in the map gives neither info nor tpl, so an open slot with it counts
      // as free in checkTip.
      const info = this.infos.get(id);
      const gridTpl = rows[pos];
      return {
        lock: !isSlotOpen(gridTpl, card.hero),
        card,
        info,
        tpl: info && getTplByStar(id, info.star),
        pos,
        gridTpl,
      };
    });
  }

  private runeClick(pos: number): void {
    // A tap on a closed socket ends with the message, and `pos` keeps the last open one.
    if (tellIfClosed(this.card!, pos)) return;
    this.pos = pos;
    openSocket(this.card!, pos);
  }
}
