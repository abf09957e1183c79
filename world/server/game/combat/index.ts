import { ChlgCode, CombatCmd } from '#features/combat/CombatCmd';
import type { Feature } from '../kit/index.ts';
import { settleAll, settleSeen, showUnseen, tellResult } from './Mode.ts';
import { preview } from './preview.ts';

export { compose, type Fought, instances } from './compose.ts';
export { type Ending, Mode, type Verdict } from './Mode.ts';
export type { Fighter, Levelled, Outcome, Remains, Setup, Side } from './setup.ts';
export {
  carried,
  creatureFighter,
  heroFighter,
  monsterFighter,
  monsterSide,
  packSide,
  pooled,
  relicFighter,
  scaled,
  teamSide,
  WEARY,
  whoIs,
  withPower,
} from './sides.ts';

/** Ends the battles of all modes, and shows previews. */
export const combat: Feature = {
  // a battle counts for the day on which it began, also for who has seen its end only after midnight
  closeDay(zone, midnight) {
    const fighters = zone.playersSince(zone.dayOf(midnight - 1));
    zone.game.clock.asOf(midnight - 1, () => fighters.forEach((player) => settleAll(player)));
  },
  enter: settleSeen,
  ready: showUnseen,
  requests: {
    [CombatCmd.REQ_CHLG_RET]: (player, { fighttype, Giveup }) => tellResult(player, fighttype, Giveup === 1),
    [CombatCmd.REQ_PREVIEWINS]: (player, { indexval }) => preview(player, indexval),
  },
  refused(player, code, cmd) {
    if (cmd === CombatCmd.REQ_CHLG_RET) player.send(CombatCmd.INFO_CHLG_RET, { thecode: ChlgCode.EC_ETC });
    else player.result(cmd, code);
  },
};
