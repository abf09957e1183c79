import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import {
  ANSWER,
  type Comment,
  CommentLimit,
  type HeroLikes,
  HOT,
  LONGEST_COMMENT,
  mayComment,
  oppositeOf,
  type Questions,
  type Vote,
} from '#features/card/comment/commentRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { isBanned } from '../banned.ts';
import { heroesOf, heroKinds, heroStars } from '../game/card/index.ts';
import { Chance, type Player, parameter } from '../game/kit/index.ts';
import { maxStarsOf } from '../game/libra.ts';
import { levelOf } from '../game/role.ts';
import { BadRequest, type Call, isRecord, ownAccount, recordOf, type Services } from './Call.ts';

/** The residents' lines: about whom, a tab, and the words. A line is about a hero by its sign, or about all of a job. */
const LINES = readFileSync(resolve(import.meta.dirname, '../../texts/heroComments.txt'), 'utf8')
  .split(/\r?\n/)
  .map((line) => line.split('\t') as [string, string]);

/** A comment's id is its hero's sign times this, plus its number. Players' numbers begin after the residents'. */
const PER_HERO = 1_000_000;
const FIRST_OF_PLAYERS = 100;
const PAGE = 150;
/** Of each player about one hero only the latest are kept. */
const KEPT_OF_EACH = 3;

/** What players have added to the talk about one kind of hero. */
interface Thread {
  likes: Id[];
  written: number;
  comments: { commentid: number; author: Id; rolename: string; comment: string }[];
  votes: Record<number, Record<Vote, Id[]>>;
}

type Asked = Partial<Questions['id_comment'] & Questions['get_comment'] & Questions[Vote]>;

class Refusal extends Error {}

function need<Thing>(thing: Thing, otherwise: string): NonNullable<Thing> {
  if (!thing) throw new Refusal(otherwise);
  return thing;
}

const withOrWithout = (ids: Id[], id: Id, state?: number) => [
  ...ids.filter((one) => one !== id),
  ...(state ? [id] : []),
];

/** The talk about one kind of hero, as one player sees it and adds to it. */
class Talk {
  private readonly kind;
  private readonly thread: Thread;

  constructor(
    private readonly player: Player,
    sign: number,
  ) {
    this.kind = need(heroKinds.get(sign), '没有这位英雄');
    this.thread = player.game.world.store.get<Thread>(`comments.${sign}`, () => ({
      likes: [],
      written: 0,
      comments: [],
      votes: {},
    }));
  }

  get likes(): HeroLikes {
    const { likes } = this.thread;
    const ofResidents = this.chance('likes').between(20, 120) * (1 + this.kind.tx);
    return { sumlike: ofResidents + likes.length, hislike: Number(likes.includes(this.player.id)) };
  }

  /** The best liked first, which are the hot ones, then the latest: who has just written finds himself below those. */
  get comments(): Comment[] {
    const ofPlayers = this.thread.comments.map(({ author, ...comment }) => ({ ...comment, up: 0, down: 0 }));
    const latestFirst = (a: Comment, b: Comment) => Number(b.commentid) - Number(a.commentid);
    const byLikes = [...this.ofResidents, ...ofPlayers]
      .map(({ up, down, ...comment }) => {
        const { id_thumbsup = [], id_stamp = [] } = this.thread.votes[comment.commentid] ?? {};
        return {
          ...comment,
          thumbsup: up + id_thumbsup.length,
          stamp: down + id_stamp.length,
          histhumbsup: Number(id_thumbsup.includes(this.player.id)),
          hisstamp: Number(id_stamp.includes(this.player.id)),
        };
      })
      .sort((a, b) => b.thumbsup - a.thumbsup || latestFirst(a, b));
    return [...byLikes.slice(0, HOT), ...byLikes.slice(HOT).sort(latestFirst)];
  }

  like(state?: number): HeroLikes {
    const holds = heroesOf(this.player).some(({ cardid }) => heroStars.row(cardid).sign === this.kind.sign);
    need(holds, '未持有该英雄');
    this.thread.likes = withOrWithout(this.thread.likes, this.player.id, state);
    return this.likes;
  }

  write(words: unknown): void {
    const { player, thread } = this;
    const { sign } = this.kind;
    const comment = need(typeof words === 'string' ? words.replace(/\p{Cc}/gu, ' ').trim() : '', '评论不能为空');
    const own = thread.comments.filter(({ author }) => author === player.id);
    need(mayComment(sign, maxStarsOf(player)[sign] ?? 0, parameter(CommentLimit.ABOVE_STAR)), '该英雄的星级不足');
    need(levelOf(player) >= parameter(CommentLimit.LEVEL), '等级不足');
    need([...comment].length <= LONGEST_COMMENT, `评论最多${LONGEST_COMMENT}个字`);
    need(!isBanned(comment), '评论含有不当内容');
    need(!own.some((one) => one.comment === comment), '这句话已经说过了');

    const dropped = own.at(-KEPT_OF_EACH);
    if (dropped) delete thread.votes[dropped.commentid];
    const commentid = sign * PER_HERO + FIRST_OF_PLAYERS + thread.written++;
    thread.comments = thread.comments.filter((one) => one !== dropped);
    thread.comments.push({ commentid, author: player.id, rolename: player.name, comment });
  }

  /** Nobody is both for a comment and against it. */
  vote(vote: Vote, id: number, state?: number) {
    const find = () =>
      need(
        this.comments.find(({ commentid }) => commentid === id),
        '这条评论已经不在了',
      );
    find();
    const votes = this.thread.votes[id] ?? { id_thumbsup: [], id_stamp: [] };
    votes[vote] = withOrWithout(votes[vote], this.player.id, state);
    if (state) votes[oppositeOf(vote)] = withOrWithout(votes[oppositeOf(vote)], this.player.id);
    this.thread.votes[id] = votes;
    const { thumbsup, stamp, histhumbsup, hisstamp } = find();
    return { commentid: id, sumthumbsup: thumbsup, histhumbsup, sumstamp: stamp, hisstamp };
  }

  /** The lines about this very hero, which are the best liked, and some about its job. */
  private get ofResidents() {
    const { sign, job, tx } = this.kind;
    const chance = this.chance('lines');
    const about = (whom: string) => LINES.flatMap(([key, words]) => (key === whom ? words : []));
    const own = about(String(sign));
    const lines = [...own, ...chance.some([...about(`job${job}`), ...about('any')], 2 + tx)];
    const authors = chance.some(this.player.zone.residents, lines.length);
    return lines.map((comment, i) => ({
      commentid: sign * PER_HERO + i,
      rolename: authors[i]!.name,
      comment,
      up: i < own.length ? chance.between(40, 90) * (1 + tx) : chance.between(0, 39),
      down: chance.between(0, 9),
    }));
  }

  private chance(purpose: string): Chance {
    return new Chance(this.player.game.seed, 'comments', this.kind.sign, purpose);
  }
}

function answer(player: Player, cmd: string | undefined, { heroid, commentid, state, comment, page }: Asked) {
  const talk = () => new Talk(player, Number(heroid));
  switch (cmd) {
    case 'get_comment': {
      const { comments, likes } = talk();
      const first = (Math.max(1, Number(page) || 1) - 1) * PAGE;
      return { errMsg: comments.slice(first, first + PAGE), errHeroMsg: [likes] };
    }
    case 'id_comment':
      talk().write(comment);
      return { errMsg: [] };
    case 'id_like':
      return { errMsg: [talk().like(state)] };
    case 'id_thumbsup':
    case 'id_stamp': {
      const id = Number(commentid);
      return { errMsg: [new Talk(player, Math.floor(id / PER_HERO)).vote(cmd, id, state)] };
    }
    default:
      throw new BadRequest('there is no such command');
  }
}

/** The role that asks, which has to be one of the account whose pass stands in the address. */
function askerOf(call: Call, guid: unknown): Player {
  const player = typeof guid === 'number' || typeof guid === 'string' ? call.world.game.playerOf(guid) : undefined;
  ownAccount(call, player?.role.account);
  return player!;
}

/** What is said about heroes, by the players of all zones. */
export const comments: Services = {
  '/comments'(call) {
    const { cmd, body } = recordOf<{ cmd: string; body: Asked }>(call.body);
    if (!isRecord(body)) throw new BadRequest('body has to be a record');
    try {
      return { cmd: ANSWER, body: { cmd, errCode: 0, errHeroMsg: [], ...answer(askerOf(call, body.guid), cmd, body) } };
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      return { cmd: ANSWER, body: { cmd, errCode: 1, errMsg: error.message, errHeroMsg: [] } };
    }
  },
};
