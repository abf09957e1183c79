import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { LoginNotice } from '#game/kyr/login/LoginNotice';
import type { AnswerBody, AnswerId, stCretCharBase, stCretValueChange } from '#game/kyr/netconnection/command';
import type { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import type { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';

/** The moments that many features care for. */
export const Session = {
  /** The player has entered, also again after a lost line. All that the server says at a login follows. */
  ENTERED: LogicCmd.INFO_GAME_SERVER_ENTERED,
  /** The server's midnight. */
  NEW_DAY: LogicCmd.NEW_DAY,
  OFF_LINE: 'logicShowOffLine',
} as const;

/** What the bundles say, with its body. */
export interface Notices {
  /** The tables are there. */
  baseLoadingOk: undefined;
  /** The stage shows something else now: see `GameStageState`. */
  changeState: unknown;
  logicSocketConnected: undefined;
  [Session.OFF_LINE]: unknown;
  [LoginNotice.GIVEN_UP]: undefined;
}

type PlainCall = Exclude<(typeof UINotice)[keyof typeof UINotice], typeof UINotice.LOGIN_OK>;

/**
 * What the client tells itself, with its body. A feature enters its own calls beside its constants:
 *
 *     declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
 *       interface Calls { [ClanCmd.LEFT]: { clanId: Id } }
 *     }
 */
export interface Calls extends Record<PlainCall, unknown> {
  [UINotice.MASTER_BASE_ATTRI_CHANGE]: stCretCharBase;
  [UINotice.UPDATE_WEALTH]: stCretValueChange;
  [UINotice.PLAYER_LEVEL_CHANGE]: { oldLv: number; curLv: number };
  [UINotice.MASTER_CP_CHANGE]: { cp: number };
  [UINotice.VIP_LEV_CHANGE]: { value: number };
  [UINotice.SYSTEM_MESSAGE]: { szChatMsg: string };
  [UINotice.PROPS_ADD_BACK]: { item: Item; oldItem?: Item };
  [UINotice.PROPS_DELETE_BACK]: { dwBaseId: number; item?: Item };
  [UINotice.UI_EQUIP_ITEM]: { item: Item };
  [UINotice.UI_TAKE_OFF_ITEM]: { item: Item };
  [ItemCmd.UPDATE_EQUIP_ITEM]: { type: string; opItem?: Item };
  /** With the `tplID` -1 any item may have changed. */
  [ItemCmd.UPDATE_BAG_ITEM]: { type: string; tplID: number; opItem?: Item; oldItem?: Item };
  /** With the `type` 0 any currency may have changed. */
  [ItemCmd.UPDATE_WEALTH]: { type: number };
  updataHuntStage: unknown;
  worldlevchanged: unknown;
}

/** All that a manager can listen to: the server's commands, notices and calls. */
export type Heard = { [Cmd in AnswerId]: AnswerBody<Cmd> } & Notices & Calls;

/** The body of a call, as an argument that may be left out where the call has none. */
export type CallBody<Name extends keyof Calls> = undefined extends Calls[Name]
  ? [body?: Calls[Name]]
  : [body: Calls[Name]];
