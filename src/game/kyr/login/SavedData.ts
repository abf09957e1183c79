import { clock, report } from '#engine';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { NCNotice } from '#game/kyr/netconnection/NCNotice';
import { Framework } from '#vesk/framework/Framework';
import { TotemNotice } from '#vesk/framework/TotemNotice';

/** The slots of what the game server keeps for the client, each of which belongs to one feature. */
export const SaveDataEnum = {
  GUIDE: 1,
  AUTOMATIC_COMBAT: 2,
  GUIDE_POOL: 3,
  SAVE_GUIDE: 4,
  HERO_POINT: 6,
  GEM_INS: 7,
  SKIP_SUMMON_ANI: 8,
  AFK_SHOP_TIP: 9,
  LADDER: 10,
  LCGM: 11,
  ARENA: 12,
  CRAZY_SUMMON_TIP: 13,
  SACRED_ANI_TIP: 14,
  MARKET: 15,
  MARKET_CROSS: 16,
  AUTO_SHOP_SETS: 17,
  AUTO_SHOP_CHECK: 18,
  SUMMON_CHECK_BAKE: 19,
  HERO_CHECK_BAKE: 20,
  SUMMON_CHECK_BAKE_TIP: 21,
  HERO_CHECK_BAKE_TIP: 22,
  FORMAT_SHOW_ATTR: 23,
  SUB_MSG_AFK_T: 24,
  SUB_MSG_AUCT_T: 25,
  SUB_MSG_SBK_T: 26,
  FIRSTCHARGE_OPEN_DAY: 27,
  RELIC_TIP_DAY: 28,
  WECHAT_SHARE_TIP_DAY: 29,
  SHOP_SHARE_TIP_DAY: 30,
  EQUIPSYN_SHARE_TIP_DAY: 31,
  GAME_CLUB_LIKE_COUNT: 32,
  GAME_CLUB_LOGIN_DAY: 33,
  FIRST_CHARGE_OPEN_TIP_DAY: 34,
  OPTION_SUMMON: (activity: number) => 5000 + activity,
} as const;

interface Slot {
  type: number;
  data: unknown;
}

/** Nobody says that a change has arrived. A line that takes it along has broken by then, in ms. */
const UNDERWAY = 60_000;

/**
 * What the game server keeps for the client, slot by slot. All slots are written together, so nothing is sent before the
 * server's own have come in this session; what changed meanwhile, or may have been lost with the line, is then put on top of
 * them.
 */
export class SavedData {
  private slots = new Map<number, unknown>();
  private changes = new Map<number, unknown>();
  private known = false;

  /** Takes the server's slots: the list of its `SAVE_DATA`. */
  initData(list: readonly { type: number; data: string }[]): void {
    this.slots = new Map();
    for (const { type, data } of list) {
      try {
        this.slots.set(type, JSON.parse(data));
      } catch (error) {
        report(error, `the saved slot ${type}`);
      }
    }
    this.known = true;
    if (this.changes.size) this.reqSave();
  }

  /** A new session begins: the server will tell its slots again. */
  forget(): void {
    this.known = false;
    clock.cancel(this, this.settle);
  }

  /** What was changed here has arrived, or somebody else's word is newer. */
  settle(): void {
    this.slots = this.all;
    this.changes = new Map();
  }

  /** Whether the server's slots have come in this session. */
  get isKnown(): boolean {
    return this.known;
  }

  getSaveData(type: number): unknown {
    return (this.changes.has(type) ? this.changes : this.slots).get(type) ?? null;
  }

  /** Who has changed a stored object in place sets `skipEqual` to false, since it still equals itself. */
  changeData(list: readonly Slot[], skipEqual = true): void {
    const changed = list.filter(({ type, data }) => !skipEqual || this.getSaveData(type) !== data);
    for (const { type, data } of changed) this.changes.set(type, data);
    if (changed.length) this.reqSave();
  }

  reqSave(): void {
    if (!this.known) return;
    clock.once(UNDERWAY, this, this.settle);
    const datas = [...this.all].sort(([a], [b]) => a - b).map(([type, data]) => ({ type, data: JSON.stringify(data) }));
    const notice = new TotemNotice(NCNotice.SEND_SESSION_TO_SERVER, { datas }, LogicCmd.SAVE_DATA);
    Framework.getInstance().totemManager.sendTotemNotice(notice);
  }

  private get all(): Map<number, unknown> {
    return new Map([...this.slots, ...this.changes]);
  }
}
