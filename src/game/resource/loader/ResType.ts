import type { Kind } from '#engine';

export const ResType = {
  EFFECT: 'effect',
  MAP: 'map',
  MAP_CFG: 'mapCfg',
  AVATAR: 'avatar',
  TEMPLATE: 'template',
  FONT: 'font',
  UI_AC_BASE: 'uiACBase',
  UI_CLIP_COMMON: 'uiCommon',
  UI_ATLAS: 'uiAtlas',
  UI_CFG: 'uiCfg',
  UI_AC: 'uiAtlasClip',
  UI_CLIP: 'uiClip',
  SKILL: 'skill',
  ICON: 'icon',
  SOUND: 'sound',
  BITMAP_FONT: 'bitmapFont',
  RES_CFG: 'resCfg',
  UTIL: 'util',
  JS: 'js',
  PREFAB: 'prefab',
} as const;

export type ResType = (typeof ResType)[keyof typeof ResType];

interface Rule {
  /** Where resources of the type lie: {0} is the id, {1} the clip within it. */
  url: string;
  /** How a task loads them; types without it are loaded by those who use them. */
  kind?: Kind;
  priority?: 0 | 1 | 2 | 3 | 4;
  /** Kept while somebody uses them and for a while after; the rest belongs to who loaded it. */
  shared?: boolean;
  /** Kept for good once loaded. */
  forGood?: boolean;
}

export const RULES: Record<ResType, Rule> = {
  effect: { url: 'effect/{0}/{1}', kind: 'atlas', priority: 4, shared: true },
  map: { url: 'map/{0}/{1}', kind: 'image', priority: 0 },
  mapCfg: { url: 'mapCfg/{0}', kind: 'bytes', priority: 4 },
  avatar: { url: 'avatar/{0}/{1}', kind: 'atlas', priority: 1 },
  template: { url: 'template/{0}', kind: 'bytes', priority: 4 },
  font: { url: 'font/{0}', kind: 'font', priority: 4 },
  uiACBase: { url: 'ui/baseUI/{0}', kind: 'image', priority: 3, shared: true, forGood: true },
  uiCommon: { url: 'ui/common/{0}', kind: 'image', priority: 3, shared: true },
  uiAtlas: { url: 'res/atlas/ui/{0}/{1}', kind: 'atlas', priority: 0, shared: true, forGood: true },
  uiCfg: { url: 'uiCfg/{0}', kind: 'json', priority: 0 },
  uiAtlasClip: { url: 'ui/{0}/{1}', kind: 'image', priority: 3, shared: true },
  uiClip: { url: 'ui/{0}/{1}', kind: 'image', priority: 3, shared: true },
  skill: { url: 'skill/{0}/{1}', kind: 'atlas', priority: 4 },
  icon: { url: 'icon/{0}', kind: 'image', priority: 0, shared: true },
  sound: { url: 'sound/{0}', kind: 'sound', priority: 0 },
  bitmapFont: { url: 'bitmapFont/{0}.fnt' },
  resCfg: { url: 'resCfg/{0}', kind: 'bytes', priority: 4 },
  util: { url: 'util/{0}' },
  js: { url: 'js/{0}', kind: 'bytes', priority: 4 },
  prefab: { url: 'prefab/{0}' },
};

const patterns = new Map(Object.values(ResType).map((type) => [type, RULES[type].url]));

/** The property of the framework that says where the resources of a type lie. */
export function urlProperty(type: ResType): string {
  return `resource.url.${type === ResType.UI_AC ? 'uiAC' : type}`;
}

/** From now on resources of the type lie there; with an empty pattern, nowhere. */
export function setUrl(type: ResType, pattern: string): void {
  patterns.set(type, pattern);
}

export function hasUrl(type: ResType): boolean {
  return Boolean(patterns.get(type));
}

/** Where a resource lies, from the base of all resources: ("uiClip", "denglu", "logo.png") is "ui/denglu/logo.png". */
export function getFullResUrl(type: ResType, id: string | number, clip: string | number = ''): string {
  const url = (patterns.get(type) ?? '').replace('{0}', String(id));
  return clip === '' ? url.replace('/{1}', '') : url.replace('{1}', String(clip));
}
