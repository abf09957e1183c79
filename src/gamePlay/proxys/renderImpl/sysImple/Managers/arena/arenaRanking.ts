/*
 * Describes the arena to the leaderboard: how its board looks, whether it is open, how its list is
 * asked for and where the player stands. Places come from the arena manager, robots from their
 * table.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import type { ModeRanking } from '../rank/modeRankings.ts';
import { RankGroup, RankID } from '../rank/RankID.ts';
import { QueryType } from './ArenaCmd.ts';
import { PartnerPanel } from './PartnerPanel.ts';
import { getRobot } from './robots.ts';

/**
 * Only the part of this text before its first "[" becomes the board's name.
 */
const NAME_TEXT = 234;
const PLACES = 100;

/** The arena in the leaderboard. Its robots stand there, too. */
export const arenaRanking: ModeRanking = {
  board: () => ({
    type: RankID.ARENA,
    index: RankGroup.COMMON,
    name: StrTools.toStr(NAME_TEXT).split('[')[0]!,
    pic: 'img_jjc',
    optionRes: 'btn_jingjichang.png',
    titleRes: 'bd_jjc',
  }),
  isOpen: () => SysRef.funcopenManager.sysAvailable(FunID.ARENA),
  ask: () => SysRef.arenaManager.query(QueryType.REQ_RANK_INFO),
  own() {
    const { rankindex, racepoint } = SysRef.arenaManager.arenaInfo ?? { rankindex: -1, racepoint: 0 };
    // Place 100 is kept, 101 becomes -1, which is no place.
    return { type: RankID.ARENA, rank: rankindex <= PLACES ? rankindex : -1, racepoint };
  },
  // Passes false so that a missing row raises no message while the list is drawn.
  robotOf: ({ botid }) => (botid ? getRobot(botid, false) : undefined),
  showRobot: (entry) => PartnerPanel.getMe().showPanel(entry),
};
