// Which offers this device has shown to the role that is logged in, so that none pops up twice.
import { localStore } from '#engine';
import { parseRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';

const key = () => `hitRwd${LoginInfo.loginOnlyID}`;

const read = () => parseRecord<Record<number, boolean>>(localStore.get(key()) ?? '') ?? {};

export const wasShown = (id: number): boolean => read()[id] === true;

export function noteShown(ids: readonly number[]): void {
  localStore.set(key(), JSON.stringify({ ...read(), ...Object.fromEntries(ids.map((id) => [id, true])) }));
}
