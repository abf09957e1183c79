import { type Sprite, stage } from '#engine';
import type { DisplayLeader } from '#game/display/master/DisplayLeader';
import type { UILayer } from '#game/display/master/UILayer';
import type { KYRAvatar } from '#game/kyr/avatar/KYRAvatar';
import type { LogicLeader } from '#game/kyr/logic/LogicLeader';
import type { LoginLeader } from '#game/kyr/login/LoginLeader';
import type { NetConnectLeader } from '#game/kyr/netconnection/NetConnectLeader';
import type { GamePlay } from '#game/resource/loader/GamePlay';
import { LoaderNotice } from '#game/resource/loader/LoaderNotice';
import type { ResLoader } from '#game/resource/loader/ResLoader';
import type { BundleContext } from '#vesk/framework/BundleContext';
import { Leader } from '#vesk/framework/Leader';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import type { ILeaderProxy } from './ILeaderProxy.ts';

/** What this layer reads of the player's data; features get all of it from `MyLogicData`. */
interface LogicData {
  /** The server's time in seconds. */
  readonly srvSysSec: number;
  /** Whatever the server counts for the player, by type. */
  readonly wealth?: { getNumByType(type: number): number };
  readonly mainRole?: { readonly level: number; readonly cp: number; readonly feature: { btVipLev?: number } };
}

/** The door through which everything reaches the feature managers. What the whole game needs at hand hangs here. */
export class KYRRender extends Leader {
  static _this: KYRRender;
  static myContext: BundleContext;
  /** There from "gamePlayLoaded" on, as are the leaders and the layers. */
  static proxy?: ILeaderProxy;

  /** The data model enters itself. */
  static logicData: LogicData | null = null;

  static displayMaster: DisplayLeader;
  static logicLeader: LogicLeader;
  static kyrLogin: LoginLeader;
  static kyrAvatar: KYRAvatar;
  static net: NetConnectLeader;

  static myStage: Sprite;
  static myMap: Sprite;
  static myModule: Sprite;
  static mySky: Sprite;
  /** Panels that belong to the main screen. */
  static myMain: UILayer;
  /** Panels that pop up, and the shield beneath them. */
  static myFloat: UILayer;
  /** Tips, and panels while they load. */
  static myTips: UILayer;
  static mainMask: Sprite;
  /** Floating texts, and the mark of a tap. */
  static myAlert: UILayer;
  static myDebug: Sprite;

  /** Every manager has heard that the tables are there. */
  static baseLoadingOk = false;

  constructor(context: BundleContext) {
    super(context);
    KYRRender.myContext = context;
  }

  static get resourceLoader(): ResLoader {
    return KYRRender.myContext.getLeaderByTotem<ResLoader>('resource')!;
  }

  /** More are registered as managers ask for them. */
  override getLeaderNoticeList(): string[] {
    return [LoaderNotice.GAME_PLAY_LOADED];
  }

  override initializeLeader(): void {
    KYRRender._this = this;
  }

  override execute(notice: TotemNotice): void {
    this.logger.debug(`render==>execute:${notice.name}`);
    if (notice.name === LoaderNotice.GAME_PLAY_LOADED) this.setUp(notice.body as GamePlay);
    KYRRender.proxy?.execute(notice);
  }

  /** Tells all managers something at once. Before they exist, nobody hears it. */
  logicCommandHandler(name: string, body?: unknown, type?: string): void {
    KYRRender.proxy?.commandHandler(name, body, type);
  }

  private setUp(gamePlay: GamePlay): void {
    const { context } = this;
    KYRRender.displayMaster = context.getLeaderByTotem('display')!;
    KYRRender.logicLeader = context.getLeaderByTotem('logic')!;
    KYRRender.kyrLogin = context.getLeaderByTotem('login')!;
    KYRRender.kyrAvatar = context.getLeaderByTotem('avatar')!;
    KYRRender.net = context.getLeaderByTotem('netconnection')!;

    const layers = KYRRender.displayMaster.getGameStage();
    KYRRender.myStage = stage;
    KYRRender.myMap = layers.map;
    KYRRender.myModule = layers.module;
    KYRRender.mySky = layers.sky;
    KYRRender.myMain = layers.main;
    KYRRender.myFloat = layers.float;
    KYRRender.myTips = layers.tips;
    KYRRender.mainMask = layers.mainMask;
    KYRRender.myAlert = layers.alert;
    KYRRender.myDebug = layers.debug;

    KYRRender.proxy = gamePlay.makeRenderProxy();
  }
}
