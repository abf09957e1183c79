/*
 * Holds the terms of use and the privacy text, which termsOf looks up by the names user and
 * privacy, refusing others.
 */
import { BadRequest } from './Call.ts';

const USER = `一、这是什么
《栖鸦城》的这个世界运行在您自己的机器上，供您游玩，也供开发与测试。

二、您的账号
账号是浏览器里的一串随机字符。清除浏览器数据，就等于把钥匙扔进云海：我们也捞不回来。

三、您的角色
角色名不得冒充官方，不得使人不快。取了难听的名字，铜鸦会转过头去，服务器也会拒绝。

四、灯与火
游戏内的钻石、金币与灯油都没有现实价值。本世界不收取任何费用，您也无法在这里花钱。

五、结束
您可以随时离开。灯会为您留着。`;

const PRIVACY = `一、我们保存什么
您的账号标识、角色名、等级和游戏进度，全部写在运行这个世界的机器上的一个文件里。

二、我们不保存什么
姓名、电话、位置、通讯录。我们不问，也请您不要写进角色名。

三、谁能看到
同一个世界里的玩家能看到您的角色名、头像和等级。此外没有别人。

四、如何删除
删除那个文件，一切归零，包括您欠猫掌柜的账。`;

const TERMS: Record<string, string> = { user: USER, privacy: PRIVACY };

/** What players agree to, by the address that their launch arguments name. */
export function termsOf(name: string): string {
  // Without hasOwn, a name such as "constructor" would find what TERMS inherits from Object.
  const text = Object.hasOwn(TERMS, name) && TERMS[name];
  if (!text) throw new BadRequest(`there are no terms "${name}"`);
  return text;
}
