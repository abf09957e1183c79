/*
 * Keeps each guild's red packets in a box of plain state and lets members and residents take
 * shares of them. Whether a packet is bought, due after a recharge or taken from those in hand, it
 * goes through `send`, which lays it in the box and tells the members present. Residents have no
 * requests of their own: `letResidentsVisit` replays their visits since the last look, and `tell`
 * runs it before it reports the box. Callers of `send` and `takeShare` must have made the checks
 * themselves, since neither refuses anything.
 */
import { ClanGp } from '#features/clan/ClanCmd';
import { ClanRBCmd, ClanRedBagType, GrabCode, PacketUpdate, RB_MAX, SendCode } from '#features/clan/redBag/ClanRBCmd';
import { ClanRedBagTpl, type Grab, writeGrabs } from '#features/clan/redBag/packetRules';
import { BuyCode } from '#features/recharge/RechargeCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { headOf } from '../feature/index.ts';
import {
  Counter,
  DAILY,
  DAY,
  did,
  FAILED,
  type Feature,
  FunID,
  nameplateOf,
  need,
  type Person,
  type Player,
  parameter,
  reward,
  table,
} from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { type Guild, guildOf, keptUpBy, needGuild, tellNews } from './guilds.ts';
import { seatOf } from './rolls.ts';
import { visitsSince } from './visits.ts';

/**
 * Declares the deed that `REQ_GET` reports, so that other features can listen for it by name.
 */
declare module '../kit/deeds.ts' {
  interface Deeds {
    grabbedPacket: Plain;
  }
}

const kinds = table(ClanRedBagTpl);

/** What earns a packet of welfare, as its row names it. */
const Earned = { ALL_DONATIONS: 1, BOSS_KILLED: 2, ACTIVITY_LEVEL: 3 };
/** How likely a resident is to send one when he looks in. */
const GENEROSITY = 0.2;
const FEN = 100;

/**
 * `left` is the amount still inside, not the number of shares. It reaches 0 with the last share,
 * which takes all that remains, so a packet with something left has a share left too.
 */
interface Envelope {
  id: number;
  kind: number;
  sender: Id;
  left: number;
  ends: number;
  grabs: Grab[];
}

/**
 * `last` numbers the guild's packets and `senders` holds running totals that outlive the packets.
 * A new box starts a day back, so the residents' latest visits already count.
 */
const boxOf = (guild: Guild) =>
  guild.state('clanRedBag', () => ({
    last: 0,
    packets: [] as Envelope[],
    senders: [] as { id: Id; totalvalue: number; totalnum: number }[],
    /** The residents' visits until then are counted. */
    until: guild.now - DAY,
  }));

/**
 * Both counters are kept per kind of packet: what was sent is counted by the day, what is in hand
 * isn't.
 */
const sentToday = new Counter('clanRedBag.sent', DAILY);
const inHand = new Counter('clanRedBag.inHand');
/** In hundredths of a yuan. */
const recharged = new Counter('clanRedBag.recharged');

const openPackets = (guild: Guild) => boxOf(guild).packets.filter(({ ends }) => ends > guild.now);
/**
 * Grabs keep the id as text, so it has to be turned into text here as well.
 */
const hasGrabbed = ({ grabs }: Envelope, { id }: Person) => grabs.some((grab) => grab.id === String(id));

/**
 * `time` may lie in the past, when a resident's visit is replayed, so expiry is reckoned from it
 * and not from the clock. The new packet goes last in the array, where `send` picks it up.
 */
function lay(guild: Guild, { id }: Person, kind: ClanRedBagTpl, time: number): void {
  const box = boxOf(guild);
  const packet = {
    id: ++box.last,
    kind: kind.id,
    sender: id,
    left: kind.resNum,
    ends: time + kind.duration,
    grabs: [],
  };
  box.packets = [...box.packets.filter(({ ends }) => ends > time), packet];
  const { totalvalue = 0, totalnum = 0 } = box.senders.find((one) => one.id === id) ?? {};
  box.senders = [
    ...box.senders.filter((one) => one.id !== id),
    { id, totalvalue: totalvalue + kind.value, totalnum: totalnum + 1 },
  ];
}

/** Up to twice a fair share, and never so much that a later one would get less than the least. */
function takeShare(packet: Envelope, person: Person, time: number): number {
  // With 100 left, 5 shares to go and a least of 10, the spare is 50. A luck of 0.5 gives 10 + 10
  // = 20, the fair share; 0.9 gives 28, which leaves 72 for four, still more than their 40. The
  // last share skips the luck and empties the packet.
  const { num, min } = kinds.row(packet.kind);
  const shares = num - packet.grabs.length;
  const spare = packet.left - shares * min;
  const luck = person.zone.chance('packet', packet.id, person.id).next();
  const amount = shares === 1 ? packet.left : min + Math.floor((luck * 2 * spare) / shares);
  packet.left -= amount;
  packet.grabs.push({ time, amount, head: headOf(person), name: person.name, id: String(person.id) });
  return amount;
}

/**
 * At each visit a resident may first lay a packet, and then takes a share of every one still open
 * at that time, his own included.
 */
function letResidentsVisit(guild: Guild): void {
  const box = boxOf(guild);
  // what was sent before that has long expired
  for (const { resident, time } of visitsSince(guild.residents, Math.max(box.until, guild.now - 2 * DAY))) {
    // Weighing by `1 / value` makes dear packets rare: one worth 100 comes a tenth as often as one
    // worth 10.
    const chance = guild.zone.chance('packets', resident.id, time);
    if (chance.happens(GENEROSITY))
      lay(
        guild,
        resident,
        chance.pick(kinds.all, ({ value }) => 1 / value),
        time,
      );
    // `lay` replaces the array, so it must be read from the box again after it.
    for (const packet of box.packets) {
      if (packet.left && packet.ends > time && !hasGrabbed(packet, resident)) takeShare(packet, resident, time);
    }
    // Moves on with each visit, so that the next look doesn't replay it.
    box.until = time;
  }
}

function asRecord({ zone, id: clanid }: Guild, { id, kind, sender, left, ends, grabs }: Envelope) {
  const giver = zone.game.personOf(sender)!;
  const [delivername, deliversex] = [giver.name, headOf(giver)];
  const who = { delivername, deliversex, deliveronlyid: sender, clanid };
  return { ...who, i64onlyid: id, redpackindex: kind, leftresnum: left, endtime: ends, grabinfo: writeGrabs(grabs) };
}

const countsOf = (player: Player, redpackindex: number) => ({
  redpackindex,
  delivertimes: sentToday.of(player, redpackindex),
  usagetimes: inHand.of(player, redpackindex),
});

function tell(player: Player): void {
  const guild = guildOf(player);
  if (!guild) return;
  letResidentsVisit(guild);
  const packets = openPackets(guild);
  const infos = packets.map((packet) => asRecord(guild, packet));
  // A share taken shows as a lower `left`, so the ids and amounts are enough to notice a change.
  // The time of joining is in it so that somebody who comes back to the same guild is sent the
  // list again.
  const gist = [guild.id, seatOf(player)?.joined, packets.map(({ id, left }) => [id, left])];
  tellNews(
    player,
    ClanRBCmd.MSG_INFO,
    { updatetype: PacketUpdate.ALL, infos, clanredpackcursize: packets.length },
    gist,
  );
  const byRecharge = kinds.all.filter(({ type }) => type === ClanRedBagType.RECHARGE);
  tellNews(player, ClanRBCmd.MSG_MY_INFO, {
    infos: kinds.all.map(({ id }) => countsOf(player, id)),
    rmbs: byRecharge.map(({ id }) => ({ itemid: id, itemcount: Math.floor(recharged.of(player) / FEN) })),
  });
}

/**
 * Sends past `tellNews`, which therefore doesn't know of it: the next `tell` finds a changed gist
 * and sends the whole list.
 */
function tellPacket(guild: Guild, packet: Envelope): void {
  const news = {
    updatetype: PacketUpdate.ONE,
    infos: [asRecord(guild, packet)],
    clanredpackcursize: openPackets(guild).length,
  };
  for (const member of guild.present) member.send(ClanRBCmd.MSG_INFO, news);
}

/** Why he can't send one now, as a `SendCode`. */
function obstacleToSending(player: Player, kind: ClanRedBagTpl): number {
  // `SENT` stands for no obstacle, and callers test the result with `!`, so it has to be 0.
  const guild = guildOf(player);
  if (!guild) return SendCode.NO_GUILD;
  if (sentToday.of(player, kind.id) >= kind.time) return SendCode.NONE_TODAY;
  return openPackets(guild).length >= RB_MAX ? SendCode.TOO_MANY : SendCode.SENT;
}

/**
 * The caller makes sure that the player has a guild. The count goes up before `countsOf` is read
 * for the reply, which so includes this packet.
 */
function send(player: Player, kind: ClanRedBagTpl): void {
  const guild = guildOf(player)!;
  sentToday.add(player, 1, kind.id);
  lay(guild, player, kind, player.now);
  guild.note(player, '发了一个红包');
  if (kind.rwd.length) reward(player, kind.rwd);
  player.send(ClanRBCmd.RET_SEND, { ...countsOf(player, kind.id), errcode: SendCode.SENT });
  tellPacket(guild, boxOf(guild).packets.at(-1)!);
}

/**
 * Beyond `upper` packets of a kind in hand, further deeds earn nothing.
 */
function earn(player: Player, event: number): void {
  const kind = kinds.all.find(({ eventType }) => eventType === event);
  if (!kind || inHand.of(player, kind.id) >= kind.upper) return;
  inHand.add(player, 1, kind.id);
  tell(player);
}

const kindOfTier = (tier: number) => kinds.all.find(({ gear }) => gear === tier);

/** Red packets: bought, brought by recharging, or earned; and grabbed in shares by the guild's members. */
export const clanRedBag: Feature = {
  ...keptUpBy(tell),
  funcId: FunID.CLAN,
  // A `need` without a code fails with `FAILED`, which the client's lists lack, so it becomes
  // `OTHER`. Every request but a grab is answered as a failed sending.
  refused(player, code, cmd) {
    if (cmd === ClanRBCmd.REQ_GET) player.send(ClanRBCmd.RET_GET, { errcode: code === FAILED ? GrabCode.OTHER : code });
    else player.send(ClanRBCmd.RET_SEND, { errcode: code === FAILED ? SendCode.OTHER : code });
  },

  requests: {
    [ClanRBCmd.REQ_GET](player, { i64onlyid }) {
      const guild = needGuild(player, GrabCode.NO_GUILD);
      const packet = need(
        boxOf(guild).packets.find(({ id }) => id === i64onlyid),
        GrabCode.NO_SUCH_PACKET,
      );
      // Expired packets stay in the box until the next one is laid, so finding one doesn't mean
      // that it is open.
      need(packet.ends > player.now, GrabCode.EXPIRED);
      need(!hasGrabbed(packet, player), GrabCode.ALREADY);
      need(packet.left, GrabCode.EMPTY);
      const { resType } = kinds.row(packet.kind);
      const grabnum = takeShare(packet, player, player.now);
      reward(player, [resType, grabnum]);
      player.send(ClanRBCmd.RET_GET, { i64onlyid, grabnum, restype: resType, errcode: GrabCode.GOT });
      tellPacket(guild, packet);
      did(player, 'grabbedPacket');
    },
    [ClanRBCmd.REQ_WELFARE](player, { index }) {
      const kind = need(kinds.get(index), SendCode.NO_SUCH_PACKET);
      const obstacle = obstacleToSending(player, kind);
      need(!obstacle, obstacle);
      need(inHand.of(player, index), SendCode.NONE_IN_HAND);
      // Taken from his hand only after all the checks, and before `send`, whose reply carries the
      // new count.
      inHand.add(player, -1, index);
      send(player, kind);
    },
    // The totals go out as the box keeps them, with the latest sender last, because `lay` moves
    // him there. Without a guild the list is empty.
    [ClanRBCmd.REQ_RANK_LIST](player) {
      const guild = guildOf(player);
      const infos = (guild ? boxOf(guild).senders : []).map(({ id, ...totals }) => {
        const { myname, headId, headframeid, bodyId, titleid } = nameplateOf(player.game.personOf(id)!);
        return {
          ...totals,
          dwonlyid: id,
          playername: myname,
          btsex: headId,
          headframeId: headframeid,
          bodyid: bodyId,
          titleid,
        };
      });
      player.send(ClanRBCmd.RET_RANK_LIST, { infos });
    },
  },

  seller: {
    sells: (tier) => kindOfTier(tier) !== undefined,
    check(player, tier, count) {
      const obstacle = obstacleToSending(player, kindOfTier(tier)!);
      // Packets are sold singly: any other count is refused as over the limit, even when nothing
      // else stands in the way.
      need(!obstacle && count === 1, obstacle === SendCode.NO_GUILD ? BuyCode.NOT_ON_SALE : BuyCode.LIMIT_REACHED);
    },
    // The money is already paid, so nothing is refused any more. Whoever has left the guild since
    // `check` gets his own reward and the packet's whole contents by mail.
    deliver(player, tier) {
      const kind = kindOfTier(tier)!;
      const text = '钱付过了，你却已不在公会里。红包里的东西，都归你。';
      if (guildOf(player)) send(player, kind);
      else sendMail(player, { title: '没发出去的红包', text, goods: [kind.rwd, [kind.resType, kind.resNum]] });
    },
  },

  deeds: {
    joinedClan: tell,
    donatedToClan: (player, { of }) => of === parameter(ClanGp.DONATIONS) && earn(player, Earned.ALL_DONATIONS),
    killedClanBoss: (player) => earn(player, Earned.BOSS_KILLED),
    reachedClanActivity: (player) => earn(player, Earned.ACTIVITY_LEVEL),
    // Counts the thresholds passed by this recharge. With a `condParm` of 100 the step is 10,000:
    // going from 9,000 to 21,000 passes two, so two packets are due. Sending stops at the first
    // obstacle, and the rest isn't made up for later, as the total has moved on. Recharges made
    // without a guild don't count.
    recharged(player, { count }) {
      if (!guildOf(player)) return;
      const before = recharged.of(player);
      recharged.add(player, count);
      for (const kind of kinds.all.filter(({ type }) => type === ClanRedBagType.RECHARGE)) {
        const step = kind.condParm * FEN;
        let due = Math.floor((before + count) / step) - Math.floor(before / step);
        while (due-- > 0 && !obstacleToSending(player, kind)) send(player, kind);
      }
      tell(player);
    },
  },

  after: ['clan'],
  // Relies on `clan` having seated him before, hence `after`. The residents' visits are replayed
  // before the leader's packet is laid, or their past visits would take shares of it.
  veteran(player) {
    const guild = guildOf(player)!;
    for (const { id, type } of kinds.all) if (type === ClanRedBagType.WELFARE) inHand.add(player, 1, id);
    letResidentsVisit(guild);
    lay(guild, guild.leader, kinds.row(2), player.now);
  },
};
