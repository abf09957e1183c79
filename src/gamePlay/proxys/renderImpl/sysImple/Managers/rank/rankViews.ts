import type { Control, Image, Label, List } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Card } from '../card/cardBase/Card.ts';
import { getNewCard } from '../card/shownHeroes.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import type { RankRoleBox } from './cells/RankRoleBox.ts';
import { isOwn, type RankEntry } from './RankEntry.ts';
import { RankType } from './RankType.ts';

/** The fields of `<RankPodium/>`. */
type Podium = Record<'box0' | 'box1' | 'box2', RankRoleBox>;

/** The fields of `<MyRank/>`. */
interface OwnRow {
  imgRank: Image;
  labRank: Label;
  imgMyIcon: IconApe;
  imgMyBorder: IconApe;
  labMyName: Label;
  labVal: Label;
}

interface Ranking extends OwnRow {
  listCommon: List;
  boxEmptyTip: Control;
}

/** Puts the first three on their stones, which say nothing while they are unknown, and gives the others for the list. */
export function showPodium({ box0, box1, box2 }: Podium, entries?: readonly RankEntry[]): RankEntry[] {
  const stones = [box0, box1, box2];
  for (const [i, stone] of stones.entries()) stone.dataSource = entries && (entries[i] ?? null);
  return entries?.slice(stones.length) ?? [];
}

/** Shows a ranking, which is unknown until the server has answered, and below it the player; gives his entry if he has one. */
export function showRanking(view: Ranking, type: number, entries?: readonly RankEntry[]): RankEntry | undefined {
  view.listCommon.array = entries ?? [];
  view.boxEmptyTip.visible = entries?.length === 0;
  return showOwnRow(view, type, entries);
}

/** Shows the player with his place and value in a ranking, and gives his entry if he has one. */
export function showOwnRow(
  view: OwnRow,
  type: number,
  entries: readonly RankEntry[] | undefined,
  own = entries?.find(isOwn),
): RankEntry | undefined {
  RankType.setRankRes(own?.rank ?? (entries && 0), view.labRank, view.imgRank);
  showMyHead(view.imgMyIcon, view.imgMyBorder);
  view.labMyName.text = StrTools.cutSrvSuffix(LoginInfo.loginRole);
  view.labVal.text = own ? RankType.getValStr(own) : RankType.getValueByRankType(type);
  return own;
}

export function showMyHead(head?: IconApe, border?: IconApe): void {
  if (head) head.resID = FeatureTool.getMyIcon();
  FeatureTool.setCosPortBorder(border, 0, 0, true);
}

/** The player's own head is the one that he wears now, whatever the list says. */
export function showHead(entry: RankEntry, head?: IconApe, border?: IconApe): void {
  if (isOwn(entry)) showMyHead(head, border);
  else {
    if (head) head.resID = FeatureTool.getIcon(entry.headId);
    FeatureTool.setCosPortBorder(border, entry.headframeid || entry.headframe || 0);
  }
}

/** The hero by which somebody is ranked, if it is by one. */
export function heroOf({ cardInfo }: RankEntry): Card | undefined {
  if (!cardInfo?.val1) return undefined;
  const card = getNewCard(cardInfo.val1);
  card.Data = { ...card.Data, lev: cardInfo.val2, limitoverlv: cardInfo.val3, spiritlv: cardInfo.val4 };
  return card;
}
