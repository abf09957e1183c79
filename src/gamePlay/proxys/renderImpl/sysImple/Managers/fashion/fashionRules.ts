// A skin belongs to a kind of hero: all of a sign wear the same.
import type { stBaseItemInfo } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { Fashiontpl } from '#game/resource/pattern/Fashiontpl';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Owner, Way } from '../card/strength/Way.ts';
import '#game/resource/pattern/Fashiontpl';
import { FashionUpgradeTpl } from './FashionUpgradeTpl.ts';

export const skinRow = (skinId: number): Fashiontpl | undefined => Fashiontpl.peek(skinId);
export const skinsOf = (sign: number): Fashiontpl[] => Fashiontpl.all.filter((skin) => skin.sign === sign);

/** Level 1 comes first, so a skin's level is the place of its next. */
export const skinLevels = (skinId: number): readonly FashionUpgradeTpl[] => FashionUpgradeTpl.peek(skinId) ?? [];

const lookUp = (list: readonly stBaseItemInfo[] | undefined, id: number) =>
  list?.find(({ itemid }) => itemid === id)?.itemcount ?? 0;

/** 0 for a hero's own look. */
export const wornSkinOf = ({ fashions }: Owner, sign: number): number => lookUp(fashions, sign);
export const levelOfSkin = ({ fashionlevs }: Owner, skinId: number): number => lookUp(fashionlevs, skinId);

export const attrsOfSkin = ({ id, relattrs }: Fashiontpl, level: number): AttrEntry[] =>
  AttrType.combineAttrs(relattrs, skinLevels(id)[level - 1]?.attr ?? []);

export const skinBonus: Way = {
  name: '皮肤',
  kind: AttrDisType.CARD_BASE,
  attrs({ sign }, owner) {
    const skin = skinRow(wornSkinOf(owner, sign));
    return skin ? attrsOfSkin(skin, levelOfSkin(owner, skin.id)) : [];
  },
};
