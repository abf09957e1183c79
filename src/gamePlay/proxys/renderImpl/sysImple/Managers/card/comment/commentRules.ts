// What the comments' window and their service agree on.

import type { Id } from '#game/kyr/netconnection/Id';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';

/** The global parameters. */
export const CommentLimit = { SHOWN_COUNT: 261, LEVEL: 889, ABOVE_STAR: 1008 } as const;
export const LONGEST_COMMENT = 30;
/** So many of the first comments are marked as hot. */
export const HOT = 5;
/** What every answer is called. */
export const ANSWER = 'cm_operTip';

/** A service may write its numbers as texts. */
type Figure = number | string;

export interface Comment {
  commentid: Figure;
  rolename: string;
  comment: string;
  thumbsup?: Figure;
  stamp?: Figure;
  /** Above 0 if he who asks has given one. */
  histhumbsup?: Figure;
  hisstamp?: Figure;
}

export interface HeroLikes {
  sumlike: Figure;
  hislike: Figure;
}

interface Votes extends Pick<Comment, 'commentid' | 'histhumbsup' | 'hisstamp'> {
  sumthumbsup: Figure;
  sumstamp: Figure;
}

/** For a comment, and against it. */
export type Vote = 'id_thumbsup' | 'id_stamp';

export interface Questions extends Record<Vote, { guid: Id; commentid: Figure; state: number; heroid?: number }> {
  get_comment: { guid: Id; heroid: number; page: number };
  id_comment: { guid: Id; heroid: number; rolename: string; comment: string };
  id_like: { guid: Id; heroid: number; state: number };
}

export interface Payloads extends Record<Vote, Votes> {
  get_comment: Comment;
  id_comment: never;
  id_like: HeroLikes;
}

export interface Outcome<Cmd extends keyof Questions> {
  cmd: Cmd;
  /** 0 for success. */
  errCode: number;
  /** What was asked for, or why it was refused. */
  errMsg: Payloads[Cmd][] | string;
  errHeroMsg?: HeroLikes[];
}

export const oppositeOf = (vote: Vote): Vote => (vote === 'id_stamp' ? 'id_thumbsup' : 'id_stamp');

export const isGiven = (mark?: Figure): boolean => Number.parseInt(String(mark), 10) > 0;

/** Only who has once raised a hero beyond a certain star may write about it. */
export function mayComment(sign: number, maxStar: number, aboveStar: number): boolean {
  const needed = BaseStarTpl.where({ sign }).find(({ star }) => star > aboveStar);
  return needed !== undefined && maxStar >= needed.star;
}
