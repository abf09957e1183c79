import type { Sprite } from '#engine';

/** What features do around the login. They come with the game-play code, which the core must not know, and enter it here. */
export interface LoginScreens {
  /** Tells the story that leads to the making of a role. */
  showStory(): void;
  /** Lets the player make a role; ends in `createAvatar` of the leader. */
  createRole(): void;
  closeCreateRole(): void;
  /** Whoever has no role yet may play a little game first; it calls `done` when he has had enough. */
  introGames: Record<number, ((done: () => void) => void) | undefined>;
  /** Starts what the intro package holds, which raises "miniGameFinish" on the `EventBridge` at its end. */
  playIntroPackage(): void;
  /** The role is chosen: the main screen can be built while the server lets it in. */
  openMain(): void;
  /** Tells the publisher the role's level, for the server lists; every tenth one, unless it is forced. */
  postLevInfo(force: boolean): void;
  /** Plays a tune, if the player wants music. */
  playMusic(name: string): void;
  /** Plays a light in a box, over and over. */
  playEffect(box: Sprite, id: number, motion: string): void;
}
