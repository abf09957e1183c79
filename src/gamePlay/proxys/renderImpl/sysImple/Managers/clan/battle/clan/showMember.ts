/*
 * Fills the portrait, its frame and the name for a guild member, so that the title's seats, the
 * list of candidates and the page of appointment show him alike.
 */
import type { Label } from '#engine';
import type { simpleClanMember } from '#game/kyr/netconnection/command';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { FeatureTool } from '../../../feature/FeatureTool.ts';
import { nameOf } from '../../../rank/RankEntry.ts';

export function showMember(member: simpleClanMember, head: IconApe, border: IconApe, name: Label): void {
  head.resID = FeatureTool.getIcon(member.headId);
  FeatureTool.setCosPortBorder(border, member.headframeId);
  name.text = nameOf(member.cretName, member.onlyId);
}
