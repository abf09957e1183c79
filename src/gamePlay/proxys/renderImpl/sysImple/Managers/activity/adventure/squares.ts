import { Square } from './AdventureCmd.ts';
import { AdventureTpl } from './AdventureTpl.ts';

const ICONS: Readonly<Record<number, string>> = {
  [Square.FIXED_REWARD]: 'img_mx',
  [Square.BATTLE]: 'img_zd',
  [Square.TREASURECHEST]: 'img_bx',
  [Square.DIAMONDS]: 'img_zs',
  [Square.DICE]: 'img_tz',
  [Square.SHOP]: 'img_sd',
};

export const ATLAS = { atlas: 'qimiaomaoxian.json' };

export const boardRows = (): readonly AdventureTpl[] => AdventureTpl.all;

/** An event's picture for its panel, or the small one for the board. */
export const getEventRes = (type: number, plain = true): string =>
  ICONS[type] ? `ui/qimiaomaoxian/${ICONS[type]}${plain ? '' : '_1'}.png` : '';

/** A parcel lies open: its square shows what it gives, the special thing last. */
export const getPrizeRes = ({ eventType, rwd }: AdventureTpl): string =>
  eventType === Square.FIXED_REWARD ? String(rwd.at(-1)?.baseInfo.icon ?? '') : '';

export const getGridRes = (type: number): string =>
  `ui/qimiaomaoxian/img_gezi${type === Square.STARTINGPOINT ? 1 : 2}.png`;

export const getDieRes = (thrown: number): string => `ui/qimiaomaoxian/img_touzi${thrown}.png`;
