// Everything that the game server can do, one a line.

export { activity } from './activity/index.ts';
export { advert } from './advert.ts';
export { bag } from './bag.ts';
export { campaign } from './campaign.ts';
export { card } from './card/index.ts';
export { cardMain } from './cardMain/index.ts';
export { chat } from './chat/index.ts';
export { combat } from './combat/index.ts';
export { feature } from './feature/index.ts';
export { format, formation, tactical } from './format/index.ts';
export { friend } from './friend/index.ts';
export { GMTool } from './GMTool.ts';
export { gold } from './gold.ts';
export { item } from './item.ts';
export { libra } from './libra.ts';
export { mail } from './mail/index.ts';
export { monCard } from './monCard.ts';
export { Others } from './Others.ts';
export { order } from './order.ts';
export { recharge } from './recharge/index.ts';
export { role } from './role.ts';
export { Seting } from './Seting.ts';
export { savedData } from './savedData.ts';
export { sign } from './sign.ts';
export { spMall } from './spMall.ts';
export { title } from './title.ts';
export { vip } from './vip/index.ts';
