// The head that the panels of a city share.
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { guildPK15UI } from '#ui/guildPK15UI';
import { CoinIcon } from '../../../shop/CoinIcon.ts';
import { CBTools } from '../CBTools.ts';
import { CityType } from '../tpl/CBCityTpl.ts';
import { type CityEntry, holderOf } from './cityRecords.ts';
import { guildName } from './cityWords.ts';

const NOBODY_TEXT = 1822;
/** The room that the city's picture has, whatever its size on the map. */
const PICTURE = 176;

type Head = Pick<guildPK15UI, 'imgCity' | 'labCityName' | 'labCityType' | 'labClanName'>;
type Terms = Pick<
  guildPK15UI,
  'imgIcon1' | 'labCost1' | 'imgIcon2' | 'labCost2' | 'labYield' | 'listItem' | 'listBuff'
>;

export function showCityHead(view: Head, { tpl, info }: CityEntry): void {
  const holder = holderOf(info);
  view.imgCity.skin = CBTools.getSkin(tpl.icon);
  // A picture of 352 by 176 is scaled to 176 / 352 = 0.5. One of 100 by 80 would come to 1.76 and
  // is held at 1, so small pictures are not blown up.
  view.imgCity.scale = Math.min(1, PICTURE / Math.max(view.imgCity.width, view.imgCity.height));
  view.labCityName.text = tpl.name;
  view.labCityType.text = `【${tpl.typeName}】`;
  // Without a holder, which holderOf also reports for a garrison's id of -1, the fixed text stands
  // in for the guild's name.
  view.labClanName.text = holder ? guildName(holder.clanName, holder.clanId) : StrTools.toStr(NOBODY_TEXT);
}

/**
 * The pair is a coin's type and an amount. An empty list falls back to 0 for both, so the label
 * then reads 0.
 */
export function showPrice(
  icon: Terms['imgIcon1'],
  label: Terms['labCost1'],
  [coin = 0, amount = 0]: readonly number[],
): void {
  icon.getScript(CoinIcon)!.coinType = coin;
  label.text = amount;
}

/** What declaring war on it costs, and what it yields. */
export function showCityTerms(view: Terms, { tpl }: CityEntry): void {
  // Exactly one of the two lists is visible, and only that one is filled below; the hidden one
  // keeps its former rows.
  const givesBuff = tpl.type === CityType.BEACON;
  showPrice(view.imgIcon1, view.labCost1, tpl.declareWarStart);
  showPrice(view.imgIcon2, view.labCost2, tpl.declareWarTotal);
  view.labYield.text = givesBuff ? '公会增益' : '每日收益';
  view.listItem.visible = !givesBuff;
  view.listBuff.visible = givesBuff;
  if (givesBuff) view.listBuff.array = [{ buffId: tpl.buff, buffLev: 1 }];
  else view.listItem.array = tpl.cityDailyRwd;
}
