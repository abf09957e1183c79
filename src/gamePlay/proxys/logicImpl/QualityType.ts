import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CardStarTpl } from '#game/resource/pattern/CardStarTpl';

/** By quality; what isn't listed gets the last one. */
const COLORS = ['#d9d9d9', '#7bf6c1', '#7dc9f5', '#f886d7', '#fbbb5a', '#f84c4c', '#d9d9d9'];
const DEEP_COLORS = ['#ababab', '#95b1a5', '#8eafc7', '#c980a4', '#d6b076', '#db7777', '#ababab'];
const ORDER_COLORS = ['#e0e0e0', '#58c2b9', '#7b9ce7', '#e77bdd', '#ecd164', '#e87c81'];
const NAMES = ['', '绿色', '蓝色', '紫色', '橙色', '红色'];
const GODHOOD_NAMES = ['', 'N', 'R', 'SR', 'SSR', 'SSR+'];
const GODHOOD_MATERIAL = 1974;

/** How rare a thing is, and how that looks. */
export class QualityType {
  static readonly NONE = 0;
  static readonly GREEN = 1;
  static readonly BLUE = 2;
  static readonly PURPLE = 3;
  static readonly ORANGE = 4;
  static readonly RED = 5;
  static readonly COLOURS = 6;
  static readonly Max = 6;

  /** For names on dark ground. Beyond the highest quality everything is red. */
  static getColor(quality: number): string {
    return COLORS[quality > QualityType.Max ? QualityType.RED : quality] ?? COLORS[0]!;
  }

  /** For names on light ground. */
  static getDeepColor(quality: number): string {
    return DEEP_COLORS[quality > QualityType.Max ? QualityType.RED : quality] ?? DEEP_COLORS[0]!;
  }

  static getOrderQualityColor(quality: number): string {
    return ORDER_COLORS[quality] ?? '#bebebe';
  }

  static getName2(quality: number): string {
    return NAMES[quality] ?? '';
  }

  /** The frame of an item's cell. */
  static getGridBg(quality: number): string {
    return QualityType.getBigGridBg(Math.min(quality, QualityType.Max)) || 'icon1.png';
  }

  static getFullGridBg(quality: number): string {
    return getFullResUrl('uiACBase', QualityType.getGridBg(quality));
  }

  static getBigGridBg(quality: number): string {
    if (quality === QualityType.COLOURS) return 'img_headicon7_1.png';
    return quality >= 0 && quality < QualityType.Max ? `img_icon${quality}.png` : '';
  }

  static getStarIcon(star: number): string {
    return star >= 5 ? '200111.png' : '200110.png';
  }

  static getGodHoodTypeName(type: number): string {
    return type === 0 ? StrTools.toStr(GODHOOD_MATERIAL) : (GODHOOD_NAMES[type] ?? '');
  }

  /** How heroes of a star are framed, also those that possess a spirit. */
  static getTpl(star: number, pSLevel = 0): CardStarTpl | undefined {
    return CardStarTpl.get(star)?.[pSLevel];
  }

  static getHeadIcon(star: number, pSLevel = 0): string {
    return QualityType.getTpl(star, pSLevel)?.icon ?? '';
  }

  static getHeadBg(star: number, pSLevel = 0): string {
    return QualityType.getTpl(star, pSLevel)?.bg ?? '';
  }
}
