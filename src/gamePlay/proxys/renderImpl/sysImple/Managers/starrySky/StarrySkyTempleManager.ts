/*
 * Shows all points of the temple at once and keeps the map of their holders, which the panels of
 * single points read too. Opening asks for the state, and the message that answers it replaces the
 * whole map and redraws. `draw` pairs the boxes of the view with the rows of the table by position
 * and gives each its holder.
 */
import type { stPlayerdata } from '#game/kyr/netconnection/command';
import { xingkongshendianUI } from '#ui/xingkongshendianUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import type { StarrySkyPointBox } from './runtime/StarrySkyPointBox.ts';
import { StarrySkyCmd } from './StarrySkyCmd.ts';
import { StarrySkyTpl } from './tpl/StarrySkyTpl.ts';

const HELP_TEXT = 1316;
const TO_THE_HUB = 55;

/** The starry temple: points with a title each, which the arena's best take from their bosses. */
export class StarrySkyTempleManager extends ManagerBase<xingkongshendianUI> {
  /** Who holds which point; unknown until the server has told. */
  starrySkyInfo?: ReadonlyMap<number, stPlayerdata>;

  constructor() {
    super(xingkongshendianUI, { funcId: FunID.STARRYSKY, free: true });
  }

  override initManager(): void {
    this.listen(StarrySkyCmd.MSG_UPDATA_STATTYSKY, ({ infos }) => {
      // Points without an owner are left out, so a missing key means a free point once the map
      // exists.
      this.starrySkyInfo = new Map(
        infos.flatMap(({ index, ownerinfo }) => (ownerinfo?.owneronlyid ? [[index, ownerinfo]] : [])),
      );
      this.redraw();
    });
  }

  getStarrySkyTpl(point: number, level: number): StarrySkyTpl | undefined {
    // Undefined for a point or a level that the table lacks; callers use that to hide a box or
    // fall back.
    return StarrySkyTpl.peek(point)?.[level];
  }

  override beforeOpen(): boolean {
    // False keeps the panel shut, when the arena's `openByCombating` has answered true.
    return !SysRef.arenaField.openByCombating();
  }

  override initPanel(): void {
    this.view.btnClose.on('tap', this, () => GameAction.backTo(TO_THE_HUB));
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP_TEXT));
  }

  private get points(): StarrySkyPointBox[] {
    return this.view.boxAllPoint.children as StarrySkyPointBox[];
  }

  override draw(): void {
    const holders = this.starrySkyInfo;
    for (const [i, box] of this.points.entries()) {
      // Points count from 1, children from 0: the first box is point 1. The order of the children
      // in the view therefore matters. A box without a row is hidden.
      const tpl = this.getStarrySkyTpl(i + 1, 1);
      box.visible = tpl !== undefined;
      // `player` has three states: undefined while nothing has been told, null for a free point,
      // otherwise the holder.
      box.dataSource = tpl ? { tpl, player: holders && (holders.get(tpl.point) ?? null) } : null;
    }
  }

  override askServer(): void {
    this.sendRpcNotice(StarrySkyCmd.REQ_UPDATA_STATTYSKY);
  }

  override afterClose(): void {
    for (const box of this.points) box.dataSource = null;
  }
}
