import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { Camp } from './Camp.ts';
import { getStarRes } from './runtime/stars.ts';

// by camp
const TITLES = ['水系', '火系', '风系', '雷系', '光系', '暗系', '混沌'];
const BACKGROUNDS = [1001, 1002, 1003, 1004, 1005, 1006, 1001];
const RISING_BUFFS = [710000, 700000, 720000, 730000, 750000, 740000, 760000];

const FIRST_NAME = 780;
const LAST_STAR_BEFORE_MOONS = 15;

/** The camps with their names and pictures. Rules that the world shares know them as `Camp`. */
export class CardCamp extends Camp {
  static getFlagRes(camp: number): string {
    return camp === Camp.ALL ? 'btn_job6.png' : CardCamp.getGridFlagRes(camp);
  }

  static readonly getRes = CardCamp.getFlagRes;

  /** As on the cells of heroes: one that belongs to all camps has none. */
  static getGridFlagRes(camp: number): string {
    // the groups stand the other way round among the pictures
    const picture = { [Camp.NORMAL]: 8, [Camp.YINYANG]: 7 }[camp] ?? camp;
    return camp >= Camp.WATER && camp <= Camp.YINYANG ? `btn_job${picture}.png` : '';
  }

  static setCampRes(image: IconApe, camp: number, flag = true): void {
    image.resID = flag ? CardCamp.getFlagRes(camp) : CardCamp.getGridFlagRes(camp);
  }

  /** The land behind a hero of this camp. */
  static getCampBg(camp: number): string {
    return getFullResUrl('uiCommon', `${BACKGROUNDS[camp] ?? 0}.jpg`);
  }

  /** The status that a camp's rising gives in battle. */
  static getRisingBuffID(camp: number): number {
    return RISING_BUFFS[camp] ?? 0;
  }

  static getNameTitle(camp: number, brackets = true): string {
    const title = camp === Camp.ALL ? '全系' : (TITLES[camp] ?? '');
    return brackets && title ? `[${title}]` : title;
  }

  /** As a price names it. */
  static getName2(camp: number): string {
    if (camp === Camp.ALL) return '任意';
    return Camp.campArr.includes(camp) ? StrTools.toStr(FIRST_NAME + camp) : (TITLES[camp] ?? '');
  }

  static getResByStar(star: number): string {
    return star > LAST_STAR_BEFORE_MOONS ? 'img_moon.png' : getStarRes(star);
  }
}
