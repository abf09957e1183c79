/*
 * Shows one month card, from its table row and what the server last told of it. Nearly everything
 * visible follows from whether the card counts as inactive: then it shows the payment made so far
 * and a button that leads on, otherwise a claim button and the days left. Claims go to the card
 * manager, and the figure lives only while the box is displayed.
 */
import type { pbMonthCardInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { MonCardBoxUI } from '#ui/cells/MonCardBoxUI';
import { SysRef } from '../../SysRef.ts';
import { GameAction } from '../Others/GameAction.ts';
import { LARGE_CARD } from './MonCardCmd.ts';
import type { MonCardTpl } from './MonCardTpl.ts';

const Text = { CLAIMED: 20, CLAIM: 457, DAYS_LEFT: 1147, PAID: 1150 };
/** Sums are shown as the colour diamonds that they buy. */
const HUNDREDTHS_A_DIAMOND = 10;

const LOOKS = {
  small: { skin: 'pass-silver.png', model: 2504 },
  large: { skin: 'pass-gold.png', model: 2501 },
};
const lookOf = ({ type }: MonCardTpl) => (type === LARGE_CARD ? LOOKS.large : LOOKS.small);

/** A month card: how far it is from becoming active, or what it has for the player. */
export class MonCardBox extends MonCardBoxUI<{ tpl: MonCardTpl; info?: pbMonthCardInfo }> {
  private figure?: PlayerUIRole;

  override onAwake(): void {
    this.btnGet.on('tap', this, () => SysRef.monCard.claim(this.dataSource!.tpl.type));
    this.btnDone.on('tap', this, () => GameAction.workFor(this.dataSource!.tpl.gameAction, SysRef.welfareManager));
    this.on('undisplay', this, () => {
      this.figure?.dispose();
      this.figure = undefined;
    });
  }

  protected override showData({ tpl, info }: { tpl: MonCardTpl; info?: pbMonthCardInfo }): void {
    // Without info every number falls back to 0, so the lines below need no further checks.
    const { isopen = 0, accumulate = 0, getcount = 0, recharge = 0 } = info ?? {};
    const [dwBaseId, dwCount] = tpl.rwds;
    const { skin, model } = lookOf(tpl);
    this.imgCard.skin = getFullResUrl('uiACBase', skin);
    // Later draws keep the figure that is there; only after undisplay has disposed of it is a new
    // one made.
    this.figure ??= this.boxFigure.addChild(AvatarProxy.getUIRole({ szModel: model }));
    this.labName.text = tpl.name;
    this.labDays.text = `激活后可领${tpl.days}天`;
    this.labPerk.text = tpl.type === LARGE_CARD ? 'VIP礼包每日加赠' : `未领取的奖励最多累积${tpl.maxCumulative}天`;
    this.itemBox.dataSource = { dwBaseId, dwCount };
    this.boxGathered.visible = tpl.maxCumulative > 0;
    // Capped at the row's limit: 9 gathered with a limit of 7 shows 7, and a card that isn't open
    // shows 0.
    this.cumulaviteDesc.text = `${isopen ? Math.min(accumulate, tpl.maxCumulative) : 0}天`;

    // A card that isn't open but has nothing accumulated falls on the claim side, with a disabled
    // button and 0 days left.
    const isInactive = !info || (!isopen && accumulate > 0);
    const paid = StrTools.progress(recharge / HUNDREDTHS_A_DIAMOND, tpl.money / HUNDREDTHS_A_DIAMOND);
    this.btnDone.visible = isInactive;
    this.btnGet.visible = !isInactive;
    this.btnGet.disabled = accumulate === 0;
    this.btnGet.label = StrTools.toStr(accumulate ? Text.CLAIM : Text.CLAIMED);
    this.tip.visible = accumulate > 0;
    this.prog.visible = Boolean(info);
    this.prog.html = isInactive
      ? StrTools.formatHTMLById(Text.PAID, [paid])
      : StrTools.formatHTMLById(Text.DAYS_LEFT, [isopen ? tpl.days - getcount : 0]);
  }
}
