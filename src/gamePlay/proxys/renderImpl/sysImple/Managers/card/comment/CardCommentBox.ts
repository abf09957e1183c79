/*
 * Draws one comment as a row as high as its text, and turns taps on its two thumbs into requests
 * to the panel. It changes no votes itself: a tap reads the marks from the row's current data, and
 * the panel redraws once the answer is in.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CardCommentBoxUI } from '#ui/cells/CardCommentBoxUI';
import { CardCommentPanel } from './CardCommentPanel.ts';
import { type Comment, isGiven } from './commentRules.ts';

export interface ShownComment extends Comment {
  /** It is one of the first. */
  fire: boolean;
}

const FOOT = 18;

const thumb = (name: string, given: boolean) => getFullResUrl('uiACBase', `sbtn_${name}${given ? 1 : ''}.png`);

/** One comment, as high as its text. */
export class CardCommentBox extends CardCommentBoxUI<ShownComment> {
  override onAwake(): void {
    this.like.on('tap', this, () => {
      // The state sent is the reverse of the present mark. An unmarked thumb sends 1, and a
      // standing thumbs-down is then withdrawn first; a marked one sends 0 and switches nothing.
      const { commentid, up, down } = this.ownVotes;
      CardCommentPanel.getMe().reqThumb(commentid, Number(!up), !up && down);
    });
    this.dislike.on('tap', this, () => {
      const { commentid, up, down } = this.ownVotes;
      CardCommentPanel.getMe().reqStamp(commentid, Number(!down), !down && up);
    });
  }

  private get ownVotes() {
    const { commentid, histhumbsup, hisstamp } = this.dataSource!;
    return { commentid, up: isGiven(histhumbsup), down: isGiven(hisstamp) };
  }

  /** Takes on a comment's text, and gives the height that this needs. */
  heightFor({ comment }: Comment): number {
    // The text has to be set before textHeight is read, which measures it.
    this.comment.text = comment;
    this.pMsg.height = this.comment.textHeight;
    return this.pMsg.y + this.pMsg.height + FOOT;
  }

  protected override showData(comment: ShownComment): void {
    const { up, down } = this.ownVotes;
    this.height = this.heightFor(comment);
    this.labAuthor.text = comment.rolename;
    this.likeNum.text = comment.thumbsup || 0;
    this.dislikeNum.text = comment.stamp || 0;
    this.like.skin = thumb('zan', up);
    this.dislike.skin = thumb('cai', down);
    this.fire.visible = comment.fire;
  }
}
