/*
 * Draws one buff on offer from the status row of its id and level, and passes a tap on to the
 * panel that offers it. That panel travels in `dataSource`, beside the item's own fields.
 */
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { stBaseItemInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TrialBuffBoxUI } from '#ui/cells/TrialBuffBoxUI';
import { Logger } from '#vesk/tools/log/Logger';
import type { BuffPanel } from '../BuffPanel.ts';
import { levelsOfBuff } from '../trialBuffs.ts';

/** By the level of the buff. */
const GRADES = ['普通', '稀有', '传说'];

/** A buff that is offered before a wave. */
export class TrialBuffBox extends TrialBuffBoxUI<stBaseItemInfo & { man: BuffPanel; index: number }> {
  override onAwake(): void {
    this.btnChoose.on('tap', this, () => {
      const { man, itemid, index } = this.dataSource!;
      man.chooseBuff(itemid, index);
    });
  }

  protected override showData({ itemid, itemcount }: stBaseItemInfo): void {
    const levels = levelsOfBuff(itemid);
    const status = levels?.[Number(itemcount)];
    // An id without rows raises an alert, a missing level only a debug line; either way drawing
    // goes on, with blank texts and the frame of grade 1.
    if (!levels) void AlertBox.show('提示', `status表获取失败啦，id --> ${itemid}lev --> ${itemcount}`);
    else if (!status) Logger.getMe().debug(`未找到对应buff,id->${itemid}`);
    // Frames and words stop at grade 3, so a level of 5 is drawn as '传说'.
    const grade = Math.min(status?.level ?? 1, GRADES.length);
    this.imgFrame.skin = getFullResUrl('uiAtlasClip', 'fuben', `img_zengyi${grade}.png`);
    this.labGrade.text = status ? GRADES[grade - 1]! : '';
    this.labName.text = status?.name ?? '';
    this.imgBuff.resID = status?.bigIcon || '';
    this.htmlDesc.html = StrTools.formatHTML(status?.desc ?? '');
  }
}
