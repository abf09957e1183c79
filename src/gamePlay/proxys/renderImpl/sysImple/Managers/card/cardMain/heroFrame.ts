// What all screens share that show one hero on the stone: the player's own, a preview, another player's.
import type { Image } from '#engine';
import type { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { yingxiongxinxizhuUI } from '#ui/yingxiongxinxizhuUI';
import { Framework } from '#vesk/framework/Framework';
import { CardCamp } from '../CardCamp.ts';
import { CardJob } from '../CardJob.ts';
import { CardTool } from '../CardTool.ts';
import type { Card } from '../cardBase/Card.ts';
import { getTxMarkRes } from '../rarities.ts';

type Head = Pick<yingxiongxinxizhuUI, 'imgBg' | 'labName' | 'labTitle' | 'imgJob' | 'imgTx' | 'listStar' | 'listTitle'>;

const FIRST_JOB_TEXT = 1338;
/** How wide a tab is, unless all together would be wider than there is room. */
const Tabs = { EACH: 107, ROOM: 702 } as const;
/** How far above the foot the power stands; the sheets of gems and badges are taller. */
export const PowerFoot = { USUAL: 590, TALL: 608 } as const;

/** Fills a `<HeroHead>` with its flag, and the land of a `<HeroStage>`. */
export function drawHeroHead(view: Head, flag: Image, card: Card): void {
  view.imgBg.skin = CardCamp.getCampBg(card.Camp);
  view.labName.text = Framework.getInstance().isDebug ? `${card.Name}/${card.OnlyID}` : card.Name;
  view.labTitle.text = `【${card.JobName}】`;
  flag.skin = getFullResUrl('uiACBase', CardCamp.getFlagRes(card.Camp));
  view.imgJob.skin = CardJob.getBaseIcon(card.Job);
  view.imgTx.skin = getTxMarkRes(card.Tpl.tx);
  view.listStar.dataSource = card;
  view.listTitle.array = card.Tpl.titleBg
    .filter(Boolean)
    .map((tag) => ({ skin: getFullResUrl('uiClip', 'peiyang', CardTool.getTitleBg(tag)) }));
}

export const jobDescOf = ({ Job }: Card): string => StrTools.toStr(FIRST_JOB_TEXT + Job);

/** Makes the bar as wide as the tabs that are shown. */
export function fitTabs(tabs: TabNav): void {
  const count = tabs.items.filter(({ visible }) => visible).length;
  tabs.width = Math.min(Tabs.ROOM, count * (Tabs.EACH + tabs.gap) - tabs.gap);
  tabs.refreshLabel();
}
