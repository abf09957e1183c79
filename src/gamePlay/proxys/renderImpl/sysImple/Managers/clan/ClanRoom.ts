import type { View } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { PanelSettings } from '../PanelSettings.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { ClanCmd } from './ClanCmd.ts';
import { CLAN_ATLAS } from './clanWords.ts';
import { MyClanData } from './MyClanData.ts';

export const NoGuildText = { PLAIN: 980, FOR_BATTLES: 818 } as const;

/** A window of the guild: only members get in, the hall stays open behind it, and it closes on whoever is expelled. */
export abstract class ClanRoom<Kind extends View> extends ManagerBase<Kind> {
  protected readonly noGuildText: number = NoGuildText.PLAIN;

  constructor(uiClass: ViewClass<Kind>, settings: PanelSettings = {}) {
    super(uiClass, { atlas: CLAN_ATLAS, funcId: FunID.CLAN, friends: () => [SysRef.clanManager], ...settings });
  }

  override setUp(): this {
    this.listen(ClanCmd.RET_EXITED, () => this.closeWithAbove());
    // he was expelled while his line was lost
    this.listen(ClanCmd.RET_CLAN_INFO, ({ Clandb }) => Clandb || this.closeWithAbove('你已离开公会'));
    return super.setUp();
  }

  override beforeOpen(): boolean {
    if (!MyClanData.CalnId) SendMsgTools.msgByID(this.noGuildText);
    return MyClanData.CalnId !== 0;
  }

  /** The hall behind it shows sums and news to which the player and the others have added meanwhile. */
  override closeMe(keep?: unknown): void {
    const { isOpen } = this;
    super.closeMe(keep);
    if (isOpen && SysRef.clanManager.isOpen) SysRef.clanManager.askRecord();
  }

  /** What it shows has changed, and perhaps its dot. */
  refresh(): void {
    this.redraw();
    RDBinder.recheck(this);
  }
}
