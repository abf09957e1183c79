/*
 * Shows one master at a time, chosen by tab: the level reached, the next goal, the attribute gains
 * and the things that count. Types 1 to 6 take their members from the hero given to open(), while
 * the star chart belongs to the player and has a page selector of its own. preOpen() prepares the
 * tabs and pages, draw() derives everything from the two selected indices, and goRaise() leads to
 * the place where the chosen kind is raised.
 */
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { rongyao1UI } from '#ui/rongyao1UI';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { HeroTab } from '../card/cardMain/HeroPage.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { astralRow } from '../xingpan/chartRules.ts';
import { risesOf } from './display.ts';
import { EquipTool } from './EquipTool.ts';
import { EquipType } from './EquipType.ts';
import { FAMILIES, type Member, masterStep, membersOf } from './masterRules.ts';
import { isOpen } from './prices.ts';

/** In the order of their types, which begin with 1. */
const TITLES = ['装备大师', '等级大师', '强化大师', '铭刻大师', '神魂大师', '宝石大师', '星盘大师'];
/**
 * The tab bar takes its natural width up to ROOM. With a gap of 10, four tabs need 4 * 130 - 10 =
 * 510, while five would need 640 and are held at 638.
 */
const Tabs = { EACH: 120, ROOM: 638 } as const;
const ListTop = { USUAL: 500, BELOW_PAGES: 596 } as const;

/** The player's star chart, page by page: what lies in each slot, and its level. */
const starChart = (): Member[][] =>
  SysRef.xingpanManager.totalPage.map(({ slots }) =>
    slots.map(({ astralid }) =>
      astralid ? { item: { dwBaseID: astralid }, value: astralRow(astralid)?.lev ?? 0 } : { value: 0 },
    ),
  );

/** The masters of a hero: how far each has come, what the next level brings, and which things count for it. */
export class GlorySTRMasterManager extends ManagerBase<rongyao1UI> {
  private card!: Card;

  constructor() {
    super(rongyao1UI, { free: true });
  }

  override initManager(): void {
    this.listen(ItemCmd.EQUIP_UPDATE, this.redraw);
  }

  open(card: Card): void {
    this.card = card;
    this.openMe();
  }

  private get strengthenType(): number {
    // Types are numbered from 1 and tabs from 0, so the tabs must keep the order of the types and
    // of TITLES.
    return this.view.tabMaster.selectedIndex + 1;
  }

  override initPanel(): void {
    const { tabMaster, tabPage } = this.view;
    tabMaster.on('change', this, () => {
      // The page goes back to the first before the redraw, so the chart doesn't open on a page
      // chosen earlier.
      tabPage.selectedIndex = 0;
      this.redraw();
    });
    tabPage.on('change', this, this.redraw);
  }

  override preOpen(): void {
    const { tabMaster, tabPage } = this.view;
    for (const [i, tab] of tabMaster.items.entries()) {
      // The star chart takes its function id from FunID, the others from FAMILIES. A tab without
      // an id is always visible.
      const funcId = i + 1 === EquipType.XINGPAN ? FunID.XINGPAN : FAMILIES[i + 1]!.funcId;
      tab.visible = !funcId || isOpen(funcId);
    }
    const count = tabMaster.items.filter(({ visible }) => visible).length;
    tabMaster.width = Math.min(Tabs.ROOM, count * (Tabs.EACH + tabMaster.gap) - tabMaster.gap);
    tabPage.labels = starChart()
      .map((_, i) => i + 1)
      .join(',');
    tabMaster.selectedIndex = 0;
  }

  override draw(): void {
    const { view, card, strengthenType: type } = this;
    const isChart = type === EquipType.XINGPAN;
    // A selectedIndex of -1, when no page is selected, counts as the first page.
    const page = Math.max(0, view.tabPage.selectedIndex);
    const members = isChart ? (starChart()[page] ?? []) : membersOf(type, card.hero);
    // The weakest member decides: values 5, 3 and 4 give 3. Math.min() of nothing is Infinity,
    // hence the 0 for a page without members.
    const least = members.length ? Math.min(...members.map(({ value }) => value)) : 0;
    const { reached, next } = isChart
      ? masterStep(type, least, page + 1)
      : masterStep(type, EquipTool.getStrengthenMasterMinLevelByType(card, type));

    view.labTitle.text = view.labName.text = TITLES[type - 1]!;
    view.labNowLevel.text = String(reached?.level ?? 0);
    view.labNextLevel.visible = view.imgNextArrow.visible = next !== undefined;
    view.labNextLevel.text = String(next?.level ?? '');
    view.labDesc.text = reached?.desc ?? '尚未激活';
    view.labGoal.text = next ? `下一级：${next.desc}` : '';
    view.listAttr.array = risesOf(reached?.attr ?? [], next?.attr);
    view.tabPage.visible = isChart && members.length > 0;
    view.listEquip.top = view.tabPage.visible ? ListTop.BELOW_PAGES : ListTop.USUAL;
    view.listEquip.array = members.map(({ item, value }) => ({
      itemInfo: item && { ...item, dwBaseId: item.dwBaseID, dwCount: 1 },
      value,
      go: () => this.goRaise(type),
    }));
  }

  private goRaise(type: number): void {
    this.closeMe();
    if (type === EquipType.XINGPAN) SysRef.xingpanManager.openIndex(this.view.tabPage.selectedIndex);
    else if (type === EquipType.FATE_LEVEL) SysRef.cardMain.openTab(HeroTab.FATE);
    else if (type === EquipType.GEM_LEVEL) SysRef.cardMain.openTab(HeroTab.GEM);
    else SysRef.equipManager.showKind(type !== EquipType.NORMAL_ORDER);
  }
}
