import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { PlayerHeadBox } from '../combat/runtime/PlayerHeadBox.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';

const KEEPER_HEAD = '999.png';
/** Of the window: with one team, and with two. Further ones are scrolled to. */
const HEIGHT = { one: 800, two: 1180 };

interface FloorWindow {
  height: number;
  boxMyBox: PlayerHeadBox;
  imgTargetHead: IconApe;
}

/** The two heads above the teams of a floor, in a window as high as these need. */
export function showRivals(view: FloorWindow, teams: number): void {
  const { boxMyBox, imgTargetHead } = view;
  view.height = teams > 1 ? HEIGHT.two : HEIGHT.one;
  const szName = StrTools.cutSrvSuffix(LoginInfo.loginRole);
  boxMyBox.dataSource = { szName, headId: FeatureTool.myHead, headfarmeId: FeatureTool.getMyCosBorderID() };
  imgTargetHead.resID = KEEPER_HEAD;
}
