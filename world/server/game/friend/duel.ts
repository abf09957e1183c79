/*
 * Lets a player's attacking team fight the defending team of somebody else. All checks come first,
 * then the pause begins and the battle is fought, and its callback keeps the battle and sends one
 * result to both sides.
 */
import { FriendCmd } from '#features/friend/FriendCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { Mode, teamSide } from '../combat/index.ts';
import { FmtType, teamOf } from '../format/index.ts';
import { displayOf, FunID, isOpen, kept, need, type Player, Resident } from '../kit/index.ts';
import { FightType, keepBattle } from '../video/records.ts';
import { hasBlocked } from './relations.ts';

const Code = { CLOSED: 1, CLOSED_TO_HIM: 2, NOBODY: 3, NO_TEAM: 6, HE_HAS_NO_TEAM: 7, TOO_SOON: 9 };
/** The other one reads of each, and may be about something else. */
const PAUSE = 30;
/** Its row of "mydb_fightins_tbl". */
export const DUEL = 2005;

const restOf = kept('duel', () => ({ until: 0 }));

/** Nothing is at stake. */
const duels = new Mode('duel', { atOnce: true, settle: () => undefined });

/** A friendly battle, which both get to see. */
export function duel(player: Player, rivalId: Id): void {
  need(isOpen(player, FunID.FIGHT), Code.CLOSED);
  // His own id gives false and an unknown one finds no person; both are refused as NOBODY.
  const rival = need(rivalId !== player.id && player.game.personOf(rivalId), Code.NOBODY);
  // A block gets the same code as a missing person, so the player can't tell that he is blocked.
  need(!hasBlocked(rival, player.id), Code.NOBODY);
  need(rival instanceof Resident || isOpen(rival, FunID.FIGHT), Code.CLOSED_TO_HIM);
  const left = teamSide(teamOf(player, FmtType.HUNT_ATK));
  const right = teamSide(teamOf(rival, FmtType.HUNT_DEF));
  need(left.fighters.length, Code.NO_TEAM);
  need(right.fighters.length, Code.HE_HAS_NO_TEAM);
  need(player.now >= restOf(player).until, Code.TOO_SOON);
  // Set only after the last check, so a refused try costs no waiting. A duel at 100 makes the next
  // possible at 130.
  restOf(player).until = player.now + PAUSE;
  duels.fight(player, { ins: DUEL, left, right }, undefined, (fought) => {
    const { report } = fought;
    keepBattle(player.zone, FightType.FIGHT, fought);
    const result = { attonlyid: player.id, taronlyid: rival.id, fightrecord: report, tardisplayinfo: displayOf(rival) };
    // A resident has no client to send to.
    for (const one of [player, rival]) if (!(one instanceof Resident)) one.send(FriendCmd.RET_FIGHT, result);
  });
}
