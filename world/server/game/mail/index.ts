import { GP_CAPACITY, MailCmd, MailCode } from '#features/mail/MailCmd';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { wished } from '../bag.ts';
import {
  asItems,
  bagFor,
  DAY,
  type Feature,
  FunID,
  fullBag,
  type Goods,
  HOUR,
  items,
  kept,
  type Lot,
  liesInHeap,
  lotsOf,
  need,
  type Player,
  parameter,
  reward,
} from '../kit/index.ts';
import { type Letter, leftBehind, noRoomIn, VETERANS_POST, WELCOME, WISHED } from './letters.ts';

interface Mail {
  id: number;
  title: string;
  text: string;
  sent: number;
  /** After it was sent. They are reckoned from when he can first read it. */
  keepDays: number;
  hasCome?: boolean;
  read: boolean;
  attached: Lot[];
  claimed: Lot[];
}

const Code = {
  ...MailCode,
  NO_SUCH_MAIL: 2,
  BAG_FULL: 4,
  NO_MAIL: 7,
  NONE_READ: 15,
  NOTHING_TO_CLAIM: 16,
  UNCLAIMED: 17,
  FORWARDED: 19,
} as const;

const SENDER = '点灯司';
export const KEEP_DAYS = 30;
/** How many claimed things the log remembers. */
const LOGGED = 100;
/** So many things that take a place each go into one mail: it must be possible to make room for them. */
const PARCEL = 50;
const HEROES_A_PARCEL = 10;

/** Those who were sent what they had no room for, and don't know it yet, with the bags that are full. */
const forwarded = new WeakMap<Player, Set<string>>();

const boxOf = kept('mail', () => ({ mails: [] as Mail[], next: 1, log: [] as (Lot & { time: number })[] }));

const isPending = ({ read, attached }: Mail) => !read || attached.length > 0;

/** The oldest first. Mails go when their days are over, and finished ones when the box is too full. */
function mailsOf(player: Player): Mail[] {
  const box = boxOf(player);
  const mails = box.mails.filter(({ hasCome, sent, keepDays }) => !hasCome || sent + keepDays * DAY > player.now);
  const surplus = mails.filter((mail) => !isPending(mail)).slice(0, Math.max(0, mails.length - parameter(GP_CAPACITY)));
  box.mails = mails.filter((mail) => !surplus.includes(mail));
  return box.mails;
}

function mailOf(player: Player, id: number): Mail {
  const mail = mailsOf(player).find((one) => one.id === id);
  return need(mail, Code.NO_SUCH_MAIL);
}

/** Sends a mail to a player, whether he is there or not. `sent` dates back what was due while he was away. */
export function sendMail(player: Player, letter: Letter, sent = player.now): void {
  const { title, text, goods = [], keepDays = KEEP_DAYS } = letter;
  const box = boxOf(player);
  box.mails.push({ id: box.next++, title, text, sent, keepDays, read: false, attached: lotsOf(goods), claimed: [] });
  announce(player);
}

function announce(player: Player): void {
  for (const mail of player.line ? boxOf(player).mails.filter(({ hasCome }) => !hasCome) : []) {
    mail.hasCome = true;
    mail.keepDays += Math.trunc((player.now - mail.sent) / DAY);
  }
  const newmails = mailsOf(player).filter(isPending).length;
  if (newmails) player.send(MailCmd.MSG_NEW_MAIL, { newmails });
}

const itemsOf = (goods: Goods) =>
  asItems(goods).map(({ itemid, itemcount }) => ({ dwItemId: itemid, dwItemNum: itemcount }));

const summaryOf = (mail: Mail) => ({
  dwMailID: mail.id,
  szSenderName: SENDER,
  szTitle: mail.title,
  boRead: mail.read,
  tSendTime: mail.sent,
  keepDay: mail.keepDays,
  stItems: itemsOf(mail.attached),
  gotitems: itemsOf(mail.claimed),
});

function tellList(player: Player): void {
  const gotitems = boxOf(player).log.flatMap((lot) => itemsOf(lot).map((item) => ({ ...item, dwtime: lot.time })));
  player.send(MailCmd.RET_MAIL_LIST, { mails: mailsOf(player).map(summaryOf), gotitems });
}

/** At these results the client drops its list, so a new one follows. */
function finish(player: Player, code: typeof Code.CLAIMED | typeof Code.DELETED): void {
  player.result(MailCmd.RESULT, code);
  tellList(player);
}

/** Each mail is claimed whole or not at all. */
function claim(player: Player, mails: Mail[]): void {
  const filled = mails.filter(({ attached }) => attached.length);
  need(filled.length, Code.NOTHING_TO_CLAIM);
  let goods: Lot[] = [];
  let full: string | undefined;
  for (const mail of filled) {
    const bag = fullBag(player, [goods, mail.attached]);
    full ??= bag;
    if (bag) continue;
    goods = lotsOf([goods, mail.attached]);
    Object.assign(mail, { read: true, claimed: mail.attached, attached: [] });
  }
  if (goods.length) {
    const box = boxOf(player);
    box.log = [...box.log, ...goods.map((lot) => ({ ...lot, time: player.now }))].slice(-LOGGED);
    reward(player, goods);
    finish(player, Code.CLAIMED);
  }
  if (full) player.result(MailCmd.RESULT, Code.BAG_FULL, { thestr: full });
}

function remove(player: Player, mails: Mail[]): void {
  const emptied = mails.filter(({ attached }) => !attached.length);
  need(emptied.length, Code.UNCLAIMED);
  boxOf(player).mails = mailsOf(player).filter((mail) => !emptied.includes(mail));
  finish(player, Code.DELETED);
}

/** What found no room in a bag waits here. A mail is claimed as a whole, so a lot comes in parcels. */
function forward(player: Player, bag: string, lots: readonly Lot[]): void {
  let parcel: Lot[] = [];
  let places = 0;
  const send = () => {
    if (parcel.length) sendMail(player, { ...noRoomIn(bag), goods: parcel });
    parcel = [];
    places = 0;
  };
  for (const { itemid, itemcount } of lots) {
    const row = items.get(itemid);
    const isHero = row?.type === ItemType.CARD && row.cardID > 0;
    const isHeap = liesInHeap(player, itemid);
    const most = isHero ? HEROES_A_PARCEL : PARCEL;
    for (let left = itemcount; left > 0; ) {
      const count = isHeap ? left : Math.min(left, most - places);
      parcel.push({ itemid, itemcount: count });
      places += isHeap ? 1 : count;
      left -= count;
      if (places >= most) send();
    }
  }
  send();
}

export const mail: Feature = {
  funcId: FunID.MAIL,
  begin: (player) => sendMail(player, WELCOME),
  enter: announce,
  afterwards(player) {
    const full = forwarded.get(player);
    if (!full) return;
    forwarded.delete(player);
    player.result(MailCmd.RESULT, Code.FORWARDED, { thestr: [...full].join('、') });
  },

  requests: {
    [MailCmd.REQ_MAIL_LIST]: tellList,
    [MailCmd.REQ_MAIL_INFO](player, { dwMailID }) {
      const mail = mailOf(player, dwMailID);
      mail.read = true;
      const MailDetail = { ...summaryOf(mail), szNotice: mail.text, szReceiverName: player.name, onlyid: player.id };
      player.send(MailCmd.RET_MAIL_INFO, { MailDetail });
    },
    [MailCmd.REQ_GETONE_MAIL]: (player, { dwMailID }) => claim(player, [mailOf(player, dwMailID)]),
    [MailCmd.DEL_ONE_MAIL]: (player, { dwMailID }) => remove(player, [mailOf(player, dwMailID)]),
    [MailCmd.REQ_GET_ALLMAIL](player) {
      need(mailsOf(player).length, Code.NO_MAIL);
      claim(player, mailsOf(player));
    },
    [MailCmd.DEL_READ_MAIL](player) {
      const read = mailsOf(player).filter((mail) => mail.read);
      need(read.length, Code.NONE_READ);
      remove(player, read);
    },
  },
  refused: (player, code) => player.result(MailCmd.RESULT, code),

  deeds: {
    leftUnclaimed: (player, { names, lots }) => sendMail(player, { ...leftBehind(names), goods: lots }),
    overflowed(player, { lots }) {
      const full = new Set(lots.map(({ itemid }) => bagFor(player, itemid)));
      for (const bag of full) {
        const own = lots.filter(({ itemid }) => bagFor(player, itemid) === bag);
        forward(player, bag, own);
      }
      forwarded.set(player, new Set([...(forwarded.get(player) ?? []), ...full]));
    },
  },

  veteran(player) {
    const box = boxOf(player);
    // what other features have sent him stays
    box.mails = box.mails.filter(({ title }) => title !== WELCOME.title);
    for (const { hours, finished, ...letter } of VETERANS_POST) {
      const time = player.now - hours * HOUR;
      sendMail(player, letter, time);
      if (!finished) continue;
      const mail = box.mails.at(-1)!;
      box.log.push(...mail.attached.map((lot) => ({ ...lot, time })));
      Object.assign(mail, { read: true, claimed: mail.attached, attached: [] });
    }
  },
  wishes: {
    '邮件/寄一封信': {
      hint: '附件的道具编号 数量，例如 320001 10；不填则没有附件',
      grant(player, id = 0, count = 1) {
        sendMail(player, { ...WISHED, goods: id ? wished(id, count) : [] });
      },
    },
  },
};
