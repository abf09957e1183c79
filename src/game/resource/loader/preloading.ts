import { defineViews, type Expected, type Kind, type Layout, loader, showsCompressed } from '#engine';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { BootNotice } from '#game/kyr/bootstrap/BootNotice';
import { Global } from '#game/kyr/bootstrap/Global';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { ask } from '#game/kyr/bootstrap/web';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import { INTRO_PACKAGES } from '#game/kyr/login/introPackages';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { hasPlayed } from '#game/kyr/login/serverList';
import { RpcRegistry } from '#game/kyr/netconnection/RpcRegistry';
import { Schemas } from '#game/kyr/netconnection/Schemas';
import { TplParser } from '#game/resource/pattern/TplParser';
import { ResourceStored, readBannedWords } from '#game/resource/ResourceStored';
import { PfApi } from '#pf/PfApi';
import { prepareModule } from './bringProgram.ts';
import { fetchRes, readFile, readRes } from './fetchRes.ts';
import { fetchSchemas, schemaFiles } from './fetchSchemas.ts';
import { firstFonts, loadFirstFonts } from './fonts.ts';
import { LoaderNotice } from './LoaderNotice.ts';
import { loadModule } from './loadModule.ts';
import type { ResLoader } from './ResLoader.ts';
import { getFullResUrl, type ResType } from './ResType.ts';
import { ResVersions } from './ResVersions.ts';
import { atlasLists, expectedFrom } from './reach.ts';

type ShowProgress = (share: number) => void;

/** One door on the way to the login. */
export interface Door {
  number: number;
  /** What it brings, and what the loading screen says meanwhile. */
  title: string;
  text: string;
  /** By what name its failure is counted. */
  name?: string | ((error: unknown) => string);
  open(show: ShowProgress): Promise<unknown>;
  /** The login begins before it is open. Whoever needs what it brings waits for that. */
  isLate?: boolean;
}

type Asset = [kind: Kind, type: ResType, id: string, clip?: string];

const FIRST_FIGURE = '1052';
/** What has to be there in the very frame in which it is first wanted. */
const ASSETS: readonly Asset[] = [
  ['bitmapFont', 'bitmapFont', 'num_anniu1'],
  ['image', 'uiAtlasClip', 'zhandou', 'img_red.png'],
  ['image', 'uiAtlasClip', 'zhandou', 'img_blue.png'],
  ['image', 'uiAtlasClip', 'dianjiang', 'img_yxbjzz.png'],
  ['skeleton', 'avatar', FIRST_FIGURE, `${FIRST_FIGURE}.sk`],
];

/** What the loading screen shows. */
const SCREEN: readonly Asset[] = [
  ['atlas', 'uiAtlas', 'denglu.json'],
  ['image', 'uiCommon', 'dl_di2.jpg'],
];

/**
 * All doors in the order in which they are opened. What they ask for comes ahead from now on: while the account is logged in
 * or one of them is waited for, the line would be idle.
 */
export function preloading(leader: ResLoader): Door[] {
  const property = (name: string) => leader.framework.getProperty(`system.${name}`);
  const program = leader.filesBesidePage.map(
    (url): Expected => ({ url, kind: 'bytes', done: (content) => content && prepareModule(url) }),
  );
  loader.expect(program);
  let early: Promise<number> | undefined = askVersion();
  let versions: ResVersions;
  let ahead: Promise<void> | undefined = bringVersions();
  // the line may be back when their door is opened, and at each further try
  early.catch(() => {
    early = undefined;
  });
  ahead.catch(() => {
    ahead = undefined;
  });

  async function bringVersions(show?: ShowProgress): Promise<void> {
    const url = getFullResUrl('resCfg', 'resCfg');
    const version = property('resCfgVer');
    const file = await fetchRes(version ? `${url}?v=${version}` : url, 'bytes', show);
    versions = readFile(url, file, (content) => new ResVersions(content));
    const variants = { hx: LaunchConfig.isSet('hx'), astc: showsCompressed() ? LaunchConfig.astc : [] };
    const sizes = new Map(LaunchConfig.page.gamePlayFiles?.map(({ url, size }) => [url, size]));
    loader.lengthOf = (path) => versions.lengthOf(path) ?? sizes.get(path);
    loader.rewrite = (path) => logged(versions.format(path, variants));
    loader.expect([...doorsAhead(), ...expectedFrom(hasPlayed() ? 'login' : 'story')]);
  }

  /** In the order of the doors, but the screen that shows them comes first. */
  function doorsAhead(): Expected[] {
    const assets = (list: readonly Asset[]) =>
      list.map(([kind, type, id, clip]) => ({ url: getFullResUrl(type, id, clip), kind }));
    return [
      ...assets(SCREEN),
      ...firstFonts().map((url) => ({ url, kind: 'font' }) as const),
      // a host that keeps the program in packages has the schemas there as well
      ...(LaunchConfig.page.gamePlayFiles ? schemaFiles(versions).map(([url, kind]) => ({ url, kind })) : []),
      ...program,
      ...(leader.shippedProgram ? assets([['bytes', 'js', leader.shippedProgram]]) : []),
      ...assets([['bytes', 'template', 'bannedWords']]),
      ...(property('loadUI') === 'true' ? assets([['json', 'uiCfg', 'ui.json']]) : []),
      ...(versions.has(atlasLists.url) ? [atlasLists] : []),
      ...assets([...ASSETS, ['bytes', 'template', 'templates']]),
    ];
  }

  return [
    {
      number: 0,
      title: '平台API',
      text: '(平台API加载中...)',
      async open(show) {
        const script = String(property('pfApi') ?? '');
        if (!script || property('subPack') !== 'true') return;
        try {
          PfApi.install(await loadModule(script, 'pfApiDigest', show));
        } catch (error) {
          // the platform that is built in serves as well
          leader.logger.error(`加载平台API错误：${error}`);
        }
      },
    },
    {
      number: 1,
      title: '资源版本号',
      text: '(资源版本号加载中...)',
      name: 'resCfg',
      async open(show) {
        await (ahead ?? bringVersions(show));
        // the loading screen appears as a whole; it has to do without whatever is missing
        await Promise.allSettled(
          SCREEN.map(([kind, type, id]) => fetchRes(getFullResUrl(type, id), kind, undefined, true)),
        );
        leader.send(BootNotice.RES_VER_OK);
      },
    },
    {
      number: 2,
      title: '字体',
      text: '(字体加载中...)',
      open: loadFirstFonts,
    },
    {
      number: 2,
      title: '版本信息',
      text: '(版本检查中...)',
      async open(show) {
        // a number has no length: the bar stays where the fonts have left it
        show(1);
        for (;;) {
          const answering = early ?? askVersion();
          early = undefined;
          const version = await answering;
          if (version === Global.clientVer || leader.framework.isDebug) return;
          await PfApi.getMe().checkUpdateGame();
        }
      },
    },
    {
      number: 3,
      title: '小游戏',
      text: '小游戏分包加载中...',
      async open(show) {
        const intro = Number(LoginInfo.userData?.openMiniGame ?? LaunchConfig.args.miniGame);
        if (INTRO_PACKAGES.includes(intro)) await PfApi.getMe().loadSubpack(`miniGame${intro}`, show);
      },
    },
    {
      number: 4,
      title: '协议',
      text: '(协议加载中...)',
      name: 'proto',
      async open(show) {
        await PfApi.getMe().loadSubpack('protos', show);
        const { pbRoot } = LaunchConfig.page;
        RpcRegistry.schemas = pbRoot ? Schemas.precompiled(pbRoot) : new Schemas(await fetchSchemas(versions, show));
        leader.send(LoaderNotice.PRE_LOADING_OK);
      },
    },
    {
      number: 5,
      title: '程序',
      text: '(程序加载中...)',
      name: 'gamePlay',
      async open(show) {
        PfApi.getMe().submitEvent2Pf('game-res-loading-end');
        leader.send('throwStatistics', { event: StatisticsValue.EVENT_SECOND_LOAD_START });
        PfApi.getMe().submitEvent2Pf('server-res-loading-start');
        await PfApi.getMe().loadSubpack('gamePlay', show);
        await leader.startGamePlay(show);
      },
    },
    {
      number: 6,
      title: '屏蔽字库',
      text: '(屏蔽字库加载中...)',
      name: 'bannedWords',
      async open(show) {
        const url = getFullResUrl('template', 'bannedWords');
        ResourceStored.bannedWords = await readRes(url, 'bytes', readBannedWords, show);
      },
    },
    {
      number: 7,
      title: '界面配置',
      text: '(基础UI资源加载中...)',
      async open(show) {
        if (property('loadUI') !== 'true') return;
        const url = getFullResUrl('uiCfg', 'ui.json');
        defineViews(await readRes(url, 'json', layoutsIn, show));
      },
    },
    {
      number: 8,
      title: '基础UI资源',
      text: '(基础UI资源加载中...)',
      name: 'baseUI',
      // the story is told without it
      isLate: true,
      open: (show) => fetchRes(getFullResUrl('uiAtlas', 'baseUI.json'), 'atlas', show, true),
    },
    {
      number: 9,
      title: '预加载资源',
      text: '(预加载资源加载中...)',
      name: (error) => (String(error).includes(getFullResUrl('avatar', FIRST_FIGURE)) ? 'preAvatar' : 'preAssets'),
      open(show) {
        let loaded = 0;
        const load = async ([kind, type, id, clip]: Asset) => {
          await fetchRes(getFullResUrl(type, id, clip), kind, undefined, true);
          show(++loaded / ASSETS.length);
        };
        return Promise.all(ASSETS.map(load));
      },
    },
    {
      number: 10,
      title: '模板信息',
      text: '(模板信息加载中...)',
      name: 'templates',
      async open(show) {
        const url = getFullResUrl('template', 'templates');
        await readRes(url, 'bytes', (content) => TplParser.getIns().parse(content), show);
      },
    },
  ];
}

/** Which client the publisher lets in. */
async function askVersion(): Promise<number> {
  const answer = await ask(addressOf(`${LoginInfo.cp_pfAPIHost}/getVer.php`, { cver: Global.CVER }));
  const version = Number.parseInt(answer, 10);
  if (Number.isNaN(version)) throw new Error('服务器的回复无法识别');
  return version;
}

/** Without layouts every screen would stay empty. */
function layoutsIn(file: unknown): Record<string, Layout> {
  const layouts = typeof file === 'object' && file && !Array.isArray(file) ? Object.values(file) : [];
  if (!layouts.length || layouts.some((layout) => typeof layout !== 'object' || !layout)) throw new Error('没有界面');
  return file as Record<string, Layout>;
}

/** Tells developers which figures and effects are loaded, each once. */
function logged(address: string): string {
  const { log } = LaunchConfig.page.SaveLogS ?? {};
  if (log && LaunchConfig.showlog && /avatar\/|effect\//.test(address) && !log.includes(address)) log.push(address);
  return address;
}
