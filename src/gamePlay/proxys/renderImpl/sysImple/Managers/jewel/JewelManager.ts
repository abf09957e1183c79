/*
 * Puts a hero's treasure into the hero window, marks it when it can be raised, and opens its own
 * window on a tap. Nothing is kept here: each call works the treasure out anew from the hero
 * through the rules.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { yingxiongxinxiUI } from '#ui/yingxiongxinxiUI';
import type { Card } from '../card/cardBase/Card.ts';
import type { HeroSlot } from '../card/cardMain/slots.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { JewelCmd } from './JewelCmd.ts';
import { JewelTip } from './JewelTip.ts';
import { canLevelUp, canStarUp, jewelOf } from './jewelRules.ts';

/** The treasures that some heroes have for themselves alone: their place beside the hero, and the server's answers. */
export class JewelManager extends ManagerBase implements HeroSlot {
  override initManager(): void {
    // Only the result code is used, to tell the player how it went.
    for (const cmd of [JewelCmd.RET_UPSTAR, JewelCmd.RET_UPLEV, JewelCmd.RET_RESET])
      this.listen(cmd, ({ result }) => SendMsgTools.msgByOper(cmd, result));
  }

  show(view: yingxiongxinxiUI, card: Card): boolean {
    const jewel = jewelOf(card.hero);
    // Without a treasure the icon keeps its old data, and the returned false tells the caller so.
    if (jewel) view.imgJewelIcon.dataSource = jewel;
    view.imgJewelTips.visible = this.hasTip(card);
    return jewel !== undefined;
  }

  hasTip({ hero }: Card): boolean {
    const jewel = jewelOf(hero);
    return jewel !== undefined && (canLevelUp(jewel, CoinType.getItemNum) || canStarUp(jewel, CoinType.getItemNum));
  }

  tap(card: Card): void {
    JewelTip.getMe().open(card);
  }
}
