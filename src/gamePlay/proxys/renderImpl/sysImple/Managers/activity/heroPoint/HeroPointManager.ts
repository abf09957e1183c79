/*
 * Runs the summon hall's page on which the player draws for a hero of his choice. The event's
 * detail lists summon types, and the chosen one, or else the first, is the type the page works
 * with: heroOf turns a type into a card with the draws left to its guarantee, openSelect offers
 * the whole list, and send passes the type to the hall. HeroDraw supplies the shared page, while
 * the hall is set as master and gets this page as a tab in initManager.
 */
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { genType } from '../../redDot/RDType.ts';
import { drawState } from '../../summon/drawing.ts';
import { HallTab, SummonDot } from '../../summon/hall.ts';
import { bindSacrificeBox } from '../../summon/sacrificeBox.ts';
import { drawsToGuarantee } from '../../summon/summonState.ts';
import { summonRowOf } from '../../summon/summonTables.ts';
import { type ChosenHero, HeroDraw } from '../optionSummon/HeroDraw.ts';
import { HeroPointSelectManager } from './HeroPointSelectManager.ts';

const Text = { HELP: 1271, NEVER_RESETS: 1605 } as const;
/** Above the hall's tabs. */
const ACTIONS_BOTTOM = 116;

/** The third page of the summon hall, while its event runs: each hero on offer is a kind of summon. */
export class HeroPointManager extends HeroDraw {
  constructor() {
    super(FunID.HEROPOINT);
  }

  override initManager(): void {
    super.initManager();
    const hall = SysRef.summonMain;
    this.setMasterManager(hall);
    TabNav.addCoInfo('tabSummonMain', HallTab.HERO_POINT, this, 'boxSummon', () => this.mayOpen(), hall);
  }

  override get rdType(): readonly number[] {
    return [genType(this.actType, 0, 1), SummonDot.ENTRANCE];
  }

  protected override get introId(): number {
    return Text.HELP;
  }

  protected override get giftLook(): { title: string; note: number } {
    return { title: 'img_zxlb.png', note: Text.NEVER_RESETS };
  }

  override infoUpdate(): void {
    super.infoUpdate();
    // Info may arrive before the hall's view is loaded; then there is no label to refresh.
    SysRef.summonMain.uiLoader?.view?.tabSummonMain.refreshLabel();
  }

  // ---- the choice, which is a summon type ----

  private get types(): number[] {
    // The filter drops 0, so '12|0|15' gives 12 and 15. summonType relies on this, as it takes 0
    // for no choice.
    return splitAsInt(this.detail?.orther ?? '', '|').filter(Boolean);
  }

  override get summonType(): number {
    // A choice of 0 falls back to the first type on offer, and with none on offer the result is
    // -1.
    return this.selectSummonType || (this.types[0] ?? -1);
  }

  protected override get slot(): number {
    return SaveDataEnum.HERO_POINT;
  }

  protected override heroOf(type: number): ChosenHero | undefined {
    // A type that is no longer on offer gives undefined even if its summon row still exists, so an
    // old choice isn't taken for a current hero.
    const row = this.types.includes(type) ? summonRowOf(type) : undefined;
    return (
      row && {
        cardId: row.cardId,
        preview: row.preview,
        drawsLeft: drawsToGuarantee(row, drawState().info[row.countType]),
      }
    );
  }

  protected override openSelect(): void {
    HeroPointSelectManager.getMe().open(this.types, this);
  }

  // ---- the page ----

  override initPanel(): void {
    super.initPanel();
    const { boxHall, boxActions, btnGrit, checkBack } = this.view;
    boxHall.visible = true;
    boxActions.bottom = ACTIONS_BOTTOM;
    btnGrit.skin = getFullResUrl('uiAtlasClip', 'dianjiang', 'sbtn_dinxlb.png');
    bindSacrificeBox(checkBack, SaveDataEnum.HERO_CHECK_BAKE);
  }

  override renderPanel(): void {
    super.renderPanel();
    const { boxDayCnt, imgDayCnt, boxBack } = this.view;
    // all of its heroes count under one limit
    boxDayCnt.visible = imgDayCnt.visible = this.summonTpl !== undefined;
    boxBack.visible = SysRef.funcopenManager.sysAvailable(FunID.AUTOSACRIFICE);
  }

  protected override send(counttype: number): void {
    const { boxBack, checkBack } = this.view;
    // The tick counts only while its box is visible: one that was left on has no effect when
    // renderPanel has hidden the box.
    SysRef.summonMain.reqSummon(counttype, this.summonType, 0, null, -1, boxBack.visible && checkBack.selected);
  }
}
