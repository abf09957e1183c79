import { deviceDate } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';

/** The server's time in seconds since 1970, with their fraction. Before the server has told it, the device's has to do. */
export function serverTime(): number {
  return KYRRender.logicData?.srvSysSec || deviceDate() / 1000;
}
