/** The elements that heroes belong to, and groups of them. */
export class CardCamp {
  static readonly ALL = -1;
  static readonly WATER = 0;
  static readonly FIRE = 1;
  static readonly WIND = 2;
  static readonly RAIDEN = 3;
  static readonly SUN = 4;
  static readonly MOON = 5;
  static readonly CHAOS = 6;
  /** The first four, and the next two. */
  static readonly NORMAL = 7;
  static readonly YINYANG = 8;

  static getFlagRes(camp: number): string {
    return camp === CardCamp.ALL ? 'btn_job6.png' : CardCamp.getGridFlagRes(camp);
  }

  /** As on the cells of heroes: one that belongs to all camps has none. */
  static getGridFlagRes(camp: number): string {
    // the groups stand the other way round among the pictures
    const picture = { [CardCamp.NORMAL]: 8, [CardCamp.YINYANG]: 7 }[camp] ?? camp;
    return camp >= CardCamp.WATER && camp <= CardCamp.YINYANG ? `btn_job${picture}.png` : '';
  }
}
