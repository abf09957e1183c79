/*
 * Puts a side's leader into a box: his name, portrait and border go to children that are looked up
 * by name.
 */
import { Box, type Label } from '#engine';
import type { stScenesSideInfo } from '#game/kyr/netconnection/command';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { FeatureTool } from '../../feature/FeatureTool.ts';

type Leader = Pick<stScenesSideInfo, 'szName' | 'headId' | 'headfarmeId'>;

/** Who leads a side, in the children "name", "head" and "imgBorder". */
export class PlayerHeadBox extends Box<Leader | null> {
  protected override showData(side: Leader | null): void {
    // Null clears nothing: the children keep whatever the leader before has left in them.
    if (!side) return;
    const { szName, headId, headfarmeId } = side;
    this.getChild<Label>('name')!.text = szName;
    this.getChild<IconApe>('head')!.resID = FeatureTool.getLeaderIcon(headId);
    FeatureTool.setCosPortBorder(this.getChild<IconApe>('imgBorder'), headfarmeId);
  }
}
