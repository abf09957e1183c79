import type { pbPrepairFormation } from '#game/kyr/netconnection/command';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { bianduiUI } from '#ui/bianduiUI';
import { SysRef } from '../../SysRef.ts';
import { watchPlace } from '../../whereabouts.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { CardFrameManager } from '../card/CardFrameManager.ts';
import { HOLD_CHANGES } from '../card/cardBase/holds.ts';
import { CardFormatCmd } from '../card/format/CardFormatCmd.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { FormatStore } from '../card/format/FormatStore.ts';
import type { StoredTeam } from '../card/format/teams.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { FormationCmd } from './FormationCmd.ts';
import { FormationTpl } from './FormationTpl.ts';
import { askKeeper, askKeepers } from './keepers.ts';

const HUB_TAB = 2;

interface Preset {
  readonly name: string;
  /** Once it has been saved. */
  readonly teaminfo?: StoredTeam;
}

/** The player's presets, and the page of the hub that shows all of his line-ups. */
export class FormationManager extends ManagerBase<bianduiUI> {
  /** By index. */
  readonly fmts = new Map<number, Preset>();
  /** The team that the player has last looked at in each row, by the row's id. */
  readonly shownTeams = new Map<number, number>();
  /** The functions whose features keep their own teams, once the server has told these. */
  private readonly told = new Set<number>();
  /** An editor that waits for them. */
  private awaited?: { funID: number; isHere: () => boolean; open: () => void };

  constructor() {
    super(bianduiUI, { free: true });
  }

  override initManager(): void {
    const hub = CardFrameManager.getMe();
    this.setMasterManager(hub);
    TabNav.addCoInfo('tabCardFunc', HUB_TAB, this, 'boxContent', undefined, hub);
    this.listen(FormationCmd.MSG_FORMAT, this.updateFmt);
    const { MSG_ABI_CHANGE, MSG_ADVFORMAT } = CardFormatCmd;
    this.listen([...HOLD_CHANGES, MSG_ABI_CHANGE, MSG_ADVFORMAT, UINotice.MASTER_CP_CHANGE], this.redraw);
  }

  getFmt(index: number): Partial<Preset> {
    return this.fmts.get(index) ?? {};
  }

  /** For features that keep their own teams, when the server has told them. */
  refreshListModule(funID: number): void {
    const { awaited } = this;
    this.told.add(funID);
    this.redraw();
    if (awaited?.funID !== funID) return;
    this.awaited = undefined;
    if (awaited.isHere()) awaited.open();
  }

  /** Opens an editor for such teams, as soon as they are there: an empty one would be saved over them. */
  whenTold(funID: number, open: () => void): void {
    if (this.told.has(funID)) {
      open();
      return;
    }
    this.awaited = { funID, isHere: watchPlace(), open };
    // the server may have refused to tell them before
    askKeeper(funID);
  }

  private updateFmt({ team }: pbPrepairFormation): void {
    const store = FormatStore.getMe();
    for (const { index, name, teaminfo } of team) {
      if (!teaminfo) store.forget(FmtType.PRESET + index);
      this.fmts.set(index, { name, teaminfo: teaminfo ? store.handleData(teaminfo) : undefined });
    }
    this.sendCall(CardCmd.FORMAT_REFRESH);
  }

  override initPanel(): void {
    const { tabBnt, listFmt } = this.view;
    tabBnt.selectedIndex = 0;
    tabBnt.on('change', this, () => {
      this.draw();
      listFmt.scrollTo(0);
    });
  }

  override preOpen(): void {
    this.shownTeams.clear();
  }

  override askServer(): void {
    askKeepers();
  }

  override draw(): void {
    const { tabBnt, listFmt, boxEmptyTip } = this.view;
    const rows = FormationTpl.where({ type: tabBnt.selectedIndex + 1 });
    listFmt.array = rows.filter(({ funID }) => !funID || SysRef.funcopenManager.sysAvailable(funID));
    boxEmptyTip.visible = !listFmt.array.length;
  }
}
