/*
 * Spreads a ranking over its view: the first three entries go to the boxes, the others to the
 * list, and the player's own standing to the row of his own. It keeps no state; the own entry is
 * returned so that the caller needn't search for it again.
 */
import type { Image, Label, List } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { type TopThreeBox, topThree } from '../rank/cells/TopThreeBox.ts';
import { isOwn } from '../rank/RankEntry.ts';
import { RankType } from '../rank/RankType.ts';
import type { Climber } from './PracticeTowerRankItem.ts';

const NOT_RANKED_TEXT = 330;

/** The fields of `<TopThree/>` and `<MyFloor/>`, and the list between them. */
type Ranking = Record<'box1' | 'box2' | 'box3', TopThreeBox> &
  Record<'labMyName' | 'labMyFloor' | 'labMyRank' | 'labNoRank', Label> &
  Record<'imgMyHead' | 'imgMyBorder', IconApe> & { imgMyRank: Image; listRank: List };

/** Shows the ranking of a tower, and gives the player's entry if he has one. */
export function showClimbers(view: Ranking, entries: readonly Climber[], myFloor: number): Climber | undefined {
  const stones = [view.box1, view.box2, view.box3];
  // The `!` relies on `topThree` giving no more entries than there are boxes.
  for (const [i, entry] of topThree(entries).entries()) stones[i]!.dataSource = entry;
  // Of ten entries the list gets the fourth to the tenth; of three or fewer it gets none.
  view.listRank.array = entries.slice(stones.length);

  const own = entries.find(isOwn);
  RankType.setRankRes(own?.rank ?? 0, view.labMyRank, view.imgMyRank);
  view.labMyRank.visible = own !== undefined;
  view.labNoRank.text = own ? '' : StrTools.toStr(NOT_RANKED_TEXT);
  view.labMyName.text = StrTools.cutSrvSuffix(LoginInfo.loginRole);
  // A player without an entry still sees his floor, as the caller knows it.
  view.labMyFloor.text = own?.record ?? myFloor;
  view.imgMyHead.resID = FeatureTool.getMyIcon();
  FeatureTool.setCosPortBorder(view.imgMyBorder, 0, 0, true);
  return own;
}
