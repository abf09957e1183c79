/*
 * Runs the login screen from the first server list until a server is entered. The constructor
 * wires the controls before it fills them, because filling already changes tabs, and those changes
 * load lists. One field holds the chosen server: the first list or a later tap sets it, and the
 * start button checks it before the event goes out. Lists, notices and terms come asynchronously,
 * so their handlers look again on arrival whether the view still exists and, where it matters,
 * whether the player still wants them.
 */
import { Label, type List, type Sprite, stage } from '#engine';
import { Global } from '#game/kyr/bootstrap/Global';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { PfApi } from '#pf/PfApi';
import { PlatForm } from '#pf/PlatForm';
import { denglu2UI } from '#ui/denglu2UI';
import { Framework } from '#vesk/framework/Framework';
import { LoginInfo, type SrvCfg } from '../LoginInfo.ts';
import { SrvState } from '../SrvState.ts';
import {
  FULL,
  MAY_ENTER,
  queryServerCanLogin,
  querySrvList,
  queryTerms,
  type ServerList,
  type ServerListType,
} from '../serverList.ts';
import { type Notice, queryNotices } from './notices.ts';
import { SrvItem } from './SrvItem.ts';
import { AGE_RATING, AGREEMENT, AGREEMENT_SUMMARY, noticeHtml, plainHtml, USER_TERMS } from './webText.ts';

/**
 * The notice button's usual top. In a wxApp two button heights are added to it.
 */
const NOTICE_TOP = -6;
const ROLES = 0;
const RECOMMENDED = 1;
/** So many taps on the logo ask for the white-list code. */
const KNOCKS = 6;

/** The login screen. Events: "login_click", with the server that the player enters; "refused", with the reason. */
export class TokenLoginView extends denglu2UI {
  /** Under this key the account's storage remembers that the terms were accepted. */
  static readonly agreeID = 'login.checkAgree';

  /**
   * Kept after the first display, because checkLoginSrv looks up the account's role in it.
   */
  private readonly list: ServerList;
  /**
   * Stays undefined while the first list was empty and nothing has been tapped. The start button
   * then only shows a message.
   */
  private _curSrv?: SrvCfg;
  private _notice: Notice[] = [];
  /**
   * Taps on the logo since the code box was last opened by them.
   */
  private cheatMode = 0;
  /** Which answer the list of servers waits for: a later choice makes earlier ones worthless. */
  private wanted?: ServerListType;
  private _entering = false;

  /** `list` is what the account was offered first: its own servers, those for tests, or the recommended ones. */
  constructor(list: ServerList) {
    super();
    this.list = list;
    const version = Object.assign(new Label(), { text: `ver:${Global.clientVer}`, fontSize: 18, color: '#ffffff' });
    // The label takes the index of imgAge among the children, so it is drawn beneath that picture.
    this.addChildAt(version.pos(10, 8), this.children.indexOf(this.imgAge));
    // This has to come before showServers, whose change of tabKind is to reach selectKind and load
    // the recommended servers.
    this.hearTaps();
    this.showPlatform();
    this.showRights();
    this.showAgreement();
    this.showServers();
    this.showNotices();
    stage.on('resize', this, this.fill);
    this.fill();
  }

  /** A server was chosen, and now it has the word. */
  get entering(): boolean {
    return this._entering;
  }
  /**
   * Locks the start button and the server box together, so that neither a second start nor another
   * choice can cut in. After "login_click" it stays true, since nothing in this class sets it back
   * then.
   */
  set entering(entering: boolean) {
    this._entering = entering;
    this.btnStart.disabled = entering;
    this.boxServer.disabled = entering;
    this.btnStart.label = entering ? '正在进入' : '开始游戏';
  }

  override destroy(): void {
    // The stage outlives this view. If the listener stayed, a resize would call fill on a
    // destroyed node.
    stage.offAll(this);
    super.destroy();
  }

  private fill(): void {
    this.height = stage.height;
  }

  private hearTaps(): void {
    const taps: [Sprite, () => void][] = [
      [this.btnStart, this.checkLoginSrv],
      [this.boxServer, () => this.boxSelect.open()],
      [this.btnNotice, this.openNotices],
      [this.imgAge, this.showAgeRating],
      [this.imgLogo, this.knock],
      [this.btnCode, this.checkCode],
      [this.btnHome, () => PfApi.getMe().go2AppHome()],
      [this.btnLogout, () => PfApi.getMe().sdkLogOut()],
      [this.btnAccept, () => this.answerTerms(true)],
      [this.btnRefuse, () => this.answerTerms(false)],
    ];
    for (const [control, act] of taps) control.on('tap', this, act);
    this.tabKind.on('change', this, this.selectKind);
    this.tabNotice.on('change', this, this.noticeSelected);
    this.htmlAgree.on('link', this, this.linkClick);
    this.htmlTerms.on('link', this, this.linkClick);
    this.htmlRights.on('link', this, this.openRegistry);
    for (const list of [this.listServer, this.listRole]) list.selectHandler = (index) => this.selectSrv(list, index);
    this.listSection.selectHandler = (index) => this.selectSection(index);
  }

  // ---- what the platform and the publisher want on the screen ----

  private showPlatform(): void {
    const platform = PfApi.getMe();
    // The age picture and the advice are for every platform but this one.
    const isAbroad = PlatForm.curPF === PlatForm.QNB_HW;
    this.imgAge.visible = !isAbroad;
    this.boxAdvice.visible = !isAbroad;
    this.boxZone.visible = Framework.getInstance().isDebug;
    this.btnHome.visible = platform.showAppHome;
    this.btnLogout.visible = platform.showLogout;
    this.labQQ.text = String(Framework.getInstance().getProperty('system.serviceQQ') ?? '');
    const background = platform.getLoadingBg();
    if (!background) return;
    this.imgBg.skin = getFullResUrl('uiCommon', background);
    this.imgFg.visible = false;
  }

  private showRights(): void {
    if (!LaunchConfig.isSet('showRights')) return;
    const { rightsInfo, rightsStr } = PfApi.getMe();
    // The text of the platform is used only if both the setting and the platform's info are there.
    // Otherwise a picture takes its place.
    const hasText = LaunchConfig.sdkRights && rightsInfo !== undefined;
    this.htmlRights.visible = hasText;
    this.imgRights.visible = !hasText;
    if (!hasText) {
      const picture = LaunchConfig.text('rights');
      if (picture) this.imgRights.skin = getFullResUrl('uiClip', 'denglu', picture);
      return;
    }
    // The lookahead keeps 备案号 in the second part while the line break before it is dropped:
    // "A\n备案号1" becomes "A" and "备案号1". Without that word, or with it at the very start, registry
    // is undefined and the whole text is shown without a link.
    const [text = '', registry] = rightsStr.split(/\n?(?=备案号)/);
    const isLinked = registry && !LaunchConfig.isSet('hideRightsLink');
    this.htmlRights.html = isLinked
      ? `${plainHtml(text)}<br/><a href='icp'>${plainHtml(registry)}</a>`
      : plainHtml(rightsStr);
  }

  /** Where the publisher's registration can be looked up. */
  private openRegistry(): void {
    const address = LaunchConfig.text('icpUrl');
    if (address) PfApi.getMe().openUrl(address);
  }

  private showAgeRating(): void {
    if (!LaunchConfig.isAudit) this.showTip('适龄提示', AGE_RATING);
  }

  /**
   * Used for the age rating and the terms alike, so the panel has to be scrolled back to the top
   * for each new text.
   */
  private showTip(title: string, html: string): void {
    this.boxTip.title = title;
    this.htmlTip.html = html;
    this.panTip.vertical.value = 0;
    this.boxTip.open();
  }

  // ---- the terms ----

  private showAgreement(): void {
    if (!LaunchConfig.isSet('showAgree')) return;
    // With noSaveAgree the stored mark doesn't count, but isAgree of the user data still does.
    const accepted = () => !LaunchConfig.isSet('noSaveAgree') && LoginInfo.storage.getStorage(TokenLoginView.agreeID);
    this.boxAgree.visible = true;
    this.chkAgree.selected = Boolean(LoginInfo.userData?.isAgree || accepted());
    this.htmlAgree.html = AGREEMENT;
    this.htmlTerms.html = AGREEMENT_SUMMARY;
    if (LaunchConfig.isSet('popAgree') && !this.chkAgree.selected) this.boxTerms.open();
  }

  /**
   * Accepting only ticks the box. The mark is stored by agreed(), when the player taps start.
   */
  private answerTerms(accepted: boolean): void {
    this.boxTerms.close();
    if (accepted) this.chkAgree.selected = true;
    else PfApi.getMe().sdkExit();
  }

  private async linkClick(name: string): Promise<void> {
    // Without sdkRights, or without info from the platform, both addresses are undefined and the
    // setting named like the link is used.
    const { service_url, privary_url } = (LaunchConfig.sdkRights && PfApi.getMe().rightsInfo) || {};
    // Any link other than the user terms is taken for the privacy text.
    const known = name === USER_TERMS ? service_url : privary_url;
    this.showTip(name, '正在打开……');
    const text = await queryTerms(known ?? LaunchConfig.text(name)).catch(() => '');
    // meanwhile he may have closed it, or opened another
    if (!this.destroyed && this.boxTip.visible && this.boxTip.title === name)
      this.showTip(name, plainHtml(text || '暂时打不开，请稍后再试。'));
  }

  // ---- the notices ----

  private showNotices(): void {
    const isHidden = LaunchConfig.isSet('hideNotice');
    this.btnNotice.visible = !isHidden;
    // beneath the host's own buttons
    this.btnNotice.top = NOTICE_TOP + (PfApi.getMe().wxApp ? 2 * this.btnNotice.height : 0);
    if (isHidden) return;
    this.loadNotices().then(() => {
      // who is on his way in couldn't read them
      if (this._notice.length && !this.destroyed && !this.entering) this.boxNotice.open();
    });
  }

  private async loadNotices(): Promise<void> {
    // A failed query counts as an empty list, so neither caller has to handle an error.
    const list = await queryNotices().catch(() => []);
    if (!this.destroyed) this.noticeBack(list);
  }

  private noticeBack(list: Notice[]): void {
    this._notice = list;
    // A single notice needs no tabs, and its text moves up from 144 to 60 into their place. With
    // two notices the third tab is hidden.
    const hasTabs = list.length > 1;
    this.tabNotice.visible = hasTabs;
    this.boxText.top = hasTabs ? 144 : 60;
    this.tabNotice.items.forEach((item, i) => {
      item.visible = i < list.length;
      Object.assign(item, { label: list[i]?.type });
    });
    // After an earlier load the index may already be 0, and setting it to 0 again would be no
    // change. The detour by -1 makes noticeSelected run for the new list.
    this.tabNotice.selectedIndex = -1;
    this.tabNotice.selectedIndex = 0;
  }

  private noticeSelected(index: number): void {
    const notice = this._notice[index];
    this.htmlNotice.html = notice ? noticeHtml(notice.content) : '还没有公告。';
    this.panNotice.vertical.value = 0;
  }

  private openNotices(): void {
    this.boxNotice.open();
    // Notices that were loaded once are not asked for again; only an empty list leads to another
    // query.
    if (this._notice.length) return;
    // perhaps they can be had by now
    this.htmlNotice.html = '正在打开……';
    this.loadNotices();
  }

  // ---- the servers ----

  private showServers(): void {
    const { type, data, pagenum, total } = this.list;
    // A total of 95 with 20 a page gives 5 sections, listed from 5 down to 1. A pagenum of 0 means
    // that there are none, and avoids a division by zero.
    const sections = pagenum ? Math.ceil(total / pagenum) : 0;
    this.listSection.array = Array.from({ length: sections }, (_, i) => ({ page: sections - i, cntPerPage: pagenum }));
    // the recommended ones have a tab of their own
    this.listRole.array = type === 'rec' ? [] : data;
    this.tabKind.selectedIndex = this.listRole.array.length ? ROLES : RECOMMENDED;
    // The first server is chosen in advance, so the player can start without opening the list.
    if (data[0]) this.changeSrv(data[0]);
  }

  private changeSrv(server: SrvCfg): void {
    this._curSrv = server;
    this.labServer.text = SrvItem.getSrvName(server);
    this.imgState.skin = SrvItem.getSrvStateRes(server);
  }

  private selectKind(index: number): void {
    // The code itself sets the tab to -1 when a section is chosen or a query failed. That must not
    // clear the section or start a query.
    if (index < 0) return;
    this.listSection.selectedIndex = -1;
    // The server list has to be visible before the query, because queryPageSrvs drops an answer
    // that finds it hidden.
    this.showRoles(index === ROLES);
    if (index === RECOMMENDED) this.queryPageSrvs('rec');
  }

  private selectSection(index: number): void {
    const section = this.listSection.getItem(index) as { page: number } | undefined;
    if (!section) return;
    // Tabs and sections exclude each other, so choosing one clears the other.
    this.tabKind.selectedIndex = -1;
    this.showRoles(false);
    this.queryPageSrvs(section.page);
  }

  private showRoles(on: boolean): void {
    this.listRole.visible = on;
    this.listServer.visible = !on;
    this.say(on && !this.listRole.array.length ? '还没有角色。\n选一个服务器，点亮第一盏灯。' : '');
  }

  private async queryPageSrvs(type: ServerListType): Promise<void> {
    // If section 5 and then 4 is tapped, wanted is 4 when the answer for 5 comes, and that answer
    // is dropped.
    this.wanted = type;
    this.listServer.array = [];
    this.say('正在打听……');
    const list = await querySrvList(type).catch(() => undefined);
    // Going back to the roles hides the list but leaves wanted as it is, hence the look at visible
    // as well.
    if (this.destroyed || this.wanted !== type || !this.listServer.visible) return;
    // The highest id comes first: 3, 12, 7 are shown as 12, 7, 3.
    this.listServer.array = list?.data.sort((a, b) => b.id - a.id) ?? [];
    this.listServer.scrollTo(0);
    // what stays chosen couldn't be chosen again
    if (!list) this.tabKind.selectedIndex = this.listSection.selectedIndex = -1;
    this.say(list ? (list.data.length ? '' : '这里还没有服务器。') : '获取服务器列表出错，请再点一次。');
  }

  private say(text: string): void {
    this.labNone.text = text;
    this.labNone.visible = text !== '';
  }

  private selectSrv(list: List, index: number): void {
    const server = list.getItem(index) as SrvCfg | undefined;
    // An index of -1, as set below, has no server and ends here.
    if (!server) return;
    this.changeSrv(server);
    this.boxSelect.close();
    // the next time the same one can be chosen again
    list.selectedIndex = -1;
  }

  // ---- the way in ----

  private async checkLoginSrv(): Promise<void> {
    // What can be told without a query is checked first. The white-list mark passes only the
    // maintenance check: state 12, MAINTAIN with OFF, is still refused as closed.
    const server = this._curSrv;
    if (!server) SendMsgTools.message('请先选择服务器再登录');
    else if (!this.agreed()) {
      SendMsgTools.message('请勾选开始游戏按钮下方的用户协议和隐私政策，即可进入游戏');
    } else if (server.state & SrvState.MAINTAIN && !server.iswhite) {
      this.emit('refused', '服务器维护中，开服时间请关注游戏公告或官网通知');
    } else if (server.state & SrvState.OFF) this.emit('refused', '服务器已关闭，请关注游戏公告或官网通知');
    else {
      this.entering = true;
      // the sections don't tell on which servers he has a role
      const code = await queryServerCanLogin(this.list.data.find(({ id }) => id === server.id) ?? server);
      // The view may have been destroyed during the query, and then there is nothing left to
      // unlock or to tell.
      if (this.destroyed) return;
      if (code === MAY_ENTER) {
        // Set before the event, so that its listeners already find it. An empty or non-numeric
        // zone gives 0.
        LoginInfo.debugSrvID = Number(this.inputZone.text) || 0;
        this.emit('login_click', server);
      } else {
        // Any answer but MAY_ENTER unlocks the screen for another try, and only FULL comes with a
        // message.
        this.entering = false;
        if (code === FULL) SendMsgTools.message('服务器爆满,请切换至其他服务器');
      }
    }
  }

  private agreed(): boolean {
    // Where no agreement is shown there is nothing to tick, so nothing may block the start.
    if (!LaunchConfig.isSet('showAgree')) return true;
    if (this.chkAgree.selected) LoginInfo.storage.setStorage(TokenLoginView.agreeID, '1');
    return this.chkAgree.selected;
  }

  // ---- the white list ----

  private knock(): void {
    // The taps needn't be quick: the count is set back by the sixth tap and by nothing else.
    this.cheatMode++;
    if (this.cheatMode < KNOCKS) return;
    this.cheatMode = 0;
    this.boxCode.open();
  }

  /** Who knows the code gets into a server that is being worked on. */
  private checkCode(): void {
    const code = LaunchConfig.text('whiteCode');
    // The mark sits on the chosen server's object, so another server doesn't get it, and a wrong
    // code takes it away again. An unset code matches nothing, not even an empty input.
    if (this._curSrv) this._curSrv.iswhite = Number(code !== '' && this.inputCode.text === code);
    this.inputCode.text = '';
    this.boxCode.close();
  }
}
