import { clock, type Label } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ChatEmojiTpl } from '#game/resource/pattern/ChatEmojiTpl';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { talkUI } from '#ui/talkUI';
import { Framework } from '#vesk/framework/Framework';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ClanCmd } from '../clan/ClanCmd.ts';
import { FriendCmd, RelationType } from '../friend/FriendCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellShortage } from '../shop/money.ts';
import { BarrageManager } from './BarrageManager.ts';
import { ChatBriefBox } from './ChatBriefBox.ts';
import { ChatCmd, type ChatLine, ChatSpecialType, ChatType, MsgPos } from './ChatCmd.ts';
import { ChatLog, isMe, type Partner, partnerIdOf, type SeenUntil } from './ChatLog.ts';
import { ChatSender } from './ChatSender.ts';
import { hasChannel, hasStyle, isLocked, needsGuild } from './chatRules.ts';
import { LineList } from './LineList.ts';
import { ChatCfgTpl } from './tpl/ChatCfgTpl.ts';

const { SHOW_ALL: NONE, SYSTEM, PRIVATE, GUILD, WORLD, CS, PF, CHAPIONSHIP, CS_CHAPIONSHIP } = ChatType;
/** The channel of each tab. */
const TABS: readonly number[] = [SYSTEM, WORLD, PRIVATE, GUILD, CS, PF, CHAPIONSHIP, CS_CHAPIONSHIP];
/** The channels that count unread lines; the window opens on the first that has some. */
const TIPS_LIST: readonly number[] = [PRIVATE, GUILD, WORLD, CS, PF, CHAPIONSHIP, CS_CHAPIONSHIP];

const Text = { GUILD_LOCKED: 271, NO_GUILD: 272, PROMPT: 275 };
const USUAL_LENGTH = 50;
/** Where nothing can be bought, the chat opens only at this level. */
const LEVEL_WITHOUT_PAYING = 100;
const BIG_EMOJI_TAB = 2;

/** What decides where the player may speak, and to whom. */
const HEARD_BY = [
  UINotice.MASTER_LEVEL_CHANGE,
  UINotice.PLAYER_LEVEL_CHANGE,
  UINotice.VIP_LEV_CHANGE,
  ClanCmd.CLAN_UPDATED,
  FriendCmd.UPDATE_RELATION_LIST,
  FriendCmd.INFO_ADD_RELATION,
  FriendCmd.INFO_DEL_RELATION,
] as const;

const emojiOfTab = (tabId: number) => ChatEmojiTpl.where({ tabId });

/** The chat: it takes in every line, hands it to whoever shows it, and has the window in which the player talks. */
export class ChatManager extends ManagerBase<talkUI> {
  readonly log = new ChatLog();
  private readonly sender = new ChatSender(this);
  private lists!: { open: LineList; private: LineList };

  /** What the window shows; no channel while it is closed. */
  private showType: number = NONE;
  private partnerId: Id = 0;
  declare protected errand?: { channel: number; partnerId?: Id };
  /** What it showed when it was closed. */
  private latest?: { channel: number; partnerId?: Id };

  constructor() {
    super(talkUI, { atlas: 'talk.json', free: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(ChatCmd.MSG_CHAT_INFO, this.takeLine);
    this.listen(ChatCmd.ADD_NOTICE_CHAT, ({ notice }) => this.pushMsg2Type({ ...notice, isLocal: true }));
    this.listen(ChatCmd.MSG_CS_CACHE, ({ chatmsgs }) => this.takeHistory(chatmsgs));
    this.listen(ChatCmd.MSG_BLOCK, ({ blockplayeronlyid }) => this.ban(blockplayeronlyid));
    this.listen(HEARD_BY, this.redraw);
    this.listen(Session.OFF_LINE, this.clearMsg);
    this.onResult(ChatCmd.MSG_CHAT_INFO, 'any', () => this.sender.refused());
    RDBinder.watch(this, RDType.CHAT, () => this.log.unread(PRIVATE));
  }

  private takeLine(line: ChatLine): void {
    if (line.chatspecialtype === ChatSpecialType.RECORD_SHARE && isMe(line.dwSrcOnlyId)) {
      SendMsgTools.message('分享成功，可以到对应频道查看录像。');
    }
    this.pushMsg2Type(line);
  }

  /** All of it is held against what had been seen before it came. */
  private takeHistory(lines: readonly ChatLine[]): void {
    const { seenUntil } = this.log;
    for (const line of lines) this.pushMsg2Type(line, seenUntil);
  }

  private pushMsg2Type(line: ChatLine, seenUntil?: SeenUntil): void {
    if (LaunchConfig.isSet('shutChat')) return;
    const { btChatType: channel, szChatMsg, dwSendTime = 0 } = line;
    ChatBriefBox.getMe().checkShowBrief(line);
    if (hasStyle(line, MsgPos.TOAST)) SendMsgTools.message(StrTools.replaceEscape2(szChatMsg));
    if (hasStyle(line, MsgPos.BULLET)) {
      BarrageManager.getMe().showByCmder(this, true);
      BarrageManager.getMe().pushOne({ desc: szChatMsg });
    }
    if (hasStyle(line, MsgPos.BULLET | MsgPos.GM) || !TABS.includes(channel)) return;
    if (seenUntil && channel === PRIVATE && this.log.has(line)) return;

    this.log.add(line);
    const isNews = dwSendTime > 0 && this.log.isNews(line, seenUntil);
    const inSight = channel === this.showType && (channel !== PRIVATE || partnerIdOf(line) === this.partnerId);
    if (inSight) this.log.markRead(channel, this.partnerId);
    else if (isNews && TIPS_LIST.includes(channel)) this.log.countUnread(line);
    this.sender.heard(line);
    this.sendCall(ChatCmd.LINE_KEPT, line);
    this.changed();
  }

  private ban(id: Id): void {
    this.log.ban(id);
    ChatBriefBox.getMe().updateBlocked();
    this.changed();
  }

  /** The player has left his guild. */
  disposeClan(): void {
    this.log.clear(GUILD);
    if (this.showType === GUILD) this.closeMe();
    this.changed();
  }

  /** The connection is lost. The next login tells anew what was said in public; private talks are kept. */
  clearMsg(): void {
    for (const channel of TABS) if (channel !== PRIVATE) this.log.clear(channel);
    ChatBriefBox.getMe().clearMsg();
    this.sender.giveUp();
    this.changed();
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  // ---- what others ask ----

  getCfg(channel: number): ChatCfgTpl | undefined {
    return ChatCfgTpl.peek(channel);
  }

  getMaxCharLen(channel: number): number {
    return this.getCfg(channel)?.maxCharLen ?? USUAL_LENGTH;
  }

  /** Whether the player may speak in a channel; with `showMsg` he wants to, and is told why he can't. */
  checkChannel(channel: number, showMsg = false): boolean {
    const cfg = this.getCfg(channel);
    if (!cfg) return true;
    const locked = isLocked(cfg, MyLogicData.getLevel(), MyLogicData.VipLev);
    const why = locked ? cfg.reqDesc : needsGuild(cfg) && !MyLogicData.guildName ? Text.NO_GUILD : undefined;
    if (!showMsg) return why === undefined;
    if (why) SendMsgTools.msgByID(why, [cfg.reqLev, cfg.reqVip]);
    return !why && !tellShortage([{ type: CoinType.GOLD, value: cfg.reqGold }]);
  }

  /** The head that the speaker of a line, or a partner, has now; 0 if it isn't known. */
  getHead({ dwSrcOnlyId, dwOnlyId }: { dwSrcOnlyId?: Id; dwOnlyId?: Id }): number {
    const id = dwOnlyId || dwSrcOnlyId || 0;
    return (isMe(id) && MyLogicData.role?.feature.head) || (this.log.heads.get(id) ?? 0);
  }

  /** By the server, or by the player himself. */
  isBlocked(id: Id): boolean {
    return this.log.banned.has(id) || SysRef.friendManager.isRelation(id, RelationType.BLOCKED);
  }

  /** The player has just blocked him, and wants none of his words before his eyes. */
  dropLinesOf(id: Id): void {
    this.log.dropLinesOf(id);
    ChatBriefBox.getMe().updateBlocked();
    this.checkDelPMTarget(id);
  }

  checkAddPMTarget(partner: Omit<Partner, 'unread'>): void {
    this.log.addPartner(partner);
    this.changed();
  }

  renamePMTarget(dwOnlyId: Id, szName: string): void {
    if (this.log.partners.has(dwOnlyId)) this.checkAddPMTarget({ dwOnlyId, szName });
  }

  /** His lines stay, and are there again when the two talk next. */
  checkDelPMTarget(id: Id): void {
    this.log.markRead(PRIVATE, id);
    this.log.partners.delete(id);
    if (this.showType === PRIVATE) this.show(PRIVATE, this.partnerId);
    this.changed();
  }

  openWithType(channel: number): void {
    this.comeFor({ channel });
  }

  /** Opens a private talk, also one that the player has put away. */
  open4PM(partnerId: Id): void {
    this.log.takeUp(partnerId);
    this.comeFor({ channel: PRIVATE, partnerId });
  }

  override wayBack(): () => void {
    const { showType: channel, partnerId } = this;
    return super.wayBack(() => this.comeFor({ channel, partnerId }));
  }

  /** Where the player was before a link in the chat led him away. */
  openAgain(): void {
    this.comeFor(this.latest);
  }

  refreshInputWords(markup: string): void {
    this.sender.addEmoji(markup);
  }

  // ---- the window ----

  override beforeOpen(): boolean {
    const tooEarly = !PfApi.getMe().canPay() && MyLogicData.getLevel() < LEVEL_WITHOUT_PAYING;
    const why = tooEarly ? `${LEVEL_WITHOUT_PAYING}级开启聊天功能` : LaunchConfig.text('forbidChat');
    if (why) SendMsgTools.message(why);
    return !why;
  }

  override initPanel(): void {
    const { view } = this;
    const { inputWords } = view;
    this.lists = { open: new LineList(view.listPMsg), private: new LineList(view.listPMMsg) };
    view.tabType.on('change', this, (tab: number) => TABS[tab] !== this.showType && this.show(TABS[tab]!));
    view.listPMTargets.selectHandler = (index) => {
      const id = view.listPMTargets.getItem(index)?.dwOnlyId;
      if (id && id !== this.partnerId) this.show(PRIVATE, id);
    };
    SysRef.friendManager.bindWay(view.btnFriend);
    view.btnFriend.on('tap', this, () => SysRef.friendManager.openByTab(0));
    view.btnSend.on('tap', this, this.checkSendMsg);
    inputWords.on('enter', this, this.checkSendMsg);
    for (const event of ['focus', 'blur', 'input'] as const) inputWords.on(event, this, this.mirrorInput);
    view.btnEmoji.on('tap', this, () => this.showEmoji(!view.boxEmoji.visible));
    view.btnBigEmoji.visible = emojiOfTab(BIG_EMOJI_TAB).length > 0;
    view.tabEmoji.on('change', this, (tab: number) => {
      view.listEmoji.array = emojiOfTab(tab + 1);
    });
  }

  override afterOpen(): void {
    const { errand, log } = this;
    // nobody sees the emojis yet, and they take as long as the lines
    clock.frameOnce(2, this, this.readyEmojis);
    const withNews = TIPS_LIST.find((one) => log.unread(one) && hasChannel(one));
    this.show(errand?.channel ?? withNews ?? WORLD, errand?.partnerId);
  }

  private readyEmojis(): void {
    if (this.isOpen) this.view.tabEmoji.selectedIndex = 0;
  }

  override afterClose(): void {
    this.latest = { channel: this.showType, partnerId: this.partnerId };
    this.showType = NONE;
    this.sender.emojiNum = 0;
    this.view.inputWords.blur();
    this.view.tabEmoji.selectedIndex = -1;
    this.showEmoji(false);
  }

  /** Turns to a channel, and in private to a partner: unless one is named, to the first who has written, or else the first. */
  private show(channel: number, partnerId: Id = 0): void {
    const { log } = this;
    const partners = [...log.partners.values()];
    const first = (partners.find(({ unread }) => unread) ?? partners[0])?.dwOnlyId ?? 0;
    this.showType = channel === NONE ? WORLD : channel;
    this.partnerId = channel !== PRIVATE ? 0 : log.partners.has(partnerId) ? partnerId : first;
    log.markRead(this.showType, this.partnerId);
    this.sender.turnTo(`${this.showType}.${this.partnerId}`);
    if (!this.getCfg(this.showType) && Framework.getInstance().isDebug) {
      AlertBox.show('提示', `聊天类型错误，类型${channel}`);
    }
    this.draw(true);
    RDBinder.recheck(this);
  }

  override draw(fromNewest = false): void {
    const { view, log, showType, partnerId } = this;
    if (showType === NONE) return;
    if (!hasChannel(showType)) {
      // what he goes on writing would be heard by the whole world
      view.inputWords.blur();
      SendMsgTools.message('该频道已关闭');
      this.show(WORLD);
      return;
    }
    for (const [tab, item] of view.tabType.items.entries()) item.visible = hasChannel(TABS[tab]!);
    view.tabType.changeLabels();
    view.tabType.selectedIndex = TABS.indexOf(showType);
    [view.tip0, view.tip1, view.tip2, view.tip3, view.tip4, view.tip5, view.tip6].forEach((tip, tab) => {
      const count = log.unread(TABS[tab]!);
      tip.visible = count > 0;
      tip.getChild<Label>('labCnt')!.text = count > 99 ? '99+' : String(count);
    });
    view.boxPM.visible = showType === PRIVATE;
    const isSilent = showType !== PRIVATE && !log.lines(showType).length;
    view.boxNoGuild.visible = isSilent && showType === GUILD && !MyLogicData.guildName;
    view.boxSilence.visible = isSilent && !view.boxNoGuild.visible;
    view.boxTitle.visible = view.imgChat.visible = view.listPMsg.visible = showType !== PRIVATE;
    if (showType === PRIVATE) {
      const partners = [...log.partners.values()];
      view.listPMTargets.array = partners;
      view.listPMTargets.selectedIndex = partners.findIndex(({ dwOnlyId }) => dwOnlyId === partnerId);
      if (fromNewest) view.listPMTargets.reveal(view.listPMTargets.selectedIndex);
      view.imgContent.visible = partners.length > 0;
      view.boxNoPartner.visible = partners.length === 0;
      this.lists.private.show(log.linesWith(partnerId), fromNewest);
    } else {
      view.labTitle.text = this.getCfg(showType)?.typeName ?? '';
      this.lists.open.show(log.lines(showType), fromNewest);
    }
    this.refreshInput();
  }

  private refreshInput(): void {
    const { view, showType } = this;
    const cfg = this.getCfg(showType);
    const locked = cfg !== undefined && isLocked(cfg, MyLogicData.getLevel(), MyLogicData.VipLev);
    view.imgBan.visible = showType === SYSTEM;
    view.boxSend.visible = showType !== SYSTEM;
    view.inputWords.disabled = view.btnSend.disabled = locked;
    view.btnEmoji.gray = view.btnEmoji.disabled = locked;
    const isHeard =
      showType === PRIVATE ? SysRef.friendManager.isRelation(this.partnerId) : this.checkChannel(showType);
    view.btnSend.gray = !isHeard;
    this.sender.keepWithin(showType);
    view.boxCost.visible = showType !== SYSTEM && Boolean(cfg?.reqGold);
    if (locked || showType === SYSTEM) this.showEmoji(false);
    if (!cfg) return;
    const lock = showType === GUILD && MyLogicData.guildName ? Text.GUILD_LOCKED : cfg.reqDesc;
    view.inputWords.prompt = StrTools.toStr(locked ? lock : Text.PROMPT, [cfg.reqLev, cfg.reqVip]);
    view.labCsNum.text = String(cfg.reqGold);
  }

  /** The picker takes its room from the lines, so that the newest stay in sight. */
  private showEmoji(shown: boolean): void {
    const { boxEmoji, boxLines } = this.view;
    if (boxEmoji.visible === shown) return;
    boxEmoji.visible = shown;
    boxLines.height += shown ? -boxEmoji.height : boxEmoji.height;
    for (const list of Object.values(this.lists)) list.toNewest();
  }

  /** On a phone the keyboard covers the input. */
  private mirrorInput(): void {
    const { imgInput, textInput, inputWords } = this.view;
    imgInput.visible = inputWords.focused;
    textInput.text = inputWords.text;
  }

  // ---- what it sends ----

  private checkSendMsg(): void {
    if (!this.sender.checkSendMsg(this.showType, this.log.partners.get(this.partnerId))) return;
    this.view.inputWords.blur();
    this.showEmoji(false);
    for (const list of Object.values(this.lists)) list.toNewest();
  }
}
