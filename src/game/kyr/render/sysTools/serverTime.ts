import { deviceDate } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';

/** In seconds, as the server counts. */
export const MINUTE = 60;
export const HOUR = 3600;
export const DAY = 86_400;

/** The server's time in seconds since 1970, with their fraction. Before the server has told it, the device's has to do. */
export function serverTime(): number {
  return KYRRender.logicData?.srvSysSec || deviceDate() / 1000;
}
