/*
 * Maps return codes to places, for VideoManager. A string names a feature that handleVideo opens
 * with openMe, and rememberPlace also uses it to find the windows above that screen. A function
 * opens a place that needs more than that, such as a certain tab. STATUS has no entry, since it
 * plays nothing.
 */
import type { features } from '../../features.ts';
import { SysRef } from '../../SysRef.ts';
import { ChapionTab } from '../chapionship/ChapionShipCmd.ts';
import { OperType } from './VideoCmd.ts';
/** Where the player goes on after a replay, by the `OperType` with which it was asked for. */
export const WAYS_BACK: Readonly<Record<number, keyof typeof features | (() => void)>> = {
  [OperType.VIDEO]: 'videoManager',
  [OperType.CHAT]: () => SysRef.chatManager.openAgain(),
  [OperType.STARRYSKY]: 'starrySky',
  [OperType.CHLG_BOOK]: () => SysRef.chlgBookField.book.openMe(),
  [OperType.CHAPIONSHIP]: () => SysRef.chapionshipManager.openIndex(ChapionTab.FEED),
  [OperType.ARENA]: 'arenaManager',
  [OperType.DRAGON_VEIN]: 'dragonVeinManager',
  [OperType.CS_CHAPION]: () => SysRef.csChapionManager.openIndex(ChapionTab.FEED),
  [OperType.TEAM_ARENA]: 'teamArenaMan',
  [OperType.CLAN_WAR]: 'clanBattleManager',
  [OperType.SUMMIT]: 'summitManager',
  [OperType.CLAN_WAR_PLUNDER]: () => SysRef.clanBattlePlunderField.openRaids(),
  [OperType.CS_ARENA]: 'csArenaManager',
  [OperType.DUAN_COMPETITON]: 'duanCompetitionHallMan',
  [OperType.LADDER]: 'ladderManager',
};
