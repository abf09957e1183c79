import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { RenderProxy } from '../../../RenderProxy.ts';
import { ItemGetPanel } from '../../item/ItemGetPanel.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { GuysTpl } from '../tpl/GuysTpl.ts';
import { GuysCmd, type WonLevel } from './GuysCmd.ts';
import type { GuysManager } from './GuysManager.ts';

/** All of the little games that is there from the start: their tables, and what follows a won level of the runner. */
export class GuysEntranManager extends ManagerBase {
  /** Enters itself once its code has come. */
  runner?: GuysManager;

  override initManager(): void {
    RenderProxy.getInstance().listen([GuysCmd.REQ_INFO], { exeNotice: ({ body }) => this.handleRet(body as WonLevel) });
  }

  private handleRet({ level, errcode }: WonLevel): void {
    const { runner } = this;
    if (errcode || !runner?.isOpen) return;
    ItemGetPanel.getMe().showPanel(ItemTool.splitAsItems(GuysTpl.get(level)!.rwds), {
      onClose() {
        if (runner.isOpen) runner.open(level + 1);
      },
    });
  }
}
