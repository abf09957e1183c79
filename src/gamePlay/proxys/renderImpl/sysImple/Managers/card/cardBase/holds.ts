import type { RequestBody, RequestId } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SysRef } from '../../../SysRef.ts';
import { LevCrystalCmd } from '../../levCrystal/LevCrystalCmd.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { EmengTowerCmd } from '../../practice/emeng/EmengTowerCmd.ts';
import { ValhallaCmd, ValhallaOper } from '../../valhalla/ValhallaCmd.ts';
import { WishCmd } from '../../wish/WishCmd.ts';
import { CardCmd, CardOper } from '../CardCmd.ts';
import { CardFormatCmd } from '../format/CardFormatCmd.ts';
import { Hold, hasRaisedJewel } from '../Hold.ts';
import type { Card } from './Card.ts';
import { isAllOfMainTeam, isInTeam, teamNameOf } from './lineUps.ts';

const Ask = { UNLOCK: 94, LEAVE_TEAM: 556, LEAVE_VALHALLA: 1465, ROLL_BACK: 1680, LEAVE_TOWER: 1942 } as const;
const LAST_OF_TEAM = 10924;
const TRANSFORMING = 10254;

interface Reason {
  code: number;
  applies(card: Card): boolean;
  /** Tells the player, and offers to clear it away where that can be done. */
  remedy?(card: Card): void;
  /** Nobody may pass over it. */
  strict?: boolean;
}

/** Another player's hero may have the id of one that is. */
export const isInCrystal = ({ OnlyID, isOthers }: Card): boolean =>
  !isOthers && Boolean(SysRef.levCrystalManager.isAdded(OnlyID));

/** Why he takes nothing into his slots: what he wears there is lent by the crystal. */
export const tellOfCrystal = (): void => SendMsgTools.message('共鸣水晶中的英雄按培养方案穿戴，请到升级页选择');

/** Offers to clear it away. Who agrees and taps the hero again isn't asked once more before that is done. */
function offer<Cmd extends RequestId>(text: string, cmd: Cmd, body: RequestBody<Cmd>): void {
  const bag = SysRef.cardBagManager;
  if (!bag.isOnItsWay(cmd, body)) MessageBox.showMsg(text, () => bag.request(cmd, body));
}

const offerToLeaveTeams = (text: string, { OnlyID }: Card) =>
  offer(text, CardFormatCmd.REQ_DEL_CARD_FROM_ALL_FMT, { cardonlyid: Number(OnlyID) });

/** After any of these calls a hero may be held who was free, or free again: whoever shows that listens to all of them. */
export const HOLD_CHANGES = [
  CardCmd.BAG_REFRESH,
  CardCmd.CARD_REFRESH,
  CardCmd.FORMAT_REFRESH,
  CardCmd.VAL_REFRESH,
  LevCrystalCmd.CRYSTAL_REFRESH,
  EmengTowerCmd.TEAMS_REFRESH,
  WishCmd.TRANS_REFRESH,
] as const;

/** Why a hero can't be used up. The first that applies decides. */
const REASONS: readonly Reason[] = [
  { code: Hold.NOT_OWN, strict: true, applies: ({ OnlyID }) => !OnlyID },
  {
    code: Hold.LOCKED,
    applies: ({ locked }) => locked,
    remedy: ({ OnlyID }) =>
      offer(StrTools.toStr(Ask.UNLOCK), CardCmd.REQ_CARD_OPER, { opttype: CardOper.UNLOCK, param1: Number(OnlyID) }),
  },
  {
    code: Hold.IN_TEAM,
    applies: ({ OnlyID }) => isInTeam(OnlyID),
    remedy(card) {
      if (isAllOfMainTeam(card.OnlyID)) {
        SendMsgTools.message(StrTools.toStr(LAST_OF_TEAM));
        return;
      }
      const team = teamNameOf(card.OnlyID);
      if (team !== undefined) offerToLeaveTeams(StrTools.toStr(Ask.LEAVE_TEAM, [team]), card);
    },
  },
  { code: Hold.IN_CRYSTAL, applies: isInCrystal, remedy: ({ OnlyID }) => SysRef.levCrystalManager.removeCard(OnlyID) },
  {
    code: Hold.IN_VALHALLA,
    strict: true,
    applies: (card) => Boolean(SysRef.valhallaManager.getCardInfo(card)),
    remedy(card) {
      const { camp, index } = SysRef.valhallaManager.getCardInfo(card)!;
      const body = { type: ValhallaOper.REMOVE, camp, index, onlyid: Number(card.OnlyID) };
      offer(StrTools.toStr(Ask.LEAVE_VALHALLA), ValhallaCmd.REQ_OPER, body);
    },
  },
  {
    code: Hold.STAR_TASKS,
    applies: ({ Task }) => Task !== 0,
    remedy: (card) => MessageBox.showMsg(StrTools.toStr(Ask.ROLL_BACK), () => SysRef.cardRecoveryManager.openFor(card)),
  },
  {
    code: Hold.JEWEL,
    applies: ({ Data }) => hasRaisedJewel(Data),
    remedy: () => SendMsgTools.message('升过专属的英雄不能作为材料被吃掉'),
  },
  {
    code: Hold.IN_NIGHTMARE,
    applies: ({ OnlyID }) => SysRef.emengTowerMan.isInTeam(OnlyID),
    remedy: (card) => offerToLeaveTeams(StrTools.toStr(Ask.LEAVE_TOWER), card),
  },
  {
    code: Hold.TRANSFORMING,
    applies: ({ OnlyID }) => SysRef.fellowTransMan.isPending(OnlyID),
    remedy: () => SendMsgTools.msgByID(TRANSFORMING),
  },
];

export function holdOn(card: Card, tell: boolean, tolerated: readonly number[]): number {
  const reason = REASONS.find(({ code, strict, applies }) => (strict || !tolerated.includes(code)) && applies(card));
  if (tell) reason?.remedy?.(card);
  return reason?.code ?? Hold.NONE;
}
