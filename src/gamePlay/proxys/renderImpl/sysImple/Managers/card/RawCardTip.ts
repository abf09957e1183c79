import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { yingxiongshendian3UI } from '#ui/yingxiongshendian3UI';
import { TipsBase } from '../Others/TipsBase.ts';
import { CardJob } from './CardJob.ts';
import type { Card } from './cardBase/Card.ts';

/** One hero at a glance: its portrait, power, attributes and skills. */
export class RawCardTip extends TipsBase<yingxiongshendian3UI, Card> {
  constructor() {
    super(yingxiongshendian3UI);
  }

  override renderInfo(): void {
    const { view, _info: card } = this;
    // first: a hero that was made to be shown has no power until its attributes are read
    view.listAttr.array = AttrType.getRoundAttrs(AttrType.filterHideAttr(card.Attrs), Math.floor);
    view.labCP.text = card.Cp;
    view.labName.text = card.Name;
    view.labType.text = CardJob.getName(card.Job);
    view.labGrade.text = `（${card.Insqua}阶）`;
    view.boxCard.dataSource = card;
    view.listSkill.array = card.showSkills;
  }
}
