import { getFullResUrl } from '#game/resource/loader/ResType';

export class SexType {
  static readonly FEMALE = 0;
  static readonly MALE = 1;
  static readonly ALL = 2;

  /** The head of a player who has chosen none. */
  static toPortrait(sex: number): string {
    return ['head_mzj.png', 'head_nzj.png'][sex] ?? '';
  }

  static getMarkRes(sex: number): string {
    return getFullResUrl('uiACBase', sex ? 'img_nan.png' : 'img_nv.png');
  }
}
