/*
 * Turns a hero's sign into what a bond shows of him, and draws it. `memberOf` looks among the
 * player's own cards first and falls back to the tables, so its result is complete either way.
 * ForeordinationBox builds its list with it, counts the `reaches` flags, and hands each result to
 * a cell as `dataSource`.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { CardTpl } from '#game/resource/pattern/CardTpl';
import { BondMemberUI } from '#ui/cells/BondMemberUI';
import { SysRef } from '../../../SysRef.ts';
import { getCardsBySign } from '../bagQueries.ts';

interface Member {
  /** None for a hero who isn't in the game yet. */
  kind?: CardTpl;
  /** Of the player's best, or the lowest there are. */
  stars: { Star: number; pSLevel?: number };
  owned: boolean;
  reaches: boolean;
}

export function memberOf(sign: number, neededStar: number): Member {
  // Stars decide and `pSLevel` only breaks a tie: 6 stars at 0 come before 5 stars at 3. Without
  // such a card `best` is undefined.
  const [best] = getCardsBySign(sign).sort((a, b) => b.Star - a.Star || b.pSLevel - a.pSLevel);
  const kind = CardTpl.peek(sign);
  if (best) return { kind, stars: best, owned: true, reaches: best.Star >= neededStar };
  // Without a kind no table is asked, and the stars become 0.
  const rows = (kind && BaseStarTpl.where({ sign })) ?? [];
  return { kind, stars: { Star: rows[0]?.star ?? 0 }, owned: false, reaches: false };
}

/** One hero of a bond. A tap opens its preview. */
export class BondMember extends BondMemberUI<Member> {
  override onAwake(): void {
    this.on('tap', this, () => {
      // Read at the tap, because the cell may show another hero by then.
      const { kind } = this.dataSource!;
      if (kind) SysRef.cardLibraManager.openCardBySign(kind.sign);
      else SendMsgTools.message('对应英雄未上线，敬请期待');
    });
  }

  protected override showData({ kind, stars, owned, reaches }: Member): void {
    this.imgBg.skin = getFullResUrl('uiACBase', kind ? 'img_headicon4.png' : 'img_headicon6.png');
    this.labName.text = kind?.name ?? '?  ?  ?';
    this.icon.visible = kind !== undefined;
    this.imgUnknown.visible = kind === undefined;
    if (kind) this.icon.resID = kind.icon || '';
    this.listStar.dataSource = stars;
    this.boxFace.gray = !owned;
    this.imgFrame.visible = reaches;
  }
}
