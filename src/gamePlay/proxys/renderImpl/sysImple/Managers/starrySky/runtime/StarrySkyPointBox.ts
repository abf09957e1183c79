import type { stPlayerdata } from '#game/kyr/netconnection/command';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { StarrySkyPointBoxUI } from '#ui/cells/StarrySkyPointBoxUI';
import { ModelType } from '../../card/ModelType.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { StarrySkyTempleInfo } from '../StarrySkyTempleInfo.ts';
import type { StarrySkyTpl } from '../tpl/StarrySkyTpl.ts';

const SCALE = { holder: 0.64, boss: 0.44 };
/** From the feet to the title of the point, under which the tallest has to fit. */
const HEADROOM = 200;

interface TemplePoint {
  tpl: StarrySkyTpl;
  /** Unknown until the server has told, and null if nobody holds it. */
  player?: stPlayerdata | null;
}

/** A point of the temple: its holder stands there, or else its boss. */
export class StarrySkyPointBox extends StarrySkyPointBoxUI<TemplePoint | null> {
  private figure?: PlayerUIRole;

  override onAwake(): void {
    this.on('tap', this, () => this.dataSource && StarrySkyTempleInfo.getMe().open(this.dataSource.tpl.point));
  }

  protected override showData(point: TemplePoint | null): void {
    this.figure?.dispose();
    this.figure = undefined;
    if (!point) return;
    const { tpl, player } = point;
    this.labNoTip.visible = player === null;
    this.labName.text = player ? nameOf(player.szname, player.owneronlyid) : '';
    FeatureTool.setTitleRes(this.imgTitle, tpl.title);
    if (player === undefined) return;
    this.figure = player ? FeatureTool.getCosUIModel(player.bodyid) : ModelType.createUIModel(tpl.model);
    if (player) this.figure.fitInto(HEADROOM, SCALE.holder);
    else this.figure.scale = SCALE.boss;
    this.boxModel.addChild(this.figure);
  }
}
