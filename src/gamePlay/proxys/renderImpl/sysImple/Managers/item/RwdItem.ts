import { Box, type Label } from '#engine';
import type { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';

/** An item that is offered or was given. */
export interface Reward extends Item {
  count?: number;
  /** It is given only the first time. */
  first?: boolean;
  lock?: boolean;
  hasGet?: boolean;
  gray?: boolean;
}

/**
 * The cell of reward lists. Each list lays it out as it likes, with those of the children that it wants: the `ItemBox`
 * "imgIcon", the labels "labName" and "labCnt", the count's plate "imgBG", and the marks "imgState" (first time), "lock"
 * and "act" (claimed).
 *
 *     <RwdItem><ItemBox name="imgIcon" width="84" height="84"/></RwdItem>
 */
export class RwdItem<Data extends Reward = Reward> extends Box<Data> {
  protected override showData(reward: Data): void {
    super.showData(reward);
    QueryTools.readItemTemplate(reward);
    const { baseInfo, count = reward.dwCount, first = false, lock = false, hasGet = false, gray = false } = reward;
    const icon = this.getChild<ItemBox>('imgIcon');
    const labName = this.getChild<Label>('labName');
    const labCnt = this.getChild<Label>('labCnt');
    this.gray = gray;
    if (icon) icon.dataSource = reward;
    if (labName) {
      labName.text = baseInfo!.name;
      labName.color = QualityType.getColor(baseInfo!.quality);
    }
    // the icon shows the count itself
    if (labCnt) labCnt.text = '';
    this.mark('labCnt', count !== 1);
    this.mark('imgBG', count !== 1);
    this.mark('imgState', first);
    if (!this.getChild('lock')) return;
    this.mark('lock', lock);
    this.mark('act', hasGet);
    if (icon) icon.gray = hasGet;
  }

  private mark(name: string, visible: boolean): void {
    const child = this.getChild(name);
    if (child) child.visible = visible;
  }
}
