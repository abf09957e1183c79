// The ways into the little games, and the one way out. Their code is fetched only for who plays them.
import { report } from '#engine';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';

type Games = typeof import('./games.ts');

/** How the login goes on, while it waits for a game. */
let onward: (() => void) | undefined;

/** The player is done, or has nothing to play. A login that waits goes on, once; within the game nothing follows. */
export function leaveMiniGames(): void {
  const next = onward;
  onward = undefined;
  next?.();
}

export function playMiniGame(open: (games: Games) => void): void {
  import('./games.ts').then(open).catch((error) => {
    report(error, 'a little game');
    leaveMiniGames();
  });
}

const intro = (open: (games: Games) => void) => (done: () => void) => {
  onward = done;
  playMiniGame(open);
};

/** By the numbers with which a platform asks for them. */
export const introGames = {
  1: intro(({ GuysManager }) => GuysManager.getMe().open(1)),
  3: intro(({ MiniGame1 }) => MiniGame1.getMe().showMe(1)),
  4: intro(({ BattleSwordGamePanel }) => BattleSwordGamePanel.getMe().openPanel()),
};

/** What the intro package holds is the sword tower. */
export function playIntroPackage(): void {
  introGames[4](() => EventBridge.getMe().emit('miniGameFinish'));
}
