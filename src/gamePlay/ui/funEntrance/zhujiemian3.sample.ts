import { clock, stage } from '#engine';
import { CityMap } from '#features/funEntrance/CityMap';
import { EntranceButtons } from '#features/funEntrance/EntranceButtons';
import { HOME_DOTS } from '#features/funEntrance/homeDots';
import type { zhujiemian3UI } from '../generated/zhujiemian3UI.ts';

const NEWS = ['imgTipDailyTask', 'imgTipSum', 'imgTipTurnTable', 'imgTipWonderful', 'imgTipFirstCharge'];

/** The city of somebody to whom everything is open, on an evening with a few events. */
export default function fill(view: zhujiemian3UI): void {
  const { boxLT1, boxRT1 } = view;
  const map = new CityMap(view);
  // nobody is there to say what is locked
  clock.cancelAll(map);
  view.on('destroy', map, () => stage.offAll(map));
  new EntranceButtons().bind(view);
  for (const way of [view.btnWorldBoss, view.btnReward, view.btnWonderful, view.btnNewSer]) boxLT1.addChild(way);
  for (const way of [view.btnFirstCharge, view.btnWeafare, view.btnCharge, view.btnfashionshop]) boxRT1.addChild(way);
  for (const name of Object.keys(HOME_DOTS)) view[name as keyof typeof HOME_DOTS].visible = NEWS.includes(name);
}
