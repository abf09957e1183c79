import { escapeHtml } from '#engine';

/** A notice may use our own tags. Only pictures it can't have: they would come from anywhere. */
export function noticeHtml(content: string): string {
  return content.replace(/<(?=\/?img\b)/gi, '&lt;').replace(/\r?\n/g, '<br/>');
}

/** A plain text, with the spaces and lines that it was written with. */
export function plainHtml(text: string): string {
  return escapeHtml(text).replaceAll(' ', '&nbsp;').replace(/\r?\n/g, '<br/>');
}

const link = (name: string, text: string) => `<a href='${name}'><span style='color:#dec580'>${text}</span></a>`;

export const USER_TERMS = '用户协议';
const PRIVACY = '隐私政策';

export const AGREEMENT = `我已详细阅读并同意${link(USER_TERMS, '游戏用户协议')}和${link(PRIVACY, '游戏隐私政策')}`;

export const AGREEMENT_SUMMARY = [
  `请认真阅读${link(USER_TERMS, USER_TERMS)}和${link(PRIVACY, PRIVACY)}`,
  '点击“同意”即表示您已阅读并同意全部条款。',
  '若您不同意本条款相关内容，很遗憾我们将无法为您继续提供服务。',
].join('<br/>');

/** For whom the game is, as players have to be told. */
export const AGE_RATING = [
  "<span style='color:#ffe7a8;font-size:24px'>【提示说明】</span>",
  '1、本游戏是一款玩法简单的放置养成游戏，适用于年满12周岁及以上的用户，建议未成年人在家长监护下使用。',
  '2、本游戏讲述掌灯人在云上之城点亮街灯、结识英雄的故事。游戏以挂机与收集为主，有基于文字的陌生人社交系统。',
  '3、游戏中有用户实名认证系统。未成年人只可在周五、周六、周日和法定节假日的20时至21时使用；未满12周岁不能付费，' +
    '12周岁以上未满16周岁单次不超过50元、每月不超过200元，16周岁以上单次不超过100元、每月不超过400元。',
  '4、本游戏以搭配与取舍为核心，有助于锻炼规划能力与耐心；鼓励适度游戏，灯会为您留着。',
].join('<br/><br/>');
