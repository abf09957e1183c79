/*
 * Shows the comments and likes of one kind of hero, and sends the player's own comment, like and
 * votes. Opening makes a fresh thread, which holds all that the window knows; answers are written
 * into it and then drawn. Taps go through a guard against repeats, and requests through a check
 * that the thread is still the current one. Votes arrive from the rows, which call the panel back.
 */
import { createView } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { yingxiongxinxi1UI } from '#ui/yingxiongxinxi1UI';
import { MyLogicData } from '../../../../MyLogicData.ts';
import { keepDownUntil } from '../../../HeldButtons.ts';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { getCardsBySign } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { askComments } from './askComments.ts';
import { CardCommentBox, type ShownComment } from './CardCommentBox.ts';
import {
  type Comment,
  CommentLimit,
  type HeroLikes,
  HOT,
  isGiven,
  LONGEST_COMMENT,
  mayComment,
  type Outcome,
  oppositeOf,
  type Payloads,
  type Questions,
  type Vote,
} from './commentRules.ts';

const LEVEL_TEXT = 1562;

/** What is known about one hero since the window was opened for it. A late answer finds another one, and is dropped. */
interface Thread {
  card: Card;
  /** None until the service has answered. */
  comments?: readonly Comment[];
  likes?: HeroLikes;
  /** How often the list was asked for. */
  asked: number;
  /** What the player has asked for that is still on its way. */
  busy: Set<string>;
}

/** What players say about a kind of hero. */
export class CardCommentPanel extends ManagerBase<yingxiongxinxi1UI> {
  /**
   * Undefined until the first open, whatever its type says; beforeOpen refuses to show the window
   * till then.
   */
  private thread!: Thread;
  /** About which kind of hero the text in the input is. */
  private writtenFor = 0;

  constructor() {
    super(yingxiongxinxi1UI, { free: true });
  }

  open(card: Card): void {
    // The thread must stand before openMe, since the opening steps read it. It is a new object
    // even for the same hero, so answers to an earlier opening are dropped too.
    this.thread = { card, asked: 0, busy: new Set() };
    this.openMe();
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return this.thread !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    // This box only measures: the list asks it for the height of each row.
    const ruler = createView(CardCommentBox);
    view.listComment.rowSize = (comment: ShownComment) => ruler.heightFor(comment);
    view.inputWords.maxChars = LONGEST_COMMENT;
    view.btnSend.on('tap', this, () => this.once('comment', () => this.send()));
    view.btnLike.on('tap', this, () => this.once('like', () => this.like()));
  }

  override afterOpen(): void {
    const { Sign } = this.thread.card;
    // A draft outlives closing the window as long as it is reopened for the same Sign.
    if (Sign !== this.writtenFor) this.view.inputWords.text = '';
    this.writtenFor = Sign;
    this.reqComments();
  }

  override draw(): void {
    const { view } = this;
    const { card, comments, likes } = this.thread;
    view.boxCard.dataSource = card;
    view.labName.text = card.Name;
    view.labLike.text = likes?.sumlike ?? 0;
    view.btnLike.skin = getFullResUrl('uiACBase', isGiven(likes?.hislike) ? 'sbtn_xin1.png' : 'sbtn_xin.png');
    // Only the number is capped: with a limit of 200, 250 comments are counted as 200, yet the
    // list below gets them all.
    view.labNum.text = `评论数：${Math.min(comments?.length ?? 0, this.getGpV(CommentLimit.SHOWN_COUNT))}`;
    view.listComment.array = (comments ?? []).map((comment, i) => ({ ...comment, fire: i < HOT }));
    // Before the first answer the length is undefined, not 0, so the tip doesn't claim that there
    // are no comments while they load.
    view.boxEmptyTip.visible = comments?.length === 0;
  }

  // ---- what it asks ----

  private get about() {
    return { guid: MyLogicData.data!.OnlyId, heroid: this.thread.card.Sign };
  }

  private async reqComments(): Promise<void> {
    const { thread } = this;
    // Two requests may overlap on one thread, such as the opening one and that after sending. Only
    // the latest counts: once turn 2 is asked, the answer to turn 1 is dropped.
    const turn = ++thread.asked;
    const outcome = await this.ask('get_comment', { ...this.about, page: 1 });
    if (!outcome || turn !== thread.asked) return;
    // A refusal keeps the list that was there, while the likes are taken from the answer as they
    // come, even if it has none.
    thread.comments = payloadOf(outcome) ?? thread.comments;
    thread.likes = outcome.errHeroMsg?.[0];
    this.redraw();
  }

  private async send(): Promise<void> {
    const { heroid } = this.about;
    const star = this.getGpV(CommentLimit.ABOVE_STAR);
    const level = this.getGpV(CommentLimit.LEVEL);
    const { inputWords } = this.view;
    const typed = inputWords.text;
    const comment = StrTools.filtBannedWords(typed).trim();
    if (!mayComment(heroid, SysRef.cardLibraManager.getMaxStar(heroid), star))
      return SendMsgTools.message(`该英雄解锁${star + 1}星才能评论`);
    if (MyLogicData.getLevel() < level) return SendMsgTools.msgByID(LEVEL_TEXT, [level]);
    if (!comment) return SendMsgTools.message('评论不能为空');

    const outcome = await this.ask('id_comment', { ...this.about, rolename: MyLogicData.name, comment });
    // An undefined outcome stops here as well, so silence or a changed window leaves the draft
    // alone.
    if (outcome?.errCode !== 0) return;
    SendMsgTools.message('评论成功');
    // he may be writing on already, or about another hero
    if (heroid === this.writtenFor) inputWords.text = inputWords.text.replace(typed, '');
    // Waiting for the new list keeps 'comment' busy until it is in, so no second comment can go
    // out before that.
    await this.reqComments();
  }

  private async like(): Promise<void> {
    const { thread } = this;
    if (!getCardsBySign(thread.card.Sign).length) return SendMsgTools.message('未持有该英雄');
    const outcome = await this.ask('id_like', { ...this.about, state: isGiven(thread.likes?.hislike) ? 0 : 1 });
    if (outcome?.errCode !== 0) return;
    SendMsgTools.message('设置成功');
    thread.likes = payloadOf(outcome)?.[0];
    this.redraw();
  }

  /** Gives a comment a thumbs-up, or with state 0 takes it back; `switching` takes a thumbs-down back first. */
  reqThumb(commentid: Comment['commentid'], state = 1, switching = false): void {
    // Both kinds of vote share one key for each comment, so a thumbs-up and a thumbs-down on it
    // can't overtake each other, while other comments stay free.
    this.once(`vote ${commentid}`, () => this.vote('id_thumbsup', commentid, state, switching));
  }

  reqStamp(commentid: Comment['commentid'], state = 1, switching = false): void {
    this.once(`vote ${commentid}`, () => this.vote('id_stamp', commentid, state, switching));
  }

  private async vote(vote: Vote, commentid: Comment['commentid'], state: number, switching: boolean): Promise<void> {
    const { thread } = this;
    const { guid, heroid } = this.about;
    // The opposite vote is withdrawn before the new one is sent. This asks directly, so its
    // outcome is ignored and a refusal isn't shown.
    if (switching) await askComments(oppositeOf(vote), { guid, commentid, state: 0 });
    // The thread from before the wait is passed on: the default would be read only now, and might
    // already be another hero's.
    const outcome = await this.ask(vote, { guid, commentid, state, heroid }, thread);
    const votes = outcome && payloadOf(outcome)?.[0];
    if (!votes) return;
    SendMsgTools.message('操作成功');
    const { sumthumbsup: thumbsup, sumstamp: stamp, histhumbsup, hisstamp } = votes;
    // Only the comment voted on is replaced, without loading the list again. Ids are compared as
    // text because 12 and '12' may both occur.
    thread.comments = thread.comments?.map((one) =>
      String(one.commentid) === String(votes.commentid) ? { ...one, thumbsup, stamp, histhumbsup, hisstamp } : one,
    );
    this.redraw();
  }

  /** A second tap does nothing while the first is on its way. */
  private once(what: string, act: () => Promise<void>): void {
    // The set is the one of the thread at the time of the tap, so a late end never frees a key in
    // a newer thread. finally runs when act fails, too.
    const { busy } = this.thread;
    if (busy.has(what)) return;
    busy.add(what);
    act().finally(keepDownUntil(() => busy.delete(what)));
  }

  /** Floats a refusal. Gives nothing once the window has turned to another hero. */
  private async ask<Cmd extends keyof Questions>(cmd: Cmd, body: Questions[Cmd], thread = this.thread) {
    const outcome = await askComments(cmd, body);
    // This comes before the refusal is shown, so that one meant for an earlier hero doesn't pop up
    // over the present one.
    if (thread !== this.thread) return undefined;
    if (outcome?.errCode) SendMsgTools.message(String(outcome.errMsg));
    return outcome;
  }
}

/**
 * errMsg is a list on success and a reason on refusal. Anything but code 0 with a real list gives
 * undefined, so callers needn't tell the two apart.
 */
function payloadOf<Cmd extends keyof Questions>({ errCode, errMsg }: Outcome<Cmd>): Payloads[Cmd][] | undefined {
  return errCode === 0 && Array.isArray(errMsg) ? errMsg : undefined;
}
