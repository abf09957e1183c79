import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { cStr, linkStr, playerText } from '#game/kyr/render/sysTools/richText';
import type { ChatLine } from './ChatCmd.ts';

const { NORMAL_COFFEE: COFFEE, QUALITY_BLUE_LIGHT: BLUE, QUALITY_GREEN_LIGHT: GREEN } = HTMLColor;

const Kind = { TOWER: 1, DUEL: 2 };
const TRIALS_ACTION = 1;

/** Shares of the older sort, whose text is only the number of their kind. */
export const ShareDef = {
  getMsg({ szChatMsg, szName, szTargetName, i64parm1 = 0, i32parm1 = 0 }: ChatLine, colour: string = COFFEE): string {
    const kind = Number.parseInt(szChatMsg, 10);
    const sender = playerText(szName);
    if (kind === Kind.TOWER) {
      const fight = cStr(sender, GREEN) + cStr('vs', BLUE) + cStr(`试炼之塔第${i32parm1}层]`, GREEN);
      return linkStr(
        cStr('试炼之塔通关录像分享[', colour) + fight + cStr('点击观看', BLUE),
        `${TRIALS_ACTION}?${i64parm1}`,
      );
    }
    if (kind !== Kind.DUEL) return '';
    const [challenger, challenged] = [cStr(sender, BLUE), cStr(playerText(szTargetName), BLUE)];
    // here the extra number says that the challenger has won
    const winner = i32parm1 ? challenger : challenged;
    return linkStr(cStr(`${challenger}对${challenged}发起切磋,最终由${winner}取得胜利!点击观看`, colour), '');
  },
};
