import { clock, Image, Label, loader, Sprite, stage, traffic } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { PfApi } from '#pf/PfApi';
import { PlatForm } from '#pf/PlatForm';
import { denglu4UI } from '#ui/denglu4UI';
import { Framework } from '#vesk/framework/Framework';
import { AT_ONCE, TotemNotice } from '#vesk/framework/TotemNotice';
import type { Progress } from './BootNotice.ts';
import { Global } from './Global.ts';
import { LaunchConfig } from './LaunchConfig.ts';
import { notes } from './notes.ts';

/** How long a note stays, in ms. */
const READING = 5_000;
/** How long after it has appeared it takes no taps, in ms. */
const SETTLING = 2_000;
/** How long the login may take to appear before the player is offered to ask for it again, in ms. */
const PATIENCE = 1_500;
/** So many bytes fill half of what is left of the bar, and so many ms do, too: it moves also when nothing comes. */
const HALF = { bytes: 1_000_000, ms: 30_000 };
/** How full it is when all doors are open. The rest is for the way from there into the city. */
const DOORS = 0.8;
/** How the light at its end breathes, as on the page before. */
const BREATH = 250;
const RELOAD = 'reload';

/** The loading screen: how far it is, and something to read meanwhile. */
export class BootView extends Sprite {
  private loadingView?: denglu4UI;
  private readonly glow = new Image();
  /** How full the bar is. It never goes back, however many steps the way into the city has. */
  private share = 0;
  /** How full it may become until the next news. */
  private limit = DOORS;
  /** How many bytes had come when it last moved. */
  private received = 0;
  private note = Math.floor(Math.random() * notes.length);

  constructor() {
    super();
    this.on('display', this, this.appear);
    this.on('undisplay', this, this.disappear);
  }

  private appear(): void {
    clock.loop(READING, this, this.showNote);
    this.received = traffic.received;
    clock.frameLoop(1, this, this.move);
    // a second tap on the button that led here must not hit the link
    this.mouseEnabled = false;
    clock.once(SETTLING, this, () => {
      this.mouseEnabled = undefined;
    });
  }

  private disappear(): void {
    clock.cancel(this, this.showNote);
    clock.cancel(this, this.move);
  }

  /** The picture behind it. */
  get background(): string {
    return this.loadingView?.imgBg.skin ?? '';
  }

  /** Until the resource server's list is there, no picture of the screen could be shown. */
  createLoadingView(): void {
    if (this.loadingView) return;
    const view = new denglu4UI();
    this.loadingView = view;
    view.labDesc.on('link', this, () => PfApi.getMe().reloadGame());
    view.btnLogin.on('tap', this, this.login);
    view.LabelHealthTip.visible = PlatForm.curPF !== PlatForm.QNB_HW;
    view.labQQ.text = String(Framework.getInstance().getProperty('system.serviceQQ') ?? '');
    view.addChild(this.versionLabel());
    this.showRights(view);
    this.showBackground(view);
    this.glow.skin = getFullResUrl('uiClip', 'denglu', 'spark.png');
    view.imgPorgBg.addChild(this.glow);
    this.addChild(view);
    this.clearProgress();
    this.reach(LaunchConfig.page.loadingView?.share ?? 0);
    this.showNote();
    stage.on('resize', this, this.adapt);
    this.adapt();
  }

  showProgress(info: Progress): void {
    if (!this.loadingView) return;
    this.loadingView.labDesc.html = `如果无法进入游戏，<a href='${RELOAD}'><span style='color:#dec580'>请点击刷新</span></a>${info.desc}`;
    const doors = info.progress === undefined ? 1 : (info.progress + info.curDoor - 1) / info.maxDoor;
    if (doors === 1) this.limit = 1;
    this.reach(DOORS * doors);
  }

  private move(): void {
    const { received } = traffic;
    const halves = (received - this.received) / HALF.bytes + clock.delta / HALF.ms;
    this.received = received;
    this.reach(this.limit - (this.limit - this.share) * 0.5 ** halves);
    // near its end the bar is slow
    this.glow.alpha = 0.7 + 0.3 * Math.sin(clock.now / BREATH);
  }

  private reach(share: number): void {
    this.share = Math.max(this.share, share);
    if (!this.loadingView) return;
    const { glow } = this;
    const { imgProg, imgPorgBg, labShare } = this.loadingView;
    const end = imgProg.width * this.share;
    imgProg.clip = { x: 0, y: 0, width: end, height: imgProg.height };
    glow.pos(end - glow.width / 2, (imgPorgBg.height - glow.height) / 2);
    labShare.text = `${Math.floor(this.share * 100)}%`;
  }

  clearProgress(): void {
    clock.cancel(this, this.offerLogin);
    if (!this.loadingView) return;
    this.loadingView.labDesc.html = '';
    this.loadingView.btnLogin.visible = false;
  }

  /** On some platforms the player can begin the login with a tap. Mostly it is there before the button would be. */
  checkShowLoginBtn(): void {
    if (PfApi.getMe().showLogin) clock.once(PATIENCE, this, this.offerLogin);
  }

  private offerLogin(): void {
    if (!this.loadingView) return;
    const skin = getFullResUrl('uiACBase', 'button-gold.png');
    // on a slow line its picture may come later still, and nobody would see a button without it
    if (loader.get(skin)) Object.assign(this.loadingView.btnLogin, { skin, visible: true });
    else this.checkShowLoginBtn();
  }

  private versionLabel(): Label {
    const label = new Label();
    return Object.assign(label, { text: `ver:${Global.clientVer}`, color: '#ffffff', fontSize: 18, x: 10, y: 10 });
  }

  private showRights(view: denglu4UI): void {
    if (!LaunchConfig.isSet('showRights')) return;
    const { rightsInfo, rightsStr } = PfApi.getMe();
    const isText = LaunchConfig.sdkRights && rightsInfo !== undefined;
    view.labRights.visible = isText;
    view.imgRights.visible = !isText;
    if (isText) view.labRights.text = rightsStr;
    else view.imgRights.skin = getFullResUrl('uiClip', 'denglu', LaunchConfig.text('rights') || 'tx_tishi01.png');
  }

  /** A platform can bring a picture of its own, which then replaces all of ours. */
  private showBackground(view: denglu4UI): void {
    const picture = PfApi.getMe().getLoadingProBg();
    if (!picture) return;
    view.imgBg.skin = getFullResUrl('uiCommon', picture);
    view.imgFg.visible = false;
    view.imgRole.visible = false;
  }

  private showNote(): void {
    this.note = (this.note + 1) % notes.length;
    if (this.loadingView) this.loadingView.labTip.text = notes[this.note]!;
  }

  private adapt(): void {
    const { loadingView: view } = this;
    if (!view) return;
    view.height = stage.height;
    view.x = (stage.width - view.width) / 2;
  }

  private login(): void {
    // it comes back if this is late, too
    this.loadingView!.btnLogin.visible = false;
    // before an answer can come that leads on
    Framework.getInstance().totemManager.sendTotemNotice(new TotemNotice('startLogin', undefined, '', '', AT_ONCE));
  }
}
