/*
 * Lists the player's own relics so that one can be put into, or taken out of, a slot of the
 * line-up editor. Opening stores the slot, drawing marks where each relic is worn, and a tap opens
 * the relic's tips with a wear action. That action refuses, asks first, or puts the relic in at
 * once. The line-up itself is kept by the editor, which is looked up anew each time.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { shenqi5UI } from '#ui/shenqi5UI';
import { SysRef } from '../../SysRef.ts';
import { CardFormatType } from '../card/format/CardFormatType.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RelicTips } from './RelicTips.ts';
import { listRelics } from './relicRules.ts';
import { RELIC_PANEL, RelicText } from './shownRelics.ts';

const Text = { IN_OTHER_TEAM: 1387, IN_OTHER_SLOT: 1713, FULL: 1714 } as const;

/** In the place of a line-up's type: its teams as they stand in the editor, saved or not. */
const EDITED = 0;

/** Chooses the relic for a slot of the team that is being edited. */
export class RelicCombatWear extends ManagerBase<shenqi5UI> {
  pos = 0;
  /** The relic that the slot held at the opening. */
  private selected = 0;

  constructor() {
    super(shenqi5UI, RELIC_PANEL);
  }

  override initManager(): void {
    this.listen('relicsChanged', this.redraw);
  }

  open(pos: number, currentSign = 0): void {
    this.pos = pos;
    this.selected = currentSign;
    this.openMe();
  }

  private get editor() {
    return CardFormatType.getFormatMain()!;
  }

  /**
   * The `editor` getter asserts that there is an editor, so the panel must not open without one.
   */
  override beforeOpen(): boolean {
    return CardFormatType.getFormatMain() !== null;
  }

  override initPanel(): void {
    const { tabBelong, btnCancel, listRelic } = this.view;
    tabBelong.on('change', this, this.redraw);
    btnCancel.on('tap', this, () => this.put(0));
    listRelic.renderHandler = (cell) => {
      // The same cell can be rendered again for another relic; without this, its taps would pile
      // up.
      cell.offAll(this);
      cell.on('tap', this, () => this.showTip(cell.dataSource!.starTpl.sign));
    };
  }

  override preOpen(): void {
    this.view.tabBelong.selectedIndex = 0;
  }

  override draw(): void {
    const { listRelic, tabBelong, boxEmptyTip, btnCancel } = this.view;
    btnCancel.visible = Boolean(this.editor.relic[this.pos]);
    const owned = SysRef.relicmanager.getAllRelics().filter(({ info }) => info);
    listRelic.array = listRelics(owned, tabBelong.selectedIndex, () => false).map((entry) => ({
      ...entry,
      worn: this.placeOf(entry.starTpl.sign),
      isCurrent: entry.starTpl.sign === this.selected,
    }));
    boxEmptyTip.visible = !listRelic.array.length;
  }

  /** Where a relic is worn among the teams that are being edited. */
  private placeOf(sign: number): { team: number; slot: number } | undefined {
    const { editor } = this;
    const team = editor.getOpenFmtRelicTeamBySign(sign);
    return team < 0 ? undefined : { team, slot: editor.getRelic(EDITED, team).indexOf(sign) };
  }

  private showTip(sign: number): void {
    const btnText = StrTools.toStr(RelicText.RELIC) + StrTools.toStr(RelicText.WEAR);
    RelicTips.getMe().open({ sign, action: { btnText, callBack: () => this.wear(sign) } });
  }

  private wear(sign: number): void {
    const { editor, pos } = this;
    const from = this.placeOf(sign);
    const isOwn = from?.team === editor.teamIndex;
    // Only a relic new to this team going into an empty slot is held to the limit. With 3 worn and
    // 3 allowed it is refused, while a filled slot or a move within the team passes.
    if (!isOwn && !editor.relic[pos] && editor.relicWearCnt >= editor.relicCanWearCnt) SendMsgTools.msgByID(Text.FULL);
    else if (!from || (isOwn && from.slot === pos)) this.put(sign);
    else {
      MessageBox.showMsg(StrTools.toStr(isOwn ? Text.IN_OTHER_SLOT : Text.IN_OTHER_TEAM), () => {
        // Sign 0 empties the slot that the relic leaves, before it goes into the chosen one.
        editor.setRelic(0, from.slot, from.team);
        this.put(sign);
      });
    }
  }

  private put(sign: number): void {
    this.editor.setRelic(sign, this.pos);
    this.closeMe();
  }
}
