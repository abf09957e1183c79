// Everything that the game server can do, one a line.
export { advert } from './advert.ts';
export { bag } from './bag.ts';
export { campaign } from './campaign.ts';
export { card } from './card/index.ts';
export { cardMain } from './cardMain/index.ts';
export { combat } from './combat/index.ts';
export { GMTool } from './GMTool.ts';
export { mail } from './mail/index.ts';
export { Others } from './Others.ts';
export { role } from './role.ts';
export { savedData } from './savedData.ts';
