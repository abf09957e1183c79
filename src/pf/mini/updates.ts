import type { MiniRuntime } from './MiniRuntime.ts';

const UNTIL_HIDDEN = 600_000;

/**
 * Lets the host fetch the new version and restart the game with it. Where it has none, `otherwise` tells the player, and
 * the game may look again after that.
 */
export function updateByHost(runtime: MiniRuntime, otherwise: () => Promise<void>): Promise<void> {
  const updates = runtime.getUpdateManager?.();
  if (!updates) return otherwise();
  const tell = (content: string, then: () => void) => {
    runtime.hideToast();
    runtime.showModal({ title: '更新提示', content, showCancel: false, success: ({ confirm }) => confirm && then() });
  };
  return new Promise((lookAgain) => {
    updates.onCheckForUpdate(({ hasUpdate }) => {
      if (hasUpdate)
        runtime.showToast({ title: '检测到新版本，正在更新中...', icon: 'none', duration: UNTIL_HIDDEN, mask: true });
      else otherwise().then(lookAgain);
    });
    updates.onUpdateReady(() => tell('新版本已经准备好，现在重启游戏进行体验', () => updates.applyUpdate()));
    updates.onUpdateFailed(() => tell('新版本下载失败，请重启游戏再尝试更新', () => runtime.exitMiniProgram()));
  });
}
