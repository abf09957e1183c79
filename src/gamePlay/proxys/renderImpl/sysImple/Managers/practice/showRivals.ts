import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { PlayerHeadBox } from '../combat/runtime/PlayerHeadBox.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';

const KEEPER_HEAD = '999.png';

/** The two heads above the teams of a floor. */
export function showRivals({ boxMyBox, imgTargetHead }: { boxMyBox: PlayerHeadBox; imgTargetHead: IconApe }): void {
  const szName = StrTools.cutSrvSuffix(LoginInfo.loginRole);
  boxMyBox.dataSource = { szName, headId: FeatureTool.myHead, headfarmeId: FeatureTool.getMyCosBorderID() };
  imgTargetHead.resID = KEEPER_HEAD;
}
