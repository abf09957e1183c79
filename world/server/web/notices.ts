/*
 * Gives the login screen the notices in the store, or two built-in ones if there are none. An
 * empty list in the store counts as notices and is sent as it is.
 */
import type { GameServer } from '../game/index.ts';
import { nameOfZone, newestOn } from '../servers.ts';
import type { Services } from './Call.ts';

/**
 * Built for each request, since the second heading names the newest zone as of the clock's today.
 */
const usual = ({ clock }: GameServer) => [
  {
    type: '更新公告',
    content:
      "<span style='color:#ffe7a8;font-size:24px'>灯市开张</span><br/><br/>各位掌灯人：<br/>" +
      '铜鸦昨夜转了半圈，按老规矩，这算好天气。云阶一路的街灯已经重新点上，夜市照常营业。<br/><br/>' +
      "<span style='color:#dec580'>今日更新</span><br/>· 新角色可以自己挑名字了<br/>· 猫掌柜同意赊账，上限三条鱼<br/>" +
      '· 修好了会把人送回昨天的那级台阶',
  },
  {
    type: '开服公告',
    content:
      `<span style='color:#ffe7a8;font-size:24px'>${nameOfZone(newestOn(clock.today))}</span><br/><br/>` +
      '新服已经开启，城里的灯还没有认主人。<br/>' +
      '先到的人可以多占一张桌子。<br/><br/>激活码 CORVANE、LANTERN：进城后点自己的头像兑换。',
  },
];

/** What the login screen has to announce. */
export const notices: Services = {
  '/notice/web_notice.txt': ({ world }) => world.store.peek('notices') ?? usual(world.game),
};
