import { PfApi } from '#pf/PfApi';
import { keepDownUntil } from './HeldButtons.ts';

/** Has the platform look at what a player has written, before others read it. On a slow line that takes a while. */
export function checkText(...[text, done, ...use]: Parameters<PfApi['checkContentSensitive']>): void {
  PfApi.getMe().checkContentSensitive(text, keepDownUntil(done), ...use);
}
