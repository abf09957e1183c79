import type { Id } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
import type { Feature } from './Feature.ts';
import type { Player } from './Player.ts';

interface Growth {
  level: number;
}

/** Also for a role that isn't here, as the list of an account's roles needs it. */
export const growthOf = (store: Store, id: Id): Growth => store.get(`role.${id}`, () => ({ level: 1 }));

/** Who one is, and what time it is. */
export function sendBase(player: Player): void {
  const { role, game } = player;
  const { clock } = game;
  player.send('2.12', {
    dwLevel: growthOf(game.world.store, role.id).level,
    rolecreatetime: 1 + clock.today - clock.dayOf(role.created),
    rolecreatets: role.created,
    dwSvrTime: clock.seconds,
    platform: String(game.platform),
    zoneid: role.zone,
    nsex: role.sex,
  });
}

export const role: Feature = {
  enter(player) {
    player.send('2.13', { svropendate: player.game.clock.opened, platid: player.game.platform });
    sendBase(player);
  },
  newDay: sendBase,
};
