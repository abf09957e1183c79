import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { dayOf } from '#game/kyr/render/sysTools/calendar';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { PfApi } from '#pf/PfApi';
import { gerenxinxizi2UI } from '#ui/gerenxinxizi2UI';
import { Session } from '../../notices.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { PfActTpl } from '../pfAct/PfActTpl.ts';
import { SetingCmd } from './SetingCmd.ts';

export interface Reminder {
  tpl: PfActTpl;
  agreed: boolean;
  ask(): void;
}

/** The slots of the saved data that remember when the player was last asked, and for which kind of reminder. */
export const SubMsgSlot = { IDLE_REWARDS: 24, CLAN_LEADER: 25, CLAN_WAR: 26 } as const;
const KINDS = { [SubMsgSlot.IDLE_REWARDS]: 1, [SubMsgSlot.CLAN_LEADER]: 3, [SubMsgSlot.CLAN_WAR]: 8 };
/** The `fun` of the rows that are reminders. */
const REMINDS = 1;

type Consents = Record<string, string>;

/**
 * Reminders that the host may send while the player is away. The host keeps his consent, the server sends them. It exists
 * only with the launch argument `showSubMsg`.
 */
export class SubMsgManager extends ManagerBase<gerenxinxizi2UI> {
  /** Not there before the host has said what the player has agreed to. */
  private reminders?: Reminder[];
  private readonly accepted = new Set<number>();
  private entered = false;

  constructor() {
    super(gerenxinxizi2UI, { free: true });
  }

  override initManager(): void {
    this.listen('baseLoadingOk', () => PfApi.getMe().querySubscribe((consents) => this.begin(consents)));
    this.listen(Session.ENTERED, () => {
      this.entered = true;
      this.report();
    });
  }

  private get rows(): PfActTpl[] {
    const all = PfActTpl.all;
    return all.filter(({ fun, appID }) => fun === REMINDS && appID === Number(LoginInfo.appID));
  }

  private begin(consents: Consents): void {
    const { rows } = this;
    this.reminders = rows.map((tpl) => ({ tpl, agreed: false, ask: () => this.reqSubMsg(tpl) }));
    this.take(rows, consents);
    this.report();
  }

  private take(rows: readonly PfActTpl[], consents: Consents): void {
    for (const reminder of this.reminders?.filter(({ tpl }) => rows.includes(tpl)) ?? []) {
      reminder.agreed = consents[reminder.tpl.paramStr] === 'accept';
      if (reminder.agreed) this.accepted.add(reminder.tpl.index);
    }
    this.redraw();
  }

  override draw(): void {
    this.view.listMsg.array = this.reminders ?? [];
  }

  reqSubMsg(row: PfActTpl): void {
    PfApi.getMe().reqSubscribe(row.paramStr, (consents) => {
      const before = this.accepted.size;
      this.take([row], consents);
      if (this.accepted.size > before) this.report();
    });
  }

  /** A consent is good for one reminder, so a feature asks again on each day that it is opened. */
  checkSubDailyMsg(slot: keyof typeof KINDS): void {
    const now = serverTime() * 1000;
    const asked = Number(LoginInfo.savedData.getSaveData(slot) ?? 0);
    const rows = this.rows.filter(({ index }) => index === KINDS[slot]);
    if (!rows.length || dayOf(asked / 1000) === dayOf(now / 1000)) return;
    this.reqSubMsgArr(rows);
    LoginInfo.savedData.changeData([{ type: slot, data: now }]);
  }

  private reqSubMsgArr(rows: readonly PfActTpl[]): void {
    const templates = rows.map(({ paramStr }) => paramStr);
    PfApi.getMe().reqSubscribe(templates, (consents) => {
      this.take(rows, consents);
      this.report();
    });
  }

  /** The list replaces the server's, so it waits until it is whole. */
  private report(): void {
    if (this.entered && this.reminders) this.sendRpcNotice(SetingCmd.REQ_UPDATE_SUB_MSG, { eType: [...this.accepted] });
  }
}
