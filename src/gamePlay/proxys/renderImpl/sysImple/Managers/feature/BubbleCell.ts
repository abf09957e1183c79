/*
 * Draws one chat bubble in the list of the bubble page: its picture, name, time left, bonuses and
 * running lights. The entry comes ready from BubbleManager, so nothing about ownership is decided
 * here. The lights are the only state kept between two drawings.
 */
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { BubbleCellUI } from '#ui/cells/BubbleCellUI';
import type { BubbleEntry } from './BubbleManager.ts';

export class BubbleCell extends BubbleCellUI<BubbleEntry> {
  private lights: SkEffect[] = [];

  protected override showData({ tpl, end, inUse }: BubbleEntry): void {
    this.imgTitle.skin = getFullResUrl('uiClip', 'talk', tpl.namePic);
    this.labName.text = tpl.name;
    this.labName.color = tpl.fontColor;
    this.labDesc.text = tpl.desc;
    this.labTime.text = end === undefined ? '' : timeLeft(end);
    this.listAttr.array = splitAsPair(tpl.attr);
    this.imgWear.visible = inUse;
    // The same cell is drawn again and again, so the lights of the last drawing go first;
    // otherwise they would pile up on the picture.
    for (const light of this.lights) light.destroy();
    // The place in the text picks the box: "1016|1017" runs 1016 in boxeff0 and 1017 in boxeff1. A
    // "0" or an absent box gives no light.
    this.lights = tpl.eff.split('|').flatMap((name, i) => {
      const box = Number(name) !== 0 && this.imgTitle.getChild(`boxeff${i}`);
      return (box && ResGetTools.playSkEffect(box, name, 'texiao', true)) || [];
    });
  }
}

function timeLeft(end: number): string {
  if (!end) return '到期时间：永久';
  const left = end - serverTime();
  return left > HOUR ? formatByMiniSec('[day]天[hh]小时', left * 1000, true) : '0天1小时';
}
