import type { GameServer } from './index.ts';
import { DAY } from './kit/periods.ts';
import { addRole } from './roles.ts';

/** The account with which anybody sees the whole game at once. What he has, each feature gives him by `veteran`. */
export const VETERAN = 'veteran';
/** He came on the first day of the oldest zone. His name is one that nobody else can choose. */
export const VETERAN_ROLE = { name: '老灯·不熄', sex: 1, zone: 1 };
export const VETERAN_LEVEL = 120;

/** His role, made when he first logs in. */
export function callVeteran(game: GameServer): void {
  const { roles } = game;
  if (roles.some(({ account }) => account === VETERAN)) return;
  const zone = game.zone(VETERAN_ROLE.zone);
  addRole(game.world.store, {
    ...VETERAN_ROLE,
    id: zone.idOf(roles.length + 1),
    account: VETERAN,
    created: zone.opened + DAY / 2,
  });
}
