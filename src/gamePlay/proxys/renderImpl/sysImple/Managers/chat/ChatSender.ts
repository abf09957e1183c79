import { clock, type TextInput } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { Framework } from '#vesk/framework/Framework';
import { checkText } from '../../checkText.ts';
import { ChatCmd, type ChatLine, ChatType } from './ChatCmd.ts';
import { isMe, type Partner } from './ChatLog.ts';
import type { ChatManager } from './ChatManager.ts';
import { runDebugCommand } from './debugCommands.ts';

const Text = { BAD_WORDS: 277, TOO_SOON: 278, NO_PARTNER: 279, TOO_MANY_EMOJI: 1584 };
const MAX_EMOJI = 6;
/** What a cut has left of an escaped sign or of an emoji. */
const STUMP = /&[a-z]*$|\{(?:i(?::\d*)?)?$/;

/** What a text counts of a line's length, on its way to the server. */
const lengthSaid = (text: string): number => StrTools.getCharLength(StrTools.replaceEscape(text));

/** The way of the player's words from the input to the server. */
export class ChatSender {
  /** Emoji that were picked since he last tried to send. */
  emojiNum = 0;
  private canSend = true;
  /** Stands for the line that the platform is looking at. */
  private checking?: object;
  /** What was sent and hasn't come back yet, in which talk, and as what; and whether it is in the input again. */
  private typed?: { talk: string; text: string; message: string; isBack?: boolean };
  /** The talk that the input serves now. */
  private talk = '';
  /** What he has begun to write in the others. */
  private readonly drafts = new Map<string, string>();

  /** Without an input of its own it serves that of the chat's window. */
  constructor(
    private readonly chat: ChatManager,
    private readonly ownInput?: TextInput,
  ) {}

  private get input(): TextInput {
    return this.ownInput ?? this.chat.view.inputWords;
  }

  /** What he has begun to write stays where he wanted to say it: nothing private is one tap from the world. */
  turnTo(talk: string): void {
    if (talk === this.talk) return;
    this.drafts.set(this.talk, this.input.text);
    this.input.text = this.drafts.get(talk) ?? '';
    this.talk = talk;
  }

  private read(talk: string): string {
    return talk === this.talk ? this.input.text : (this.drafts.get(talk) ?? '');
  }

  private write(talk: string, text: string): void {
    if (talk === this.talk) this.input.text = text;
    else this.drafts.set(talk, text);
  }

  /** The input takes in no more than can be said there: whatever is beyond would be cut off on the way. */
  keepWithin(channel: number): void {
    this.input.maxChars = this.chat.getMaxCharLen(channel);
    this.input.lengthOf = lengthSaid;
  }

  addEmoji(markup: string): void {
    if (lengthSaid(this.input.text + markup) > this.input.maxChars) SendMsgTools.message('这句话已经写满了');
    else if (++this.emojiNum > MAX_EMOJI) SendMsgTools.msgByID(Text.TOO_MANY_EMOJI);
    else this.input.text += markup;
  }

  /** Channel and partner are those of this moment, however long the check takes. Gives whether the line is on its way. */
  checkSendMsg(channel: number, partner?: Partner): boolean {
    this.emojiNum = 0;
    const { text } = this.input;
    if (this.checking || !this.chat.checkChannel(channel, true)) return false;
    if (!this.canSend) SendMsgTools.msgByID(Text.TOO_SOON);
    else if (channel === ChatType.PRIVATE && !partner) SendMsgTools.msgByID(Text.NO_PARTNER);
    else if (Framework.getInstance().isDebug && text.includes('cmd:')) runDebugCommand(text.split(':')[1]!);
    else if (text.trim()) {
      this.check(text, channel, partner);
      return true;
    }
    return false;
  }

  private check(typed: string, channel: number, partner?: Partner): void {
    const turn = {};
    const { talk } = this;
    this.checking = turn;
    const answer = (isBad: boolean, text: string, selfOnly = false, unchecked = false) => {
      if (this.checking !== turn) return;
      this.checking = undefined;
      // of a check that has failed the platform tells him itself
      if (isBad ? !unchecked : StrTools.hasBannedWords(text)) SendMsgTools.msgByID(Text.BAD_WORDS);
      if (isBad) return;
      const message = StrTools.filtBannedWords(text);
      // he may be writing on already
      this.write(talk, this.read(talk).replace(typed, ''));
      this.typed = { talk, text: typed, message };
      this.sendMsg2Srv(channel, message, selfOnly, partner);
    };
    const about = { msgtype: channel, popenid: '', prolename: partner?.szName ?? '' };
    checkText(StrTools.replaceEscape(typed), answer, 'chat', about);
  }

  private sendMsg2Srv(channel: number, text: string, selfOnly: boolean, partner?: Partner): void {
    const { chat } = this;
    const limit = chat.getMaxCharLen(channel);
    const isOnItsWay = chat.request(ChatCmd.MSG_CHAT_INFO, {
      btChatType: channel,
      dwSrcOnlyId: LoginInfo.loginOnlyID,
      szChatMsg: StrTools.getCharLength(text) > limit ? StrTools.getTrumChar(text, limit).replace(STUMP, '') : text,
      forceself: Number(selfOnly),
      ...(partner && { szTargetName: partner.szName, dwDestOnlyId: partner.dwOnlyId }),
      ...(channel === ChatType.CS && { szName: LoginInfo.loginRole }),
    });
    if (!isOnItsWay) {
      this.refused();
      return;
    }
    this.canSend = false;
    const seconds = (chat.getCfg(channel) ?? chat.getCfg(ChatType.PRIVATE))?.reqTime ?? 0;
    clock.once(seconds * 1000, this, this.cooledDown);
  }

  /** The server didn't take the line: he gets his words back, unless he is already writing others. */
  refused(): void {
    const { typed } = this;
    if (!typed || this.read(typed.talk)) return;
    this.write(typed.talk, typed.text);
    typed.isBack = true;
  }

  /** The connection is lost: what is still being checked stays in the input, and what may not have arrived is there again. */
  giveUp(): void {
    this.checking = undefined;
    this.refused();
  }

  /** A line has come. If it is his, it had arrived, though perhaps only the next login tells. */
  heard({ dwSrcOnlyId, szChatMsg }: ChatLine): void {
    const { typed } = this;
    if (!typed || !isMe(dwSrcOnlyId) || szChatMsg !== typed.message) return;
    if (typed.isBack && this.read(typed.talk) === typed.text) this.write(typed.talk, '');
    this.typed = undefined;
  }

  private cooledDown(): void {
    this.canSend = true;
  }
}
