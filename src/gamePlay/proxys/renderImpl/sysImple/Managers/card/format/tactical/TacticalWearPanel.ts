/*
 * Lets the player pick a tactic for the line-up being edited, with basic ones on one tab and
 * advanced ones on the other. Basic tactics are selected in the list and put on by wear; advanced
 * ones come in from TacticalWearTip. Both ways end in the nowType setter, which hands the id to
 * the editor and closes the panel. A change of tab goes through showFromTop, which fills the list,
 * scrolls up and shows the selection.
 */
import type { Control } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zhenfaUI } from '#ui/zhenfaUI';
import { SysRef } from '../../../../SysRef.ts';
import { FunID } from '../../../funcOpen/FunID.ts';
import { ManagerBase } from '../../../ManagerBase.ts';
import { CardFormatType } from '../CardFormatType.ts';
import { cellTexts } from './tacticLooks.ts';
import { allTactics, DEFAULT_TACTIC, type TacticEntry, tacticRow } from './tacticRules.ts';
import type { TacticalTpl } from './tpl/TacticalTpl.ts';

export const WearText = { LOCKED: 1293, LEVEL: 1788, NOT_OWNED: 1991, IN_USE: 1992 } as const;

const BASIC = 0;
const ADVANCED = 1;
const COLUMNS = ['前排', '中排', '后排'];

/**
 * A level equal to openLev is enough: at 20 the player may use a tactic that opens at 20.
 */
const isLocked = ({ openLev }: TacticalTpl) => openLev > MyLogicData.getLevel();

/** Where the player chooses the tactic of the line-up that he is editing. */
export class TacticalWearPanel extends ManagerBase<zhenfaUI> {
  private inUse = DEFAULT_TACTIC;

  constructor() {
    super(zhenfaUI, { atlas: 'zhandou.json', free: true });
  }

  open(tactic: number): void {
    // A line-up without a tactic passes 0 and gets the default. This is set before opening,
    // because afterOpen reads it.
    this.inUse = tactic || DEFAULT_TACTIC;
    this.openMe();
  }

  get nowType(): number {
    return this.inUse;
  }
  /** The line-up takes it. */
  set nowType(tactic: number) {
    this.inUse = tactic;
    const editor = CardFormatType.getFormatMain();
    // Without an open editor the choice is only remembered here, and no line-up changes.
    if (editor?.isOpen) editor.zhenXing = tactic;
    this.closeMe();
  }

  override initPanel(): void {
    const { view } = this;
    view.tabTactical.selectedIndex = BASIC;
    SysRef.funcopenManager.dimWay(view.tabTactical.items[ADVANCED] as Control, FunID.TACTICAL);
    view.tabBelong.selectedIndex = 0;
    view.tabTactical.on('change', this, this.kindChosen);
    view.tabBelong.on('change', this, this.showFromTop);
    view.listTactical.selectHandler = () => this.showChosen();
    view.btnWear.on('tap', this, this.wear);
  }

  /** Where the tactic in use can be seen, if that is open. */
  override afterOpen(): void {
    const { tabTactical, tabBelong } = this.view;
    // Basic tactics are those with a row at star 0. An advanced one in use shows the basic tab
    // while its function is closed.
    const isAdvanced = !tacticRow(this.inUse, 0) && SysRef.funcopenManager.sysAvailable(FunID.TACTICAL);
    tabTactical.selectedIndex = isAdvanced ? ADVANCED : BASIC;
    tabBelong.selectedIndex = 0;
    this.showFromTop();
  }

  private kindChosen(tab: number): void {
    const { tabTactical, tabBelong } = this.view;
    // The tab has switched by the time this runs, so a closed function is answered by switching it
    // back. The list below then fills with basic tactics.
    if (tab !== BASIC && !SysRef.funcopenManager.sysAvailable(FunID.TACTICAL, true)) tabTactical.selectedIndex = BASIC;
    tabBelong.selectedIndex = 0;
    this.showFromTop();
  }

  private get showsBasic(): boolean {
    return this.view.tabTactical.selectedIndex === BASIC;
  }

  private showFromTop(): void {
    const { listTactical } = this.view;
    // Fills the list first: the index below is searched in the new array.
    this.draw();
    listTactical.scrollTo(0);
    // An advanced list starts without a selection; -1 also comes out when the tactic in use isn't
    // among the basic ones.
    listTactical.selectedIndex = this.showsBasic
      ? listTactical.array.findIndex(({ tpl }) => tpl.id === this.inUse)
      : -1;
    // Brings the box of the chosen tactic into line with the index just set, hiding it for -1.
    this.showChosen();
  }

  override draw(): void {
    const { view, showsBasic } = this;
    view.btnWear.visible = showsBasic;
    view.boxBelong.visible = !showsBasic;
    view.listTactical.selectEnable = showsBasic;
    // The basic tab takes the star 0 row of each tactic and skips those without one. The advanced
    // tab puts owned tactics first, and the stable sort keeps the best first within both groups.
    view.listTactical.array = showsBasic
      ? [...allTactics().values()].flatMap(({ 0: tpl }) => (tpl ? { tpl } : []))
      : SysRef.tacticalManager.advanced(view.tabBelong.selectedIndex).sort((a, b) => Number(!a.info) - Number(!b.info));
  }

  private get chosen(): TacticEntry | undefined {
    const { array, selectedIndex } = this.view.listTactical;
    // An index of -1 gives undefined, which showChosen and wear take as nothing chosen.
    return array[selectedIndex];
  }

  private showChosen(): void {
    const { boxChosen, labChosen, labGives, btnWear } = this.view;
    const tpl = this.chosen?.tpl;
    boxChosen.visible = tpl !== undefined;
    btnWear.disabled = !tpl;
    if (!tpl) return;
    btnWear.gray = isLocked(tpl);
    // Cells are numbered three to a group: 0 to 2 are 前排, 3 to 5 中排, 6 to 8 后排. For cells 1, 3 and
    // 5, the first group has the texts of 1, the second those of 3 and 5, with equal texts named
    // once. A group without texts is left out, and if none has any, the description stands
    // instead.
    const gives = COLUMNS.flatMap((name, column) => {
      const texts = new Set(
        tpl.pos.filter((cell) => Math.floor(cell / 3) === column).flatMap((cell) => cellTexts(tpl, cell)),
      );
      return texts.size ? `${name} ${[...texts].join(' ')}` : [];
    });
    labChosen.text = tpl.name;
    labGives.text = gives.join('　') || tpl.desc;
  }

  private wear(): void {
    const tpl = this.chosen?.tpl;
    if (!tpl) return;
    // Checked here as well, since showChosen only makes the button gray for a locked tactic and
    // the tap can explain why.
    if (isLocked(tpl)) SendMsgTools.msgByID(WearText.LOCKED);
    else this.nowType = tpl.id;
  }
}
