import type { Sprite } from '#engine';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import { PfApi } from '#pf/PfApi';

/** Shows a way to paid goods for as long as the host lets this player pay. Some hosts decide that only after the login. */
export function showWherePaid(way: Sprite, isOffered = true): void {
  const show = () => {
    way.visible = isOffered && PfApi.getMe().canPay();
  };
  show();
  EventBridge.getMe().on('canPayChange', way, show);
  way.once('destroy', way, () => EventBridge.getMe().offAll(way));
}
