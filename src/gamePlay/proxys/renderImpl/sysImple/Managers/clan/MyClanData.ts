import { unescapeHtml } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type {
  stCertSendClanMsgRet,
  stClanDB,
  stClanGiveTimes,
  stCretSendSocialToGameSvr,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { ClanCmd, Post } from './ClanCmd.ts';
import { ClanJobType } from './ClanJobType.ts';

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Notices {
    clanupdated: undefined;
  }
}

const FUNDS_TEXT = 1017;

let guild: stCertSendClanMsgRet | null = null;
let member: stCretSendSocialToGameSvr | null = null;
let donations: stClanGiveTimes | null = null;

/** The player's guild, as the server has last told it. Everything may be asked at any time, also without a guild. */
export const MyClanData = {
  get ClanData(): stCertSendClanMsgRet | null {
    return guild;
  },
  set ClanData(record: stCertSendClanMsgRet | null) {
    const [before, now] = [guild?.Clandb, record?.Clandb];
    const change = before && now ? Number(now.i64CurrentExp) - Number(before.i64CurrentExp) : 0;
    // it is told whenever somebody joins, and elsewhere nobody would know what it is about
    if (change && SysRef.clanManager.isOpen) {
      // a new level has cost most of them
      const hasRisen = Number(now!.dwLevel) > Number(before!.dwLevel);
      const funds = `${StrTools.toStr(FUNDS_TEXT)}${change > 0 ? '+' : ''}${change}`;
      SendMsgTools.message(hasRisen ? `公会升到了${now!.dwLevel}级` : funds);
    }
    guild = record;
    const look = MyLogicData.role?.feature;
    if (look) Object.assign(look, { szGuildName: MyClanData.ClanName, dwGuildId: MyClanData.CalnId });
    SysRef.sendNotice(ClanCmd.CLAN_UPDATED);
  },

  get myData(): stCretSendSocialToGameSvr | null {
    return member;
  },
  set myData(record: stCretSendSocialToGameSvr | null) {
    member = record;
  },

  /** Today's donations. */
  get GiveTime(): stClanGiveTimes | null {
    return donations;
  },
  set GiveTime(counters: stClanGiveTimes | null) {
    donations = counters;
    SysRef.clanTaskManager.refresh();
  },

  get ClanDB(): stClanDB | null {
    return guild?.Clandb ?? null;
  },
  get CalnId(): number {
    return Number(guild?.Clandb?.dwID ?? 0);
  },
  get ClanName(): string {
    return guild?.Clandb?.szName ?? '';
  },
  get clanName(): string {
    return MyClanData.ClanName;
  },
  /** As it was typed: plain text. */
  get notice(): string {
    return unescapeHtml(guild?.Clandb?.szNotice ?? '');
  },
  get clanLev(): number {
    return Number(guild?.Clandb?.dwLevel ?? 0);
  },
  get nowNum(): number {
    return guild?.Clandb ? guild.nNowMember : 0;
  },
  get maxNum(): number {
    return guild?.Clandb ? guild.nMaxMember : 0;
  },
  get CP(): number {
    return guild?.Clandb ? Number(guild.totalScoreVal) : 0;
  },
  /** The player's `Post`; -1 while that isn't known. */
  get ClanPower(): number {
    return member?.member?.btClanPower ?? -1;
  },
  get MyContribute(): number {
    return CoinType.getCoinNum(CoinType.JUN_GONG);
  },
  /** Whether his guild is the one that rules. */
  get IsKing(): boolean {
    const look = MyLogicData.role?.feature;
    return Boolean(look?.dwKingGuildId) && look?.dwKingGuildId === look?.dwGuildId;
  },

  /** Whether the player is the leader or a vice-leader. */
  isMaster: (): boolean => postOf(LoginInfo.loginOnlyID) !== Post.MASS,
  isMasterByOnlyid: (onlyId: Id): boolean => postOf(onlyId) === Post.MASTER,
  getJobByOnlyid: (onlyId: Id): string => ClanJobType.getJobName(postOf(onlyId)),

  /** The player is no longer in it. */
  dispose(): void {
    member = null;
    MyClanData.ClanData = null;
    SysRef.clanManager.moveOut();
    SysRef.chatManager.disposeClan();
    RDBinder.clearTip(RDType.CLAN);
  },

  /** A login tells all of it anew. */
  forget(): void {
    guild = member = donations = null;
  },
};

function postOf(onlyId: Id): number {
  if (!guild?.Clandb) return Post.MASS;
  if (guild.i64masteronlyid === onlyId) return Post.MASTER;
  return guild.secondMaster.some(({ secondMasteronlyid }) => secondMasteronlyid === onlyId)
    ? Post.SUBMASTER
    : Post.MASS;
}
