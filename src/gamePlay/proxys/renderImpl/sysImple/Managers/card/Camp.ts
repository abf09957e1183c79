/** The elements that heroes belong to, and groups of them. Their names and pictures are those of `CardCamp`. */
export class Camp {
  static readonly ALL = -1;
  static readonly WATER = 0;
  static readonly FIRE = 1;
  static readonly WIND = 2;
  static readonly RAIDEN = 3;
  static readonly SUN = 4;
  static readonly MOON = 5;
  static readonly CHAOS = 6;
  /** How many single camps there are. */
  static readonly NUM = 7;
  static readonly CAMP_NUM = Camp.NUM;
  static readonly ENUM_MAX = Camp.NUM;
  /** The first four, and the next two. */
  static readonly NORMAL = 7;
  static readonly YINYANG = 8;
  /** How many camps and groups there are. */
  static readonly ALLCAMP = 9;
  static readonly MAX = 10;

  static readonly NORMALS: readonly number[] = [Camp.WATER, Camp.FIRE, Camp.WIND, Camp.RAIDEN];
  static readonly YINYANGS: readonly number[] = [Camp.SUN, Camp.MOON];
  static readonly campArr: readonly number[] = [...Camp.NORMALS, ...Camp.YINYANGS];
  /** What lists of heroes can be narrowed down to. */
  static readonly allCampArr: readonly number[] = [Camp.ALL, ...Camp.campArr];
  static readonly specialCamp: readonly number[] = [Camp.CHAOS];

  /** The cell of three by three that shows each position of a battle: on the player's side, and on the other. */
  static readonly NORMAL_POS: readonly number[] = [5, 2, 8, 4, 1, 7, 3, 0, 6];
  static readonly MON_POS: readonly number[] = [3, 0, 6, 4, 1, 7, 5, 2, 8];

  /** Whom each camp is strong against. */
  static readonly RESTRAIN: Readonly<Record<number, number>> = {
    [Camp.WATER]: Camp.FIRE,
    [Camp.FIRE]: Camp.WIND,
    [Camp.WIND]: Camp.RAIDEN,
    [Camp.RAIDEN]: Camp.WATER,
    [Camp.SUN]: Camp.MOON,
    [Camp.MOON]: Camp.SUN,
  };

  /** Chaos is in none. */
  static groupOf(camp: number): number | undefined {
    if (Camp.NORMALS.includes(camp)) return Camp.NORMAL;
    return Camp.YINYANGS.includes(camp) ? Camp.YINYANG : undefined;
  }

  /** All that a hero of a camp counts as: one of that camp, of its group, and of any. */
  static widen(camp: number): number[] {
    return [...new Set([camp, Camp.groupOf(camp) ?? camp, Camp.ALL])];
  }
}
