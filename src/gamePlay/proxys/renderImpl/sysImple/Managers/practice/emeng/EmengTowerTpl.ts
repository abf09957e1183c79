import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { TARGET_COLUMNS } from '../PracticeTowerRwdTpl.ts';

/** A floor of the nightmare tower. Its `packs` are the two or three teams of monsters, each in pairs of an id and a position. */
export const EmengTowerTpl = new TplBase(
  'mydb_TowerEmeng_tbl',
  {
    index: '塔层数|d',
    teams: '队伍数量|d',
    model: '展示英雄|d',
    fmt1: ['阵容1|s', VCus.splitAsInts()],
    fmt2: ['阵容2|s', VCus.splitAsInts()],
    fmt3: ['阵容3|s', VCus.splitAsInts()],
    cp1: '阵容1战力|d',
    cp2: '阵容2战力|d',
    cp3: '阵容3战力|d',
    firstRwd: ['首通奖励|s', VCus.splitAsItems],
    sweepRwd: ['扫荡奖励|s', VCus.splitAsItems],
  },
  {
    postCus: ({ fmt1, fmt2, fmt3, cp1, cp2, cp3 }) => ({
      packs: [
        { monsters: fmt1, cp: cp1 },
        { monsters: fmt2, cp: cp2 },
        ...(fmt3[0]?.[0] ? [{ monsters: fmt3, cp: cp3 }] : []),
      ],
    }),
  },
);
export type EmengTowerTpl = TplRow<typeof EmengTowerTpl>;

export const EmengTowerRwdTpl = new TplBase('mydb_TowerRewardem_tbl', { index: '编号|d', ...TARGET_COLUMNS });
export type EmengTowerRwdTpl = TplRow<typeof EmengTowerRwdTpl>;
