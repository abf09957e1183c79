// Which offers this device has shown to the role that is logged in, so that none pops up twice.
import { localStore } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';

const key = () => `hitRwd${LoginInfo.loginOnlyID}`;

function read(): Record<number, boolean> {
  try {
    return { ...JSON.parse(localStore.get(key()) ?? '{}') };
  } catch {
    return {};
  }
}

export const wasShown = (id: number): boolean => read()[id] === true;

export function noteShown(ids: readonly number[]): void {
  localStore.set(key(), JSON.stringify({ ...read(), ...Object.fromEntries(ids.map((id) => [id, true])) }));
}
