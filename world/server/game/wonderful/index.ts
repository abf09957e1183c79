import { isTaskFor } from '#features/activity/wonderful/gathering';
import { countedOf, during, runningFor } from '../activity/index.ts';
import { guildOf } from '../clan/guilds.ts';
import { type Feature, FunID, kept, type Player } from '../kit/index.ts';
import { resetFirstCharges } from '../recharge/index.ts';

const resetOf = kept('chargeReset', () => ({ done: false }), during(FunID.CHARGE_RESET));

/** Once a run, every top-up becomes a first one again. */
function resetCharges(player: Player): void {
  if (!runningFor(player, FunID.CHARGE_RESET) || resetOf(player).done) return;
  resetOf(player).done = true;
  resetFirstCharges(player);
}

/** What the events that come again and again have beside their rows. */
export const wonderful: Feature = {
  after: ['recharge'],
  afterwards: resetCharges,
  newDay: resetCharges,
  events: {
    [FunID.CHARGE_RESET]: {},
    [FunID.CLAN_GATHERING]: {
      mayClaim(player, { subType }) {
        const guild = guildOf(player);
        return isTaskFor(subType, guild !== undefined, guild?.leader?.id === player.id);
      },
    },
    [FunID.OFFERACT]: { record: (player, run) => ({ value: countedOf(player, run, run.rows[0]!) }) },
  },
};
