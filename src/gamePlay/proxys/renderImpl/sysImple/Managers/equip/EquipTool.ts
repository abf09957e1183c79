import type { stSingleCardInfo } from '#game/kyr/netconnection/command';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { AttrProviders } from '../card/AttrProviders.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { EquipType } from './EquipType.ts';
import { inscriptionRow, masterRows, strengthenRow, upgradeRow } from './equipTables.ts';
import { baseAttrs, inscriptionAttrs, scoreOf, strengthenAttrs } from './gearRules.ts';
import { masterValue } from './masterRules.ts';
import { type Piece, pieceOf } from './pieces.ts';
import { type Lent, lentBy, type SharedKind, TOP_HEROES } from './resonance.ts';

/** What marks the grades, from the lowest; their files have these names. */
const GRADES = [
  '',
  'sbtn_n',
  'stbn_r',
  'stbn_sr',
  'stbn_ssr',
  'sbtn_ssr1',
  'sbtn_ssr+',
  'sbtn_ssrc',
  'sbtn_ur+',
  'sbtn_mr',
  'sbtn_mr+',
];
/** The numbers of the pictures of the empty glory slots. */
const SLOT_PICTURES = [3, 1, 7, 6, 5, 2];

let topHeroes: readonly stSingleCardInfo[] = [];

/** What other features ask about equipment, under one name. */
export const EquipTool = {
  /** A new piece of a kind. */
  genEquipInfo: (id: number): Piece | null => (id ? pieceOf({ dwBaseID: id }) : null),
  getEquipCp: (item?: Item | null): number => (item?.equipInfo ? scoreOf({ ...item, dwBaseID: item.dwBaseId }) : 0),

  getGloryStrengthenTpl: strengthenRow,
  getEquipLevelTpl: upgradeRow,
  getGloryInscriptionTpl: inscriptionRow,
  getStrengthenMasterTpl: masterRows,
  getBaseAttrByEquip: baseAttrs,
  getStrengthenAttrByEquip: strengthenAttrs,
  getInscriptionAttrByEquip: inscriptionAttrs,

  getStrengthenMasterMinLevelByType: (card: Card | undefined, type: number): number =>
    card ? masterValue(type, card.hero, card.Data.playerInfo ?? AttrProviders.getOwned()) : 0,

  /** The picture of a grade of glory equipment, or of a godhood. */
  getGloryGradedRes: (grade: number): string => (grade === 0 ? '' : `${GRADES[grade] ?? 'sbtn_n'}.png`),

  getGloryIconByPos(slot: number): string {
    const picture = SLOT_PICTURES[slot - EquipType.GLORY_WEP];
    return picture ? `img_zb (${picture}).png` : '';
  },

  /** The crystal says who its top heroes are. Too few of them change nothing. */
  refreshEcEquips({ heros }: { heros: readonly stSingleCardInfo[] }): void {
    if (heros.length >= TOP_HEROES) topHeroes = heros;
  },

  /** What a hero in the crystal may borrow for a slot. */
  getEcEquips: <Kind extends SharedKind>(kind: Kind, slot: number): Lent<Kind>[] => lentBy(topHeroes, kind, slot),
};
