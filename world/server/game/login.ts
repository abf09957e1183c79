/*
 * Leads a line into the game by steps that build on each other through `line.login`. The proof of
 * the client comes first, then account, zone and token, then the chosen role, and the relogin
 * compares all that is kept with what the client sends before the player is welcomed. A step that
 * fails returns a code, for which `refusals` has the message to answer with. A step that has
 * already answered or closed the line returns 0, even if it let nobody in. Creating a role doesn't
 * choose it: that still takes a select.
 */
import { randomInt } from 'node:crypto';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { CLIENT_PROOF } from '#game/kyr/login/PreLoginCus';
import { SrvState } from '#game/kyr/login/SrvState';
import type { RequestId, Requests, stUserUpdateToken } from '#game/kyr/netconnection/command';

import { isDeveloper, isSigned, withoutDevice } from '../accounts.ts';
import { serversOf } from '../servers.ts';
import type { Line } from './Line.ts';
import { faultOfName, isNameTaken } from './names.ts';
import type { Role } from './Player.ts';
import { growthOf } from './role.ts';
import { addRole, isFrozen, rolesOf } from './roles.ts';
import { callVeteran, VETERAN } from './veteran.ts';

const [FEMALE, MALE] = [0, 1];

/** How far a line has come on its way into the game. */
export interface Login {
  /** It is our own client that talks. */
  proved?: boolean;
  account?: string;
  zone?: number;
  /**
   * Drawn anew at each login. The relogin has to bring back both of its random numbers, the outer
   * `tokencheck` and the one in `logintoken`.
   */
  token?: stUserUpdateToken;
  /**
   * Set only after the role was found under the account and the freeze was checked, so the relogin
   * doesn't check these again.
   */
  chosen?: Role;
  /** The client's page, which keeps its number when it loses its line and comes back. */
  page?: number;
}

const LOGIN_SERVER = 1;
const GAME_SERVER = 1;

const Code = {
  TOO_OFTEN: -6,
  NO_SUCH_ZONE: -8,
  WRONG_SIGN: -26,
  NOT_LOGGED_IN: -50,
  LOGGED_IN: -51,
  MAINTENANCE: -55,
  NO_SUCH_ROLE: -40,
} as const;
/**
 * What `faultOfName` returns is used as a key here, so each fault it can name needs an entry.
 */
const NameCode = {
  LONG: 240,
  TAKEN: 241,
  BAD_SIGNS: 242,
  BANNED: 246,
  NOT_NOW: 244,
  NONSENSE: 221,
  TOO_OFTEN: 222,
} as const;

/** How each step of the login says no. */
export const refusals: Partial<Record<RequestId, (line: Line, code: number) => void>> = {
  [LoginCmd.REQ_LOGIN]: (line, nErrorCode) => line.send(LoginCmd.RET_LOGIN, { nErrorCode }),
  [LoginCmd.REQ_CREATE_ROLE]: (line, errorcode) => line.send(LoginCmd.RET_CREATE_ROLE, { errorcode }),
  [LoginCmd.REQ_SELECT_ROLE]: (line, nErrorCode) => line.send(LoginCmd.RET_SELECT_ROLE, { nErrorCode }),
  [LoginCmd.REQ_RELOGIN]: (line, nErrorCode) => line.send(LoginCmd.RET_RELOGIN, { nErrorCode }),
};

/** The way into the game: each step gives its code, 0 when it went well. */
export const steps: { [Cmd in RequestId]?: (line: Line, body: Requests[Cmd]) => number } = {
  [LoginCmd.REQ_PRE_LOGIN](line, { dwCheckCode, fclientver }) {
    // This replaces the whole object: a line that starts over loses its account, token and chosen
    // role.
    line.login = { proved: dwCheckCode === CLIENT_PROOF && fclientver === CLIENT_PROOF };
    if (line.login.proved)
      line.send(LoginCmd.RET_PRE_LOGIN, { passkey1: randomInt(2 ** 31), passkey2: randomInt(2 ** 31) });
    else line.close();
    return 0;
  },

  [LoginCmd.REQ_LOGIN](line, { szAccount, szPassMd5Str, zoneidphp, param }) {
    const { store } = line.game.world;
    // The name is tried as it came and as `withoutDevice` gives it; one that fits the signature is
    // enough.
    const signed = [szAccount, withoutDevice(szAccount)].some((name) => isSigned(store, name, szPassMd5Str));
    if (!line.login.proved || !szAccount || !signed) return Code.WRONG_SIGN;
    const { state } = serversOf(line.game).find(({ id }) => id === zoneidphp) ?? {};
    // A state of 0 is a zone too, one without flags, so only `undefined` means that none was
    // found.
    if (state === undefined) return Code.NO_SUCH_ZONE;
    if (state & SrvState.OFF || (state & SrvState.MAINTAIN && !param)) return Code.MAINTENANCE;
    const token = {
      tokencheck: randomInt(2 ** 31),
      logintoken: {
        createtime: line.game.clock.seconds,
        updatetime: line.game.clock.seconds,
        tokencheck: randomInt(2 ** 31),
        ip: 0,
        loginsvr_id: LOGIN_SERVER,
        tmp: 0,
        dwtmpid: 0,
      },
    };
    if (!line.may('login')) return Code.TOO_OFTEN;
    if (szAccount === VETERAN) callVeteran(line.game);
    // The refusals above leave `line.login` as it was. It must be set before the answer is sent,
    // because `listOf` reads the account from it, and `proved` is repeated because the object is
    // replaced.
    line.login = { proved: true, account: szAccount, zone: zoneidphp, token };
    line.send(LoginCmd.RET_LOGIN, { loginsvr_id_type: LOGIN_SERVER, Zoneid: zoneidphp, players: listOf(line) });
    line.send(LoginCmd.UPDATE_TOKEN, token);
    return 0;
  },

  [LoginCmd.REQ_CREATE_ROLE](line, { name, sex }) {
    const { account, zone = 0 } = line.login;
    const { store } = line.game.world;
    const roles = rolesOf(store);
    if (!account) return NameCode.NOT_NOW;
    // he hasn't heard the answer, or has made it on another device; a second one would keep him from the first for good
    const own = roles.findLast((role) => role.account === account && role.zone === zone);
    // The answer is the same as for a new role, so a repeated request gets the role that is there,
    // whatever name it asks for now.
    if (own) return announce(line, own);
    const fault = faultOfName(name);
    if (fault) return NameCode[fault];
    if (sex !== MALE && sex !== FEMALE) return NameCode.NONSENSE;
    if (isNameTaken(line.game.zone(zone), name)) return NameCode.TAKEN;
    if (!line.may('role')) return NameCode.TOO_OFTEN;
    // The number counts the roles of all zones: with 7 in the store, the new one gets `idOf(8)`.
    // This relies on roles staying in the store, or a number would come up again.
    const id = line.game.zone(zone).idOf(roles.length + 1);
    return announce(line, addRole(store, { id, name, sex, zone, account, created: line.game.clock.seconds }));
  },

  [LoginCmd.REQ_SELECT_ROLE](line, { onlyId, ignoreforzen }) {
    const { account = '' } = line.login;
    // The search is confined to the account's own roles, so the id of somebody else's ends in
    // `NO_SUCH_ROLE`.
    const own = rolesOf(line.game.world.store).filter((one) => one.account === account);
    const role = own.find(({ id }) => id === onlyId);
    if (!role) return Code.NO_SUCH_ROLE;
    // who is kept out doesn't come back as somebody else
    const frozen = own.find((one) => isFrozen(one, line.game.clock.seconds))?.frozen;
    // One frozen role stops the whole account, whichever role was asked for. The flag to ignore it
    // counts for developers only. The tip is the answer here, hence the 0, and the role isn't
    // chosen.
    if (frozen && !(ignoreforzen && isDeveloper(account))) {
      line.send(LoginCmd.TIP_ACCOUNT_FREEZE, frozen);
      return 0;
    }
    line.login.chosen = role;
    line.send(LoginCmd.RET_SELECT_ROLE, { szName: role.name, dwUserOnlyId: role.id, gamesvr_id_type: GAME_SERVER });
    return 0;
  },

  [LoginCmd.REQ_RELOGIN](line, { tokencheck, token, dwUserOnlyId, returns, page }) {
    const { token: given, chosen } = line.login;
    if (line.player) return Code.LOGGED_IN;
    const known = given?.tokencheck === tokencheck && given.logintoken?.tokencheck === token?.tokencheck;
    if (!given || !known) return Code.WRONG_SIGN;
    if (!chosen || chosen.id !== dwUserOnlyId) return Code.NOT_LOGGED_IN;
    // The line on which this role is in play now, if there is one. If page 9 is playing, a
    // returning page 7 is closed, while a returning page 9 goes on, and so does a client that
    // doesn't say it returns.
    const present = line.game.players.get(chosen.id)?.line;
    // a device that was left lying wakes, and the player has long gone on with another
    if (returns && present && present.login.page !== page) {
      line.close(LoginCmd.INFO_LOGIN_ELSEWHERE);
      return 0;
    }
    // Kept before the welcome, so that a later return can be compared with this page.
    line.login.page = page;
    line.send(LoginCmd.RET_RELOGIN, { nSvrZoneid: chosen.zone });
    line.game.welcome(line, chosen);
    return 0;
  },

  // Taken without an answer, since 0 is no refusal.
  [LoginCmd.REQ_REPORT]: () => 0,
};

/**
 * Tells of a role, new or found again, and then sends the whole list with it. It returns 0 so that
 * the step can pass the result straight on.
 */
function announce(line: Line, { id, name, created }: Role): number {
  line.send(LoginCmd.RET_CREATE_ROLE, { szPlayerName: name, dwOnlyId: id, createtime: created });
  const players = listOf(line);
  line.send(LoginCmd.UPDATE_ROLE_LIST, { nCurrSelPlayer: players.length - 1, players });
  return 0;
}

/**
 * Lists the account's roles of all zones, not just of the one logged in to. Levels are read from
 * the store by id, so no role has to be in play.
 */
function listOf({ game, login }: Line) {
  return rolesOf(game.world.store)
    .filter((role) => role.account === login.account)
    .map(({ name, sex, id, zone }) => ({
      szName: name,
      nLevel: growthOf(game.world.store, id).level,
      sex,
      dwUserOnlyId: id,
      oldzoneid: zone,
    }));
}
