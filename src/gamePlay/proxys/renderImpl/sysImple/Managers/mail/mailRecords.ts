import type {
  stMailDetail,
  stMailGotItemLog,
  stMailItem,
  stMailQueryDetailRet,
  stMailQueryRet,
  stMailSummary,
} from '#game/kyr/netconnection/command';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import type { Reward } from '../item/RwdItem.ts';
import type { MailCmd } from './MailCmd.ts';

/** With `items`: the attachments as they are shown, first those that wait, then in gray those that were claimed. */
export type Mail = stMailSummary & { items: Reward[] };
export type MailDetail = stMailDetail & { items: Reward[] };

export interface Mailbox {
  mails: Mail[];
  gotitems: stMailGotItemLog[];
}

declare module '#game/kyr/netconnection/command' {
  interface CustomAnswers {
    [MailCmd.RET_MAIL_LIST]: Mailbox;
    [MailCmd.RET_MAIL_INFO]: { MailDetail: MailDetail | null };
  }
}

export class MailListCus {
  customizeBody({ mails, gotitems }: stMailQueryRet): Mailbox {
    return { mails: mails.map(withItems), gotitems };
  }
}

export class MailDetailCus {
  customizeBody({ MailDetail }: stMailQueryDetailRet) {
    return { MailDetail: MailDetail && withItems(MailDetail) };
  }
}

function withItems<Sent extends stMailSummary>(mail: Sent): Sent & { items: Reward[] } {
  return { ...mail, items: [...itemsOf(mail.stItems), ...itemsOf(mail.gotitems, true)] };
}

/** An item that the tables don't know is left out: it must not cost the player his whole mailbox. */
export function itemsOf(attachments: readonly stMailItem[], gray = false): Reward[] {
  return attachments.flatMap(({ dwItemId, dwItemNum }) => {
    if (!ItemTpl.get(dwItemId)) return [];
    const item = { dwBaseId: dwItemId, dwCount: dwItemNum, gray };
    QueryTools.readItemTemplate(item);
    return item;
  });
}
