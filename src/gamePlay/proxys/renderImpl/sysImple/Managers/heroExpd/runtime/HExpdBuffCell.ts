/*
 * Draws one buff of the expedition as a card with its quality, icon, target and count. The same
 * cell serves the owned buffs, which bring `buffCnt`, and the offered ones, which don't and for
 * which the manager is asked. `isChosen` enlarges the card and shows its button, and a tap on that
 * hands the cell to the buff selector.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { HExpdBuffCellUI } from '#ui/cells/HExpdBuffCellUI';
import { SysRef } from '../../../SysRef.ts';
import { CardCamp } from '../../card/CardCamp.ts';
import { HExpdBuffSelector } from '../HExpdBuffSelector.ts';
import type { Buff } from '../HeroExpdManager.ts';

const Text = { COUNT: 1408, OWNED: 1433 };
const NAME_COLORS = ['', '#7dc9f5', '#f886d7', '#fbbb5a'];
/** Of all heroes and of the jobs; the camps follow. */
const TARGETS = ['btn_job6.png', 'img_zhan.png', 'img_as.png', 'img_fa.png', 'img_tan.png', 'img_fu.png'];
const CHOSEN_SCALE = 1.1;

const picture = (name: string) => getFullResUrl('uiAtlasClip', 'yuanzheng', name);

/** A buff that is owned, and says how often; or one that is offered. */
export class HExpdBuffCell extends HExpdBuffCellUI<Buff & { isChosen?: boolean }> {
  override onAwake(): void {
    this.btnSelect.on('tap', this, () => HExpdBuffSelector.getMe().selectBuff(this));
  }

  protected override showData({ tpl, buffCnt, isChosen = false }: Buff & { isChosen?: boolean }): void {
    const { icon, name, desc, quality, targetType, grpID } = tpl;
    // Types 0 to 5 are found in `TARGETS`; from 6 on the lookup gives undefined and the camps
    // count from 0 again, so 7 becomes camp 1.
    const target = TARGETS[targetType] ?? CardCamp.getFlagRes(targetType - TARGETS.length);
    this.imgQuality.skin = picture(`img_buffdi${quality}${isChosen ? '_1' : ''}.png`);
    this.imgIcon.skin = picture(icon);
    this.imgTargetType.skin = getFullResUrl('uiACBase', target);
    this.labName.text = name;
    // `||` rather than `??`, since quality 0 gives an empty string, which must fall back to the
    // default colour too.
    this.labName.color = NAME_COLORS[quality] || '#f4f4f4';
    this.labDesc.html = StrTools.formatHTML(desc);
    // An owned buff counts those with the same id, an offered one all owned buffs of its group.
    const count = buffCnt ?? SysRef.heroExpdManager.gotBuffHas(grpID);
    this.labCnt.text = `${StrTools.toStr(buffCnt ? Text.COUNT : Text.OWNED)}：${count}`;
    this.boxRoot.scale = isChosen ? CHOSEN_SCALE : 1;
    // The chosen card is larger than its place, so it has to lie above its neighbours.
    this.zOrder = Number(isChosen);
    this.btnSelect.visible = isChosen;
  }
}
