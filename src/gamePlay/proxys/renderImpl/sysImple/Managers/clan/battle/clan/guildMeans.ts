// What the pages of the guild's affairs, and its ranking, show of its cities and its country.
import type { Image, Label } from '#engine';
import type { pbClanWarReturnClanDetail, stClanWarCountry } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SysRef } from '../../../../SysRef.ts';
import { CoinIcon } from '../../../shop/CoinIcon.ts';
import { CBTools } from '../CBTools.ts';
import type { CBCityTpl } from '../tpl/CBCityTpl.ts';
import { Stage } from '../warRules.ts';
import { type Upkeep, upkeepOf } from './upkeepRules.ts';

const CITY_TYPES = [2, 3, 4, 5, 6, 7];

export type GuildDetail = pbClanWarReturnClanDetail;

const myCities = (): CBCityTpl[] => SysRef.clanBattleManager.myCities.map(({ tpl }) => tpl);
const allCities = (): CBCityTpl[] => [...CBTools.cityTpl.values()];

/** A cell for each type of city, with how often it is among `types`, and perhaps what one costs a day. */
export function tallyOf(types: readonly number[], withUpkeep = false) {
  return CITY_TYPES.flatMap((type) => {
    const first = allCities().find((city) => city.type === type);
    if (!first) return [];
    const num = types.filter((one) => one === type).length;
    return { kind: first.typeName, res: first.smallIcon, num, val: withUpkeep ? first.maintain[1]! : 0 };
  });
}

export const myTally = (withUpkeep = false) =>
  tallyOf(
    myCities().map(({ type }) => type),
    withUpkeep,
  );

/** While cities change hands, only the server knows what is due. */
export function myUpkeep({ weihuVal }: GuildDetail): Upkeep {
  const upkeep = upkeepOf(myCities());
  const isCombat = SysRef.clanBattleManager.stage === Stage.COMBAT;
  return isCombat ? { ...upkeep, total: weihuVal } : upkeep;
}

/** Fills an `<UpkeepLine/>`. */
export function showUpkeep(view: { imgIcon: Image; labGoods1: Label; labGoods2: Label }, detail: GuildDetail): void {
  const { item, total } = myUpkeep(detail);
  view.imgIcon.visible = item !== 0;
  view.imgIcon.getScript(CoinIcon)!.itemID = item;
  view.labGoods1.text = StrTools.getCurrencyStr(Number(detail.ClanItems));
  view.labGoods2.text = StrTools.getCurrencyStr(total);
}

/** Without a country the flag is `otherwise`, or hidden. */
export function showCountry(flag: Image, name: Label, country?: stClanWarCountry | null, otherwise = ''): void {
  flag.skin = country?.clanId ? CBTools.getFlagSkin(country.cityFlag) : otherwise;
  flag.visible = flag.skin !== '';
  name.text = country?.clanId ? country.cityName : '';
}
