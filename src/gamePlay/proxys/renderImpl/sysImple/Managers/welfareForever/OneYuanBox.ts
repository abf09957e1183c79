/*
 * Draws one gift with the single item that is next in its row. A gift without server state counts
 * as not bought: it shows the first day's item and a disabled button. Taps claim by the row's id.
 */
import type { stYiYuanGiftSingle } from '#game/kyr/netconnection/command';
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { OneYuanBoxUI } from '#ui/cells/OneYuanBoxUI';
import { SysRef } from '../../SysRef.ts';
import type { OneYuanTpl } from './OneYuanTpl.ts';

interface OneYuanGift {
  tpl: OneYuanTpl;
  state?: stYiYuanGiftSingle;
}

/** A gift with what it pays next: today, or tomorrow once today's is taken. */
export class OneYuanBox extends OneYuanBoxUI<OneYuanGift> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => SysRef.welfareForever.foreverGift.getGift(this.dataSource!.tpl.id));
  }

  protected override showData({ tpl, state }: OneYuanGift): void {
    const { open, got, nowDayIndex = 0, topped } = state ?? {};
    // a gift that was bought again begins anew after its last day
    const slot = got && !topped ? (nowDayIndex + 1) % tpl.rwdAll.length : nowDayIndex;
    const whenTaken = topped ? '已领取' : '明日可领取';
    const isDue = Boolean(open && !got);
    this.desc.html = StrTools.formatHTML(tpl.desc, HTMLColor.NORMAL_GOLD, this.desc.fontSize);
    this.title.html = StrTools.formatHTML(tpl.title, undefined, this.title.fontSize);
    this.giftType.skin = tpl.img ? getFullResUrl('uiACBase', tpl.img) : '';
    // With seven items, index 6 taken and not topped gives (6 + 1) % 7 = 0, the first item again;
    // once topped the slot stays at 6. The slice gives a list of one, or an empty one past the
    // end.
    this.listItem.array = tpl.rwdAll.slice(slot, slot + 1);
    this.btnGet.label = open ? (got ? whenTaken : '可领取') : '领取';
    this.btnGet.disabled = !isDue;
    this.imgTips.visible = isDue;
  }
}
