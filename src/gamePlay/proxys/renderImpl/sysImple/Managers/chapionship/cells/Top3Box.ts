import type { Touch } from '#engine';
import type { stCrsChampionTop } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { Top3BoxUI } from '#ui/cells/Top3BoxUI';
import { CardTool } from '../../card/CardTool.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';

const NOBODY_TEXT = 324;

interface Top extends stCrsChampionTop {
  hasWorship: boolean;
  worship?(): void;
}

/** One of a championship's first three on his stone, with how often he was worshipped; null for nobody, undefined until known. */
export class Top3Box extends Top3BoxUI<Top | null | undefined> {
  private figure?: PlayerUIRole | null;
  private body = 0;

  override onAwake(): void {
    this.worShip.on('tap', this, this.worship);
    this.on('tap', this, () => this.dataSource && CardTool.reqRoleInfo(this.dataSource));
  }

  /** Elsewhere a tap asks who he is. */
  private worship(touch: Touch): void {
    if (!this.dataSource?.worship) return;
    touch.stop();
    this.dataSource.worship();
  }

  protected override showData(top?: Top | null): void {
    const body = top?.bodyId ?? 0;
    const empty = top === undefined ? '' : StrTools.toStr(NOBODY_TEXT);
    this.labName.text = top && body ? top.szName : empty;
    this.worShip.visible = body !== 0;
    this.worShip.label = String(top?.nVal ?? 0);
    this.worShip.disabled = Boolean(top?.hasWorship);
    if (body === this.body) return;
    this.body = body;
    this.figure?.dispose();
    this.figure = body && FeatureTool.isLook(body) ? FeatureTool.getCosUIModel(body) : null;
    if (this.figure) this.model.addChild(this.figure);
  }
}
