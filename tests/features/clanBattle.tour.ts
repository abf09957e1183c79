import type { Hint } from '../../tools/tour/hints.ts';
import { handOver, ROBOTS, warOf } from '../../world/server/game/clan/battle/index.ts';
import { guildOf } from '../../world/server/game/clan/guilds.ts';
import { clan } from '../../world/server/game/clan/index.ts';

/** To the map of the guild war. */
export const WAR = ['btnCross', '为公会打下一座城', 'wait 500'];

/** In every world his guild has a capital, and the garrison a city beside its own that can be seen as the map opens. */
const [CAPITAL, HOME, NEIGHBOUR] = [29, 11, 10];

/** In the stage of declarations, with the ring open on that neighbour. */
const ring = ['hour 10', ...WAR, 'btnHide', 'wait 700', `city${NEIGHBOUR}`];
const declared = [...ring, 'opt3', 'btnContract'];
const fought = [...declared, 'hour 23', 'wait 2000', 'opt1'];

export default {
  prepare(player) {
    const war = warOf(player.zone);
    const guild = guildOf(player)!.id;
    const owners = { [CAPITAL]: guild, [HOME]: guild, [NEIGHBOUR]: ROBOTS };
    for (const [id, owner] of Object.entries(owners)) handOver(war, war.city(Number(id))!, owner);
    // only a leader gives titles; a guild that he had led from the start would have fought less
    clan.wishes!['公会/成为会长']!.grant(player);
  },
  ways: {
    guildPK: WAR,
    guildPK8: [...fought, 'listRecord.btnVideo'],
    guildPK11: [...declared, 'opt3'],
    guildPK12: [...ring, 'opt2'],
    guildPK15: fought,
    guildPK16: [...ring, 'opt0'],
    guildPK18: [...ring, 'opt3'],
    guildPK21: [...declared, 'opt4'],
    guildPK25: [...WAR, 'labFightStage'],
  },
} satisfies Hint;
