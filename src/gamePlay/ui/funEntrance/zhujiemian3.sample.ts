import { clock, stage } from '#engine';
import { CityMap } from '#features/funEntrance/CityMap';
import { EntranceButtons } from '#features/funEntrance/EntranceButtons';
import { controlOf, dotsOf } from '#features/funEntrance/homeWays';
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
  for (const name of ['btnWorldBoss', 'btnReward', 'btnWonderful', 'btnNewSer'])
    boxLT1.addChild(controlOf(view, name)!);
  for (const name of ['btnFirstCharge', 'btnWeafare', 'btnCharge', 'btnfashionshop'])
    boxRT1.addChild(controlOf(view, name)!);
  for (const dot of dotsOf(view)) dot.visible = NEWS.includes(dot.name);
}
