// What `miniGames.ts` fetches. Nothing else outside this folder may import it, or every player would load it.
export { BattleSwordGamePanel } from './battleSword/BattleSwordGamePanel.ts';
export { GuysManager } from './guys/GuysManager.ts';
export { MiniGame1 } from './mini/MiniGame1.ts';
export { MiniGame3 } from './mini/MiniGame3.ts';
export { Minigame2 } from './mini/Minigame2.ts';
