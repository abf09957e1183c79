import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What a fate is and gives at one of its stars. */
export const FateUpStarTpl = new TplBase(
  {
    fateID: '运势id|d',
    eff: '运势特效|d',
    star: '运势星级|d',
  },
  { viceKey: 'star' },
);
export type FateUpStarTpl = TplRow<typeof FateUpStarTpl>;
