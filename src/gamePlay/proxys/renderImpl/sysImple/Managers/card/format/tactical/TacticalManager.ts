/*
 * Keeps the tactics that the server says the player owns, and lists them together with those still
 * to be unlocked. Each data message goes into tacticalInfo first; then the attribute provider, the
 * two open tips, the dots and the pages are brought up to date from it. Others read through
 * entryOf, advanced and rowInUse, which join the server's info with the table rows. An entry
 * without info is a tactic that isn't owned.
 */
import type { pbSyancZhenfaData, stZhenfa } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhenfa1UI } from '#ui/zhenfa1UI';
import { SysRef } from '../../../../SysRef.ts';
import { SpecialAttrPanel } from '../../../attr/SpecialAttrPanel.ts';
import { FunID } from '../../../funcOpen/FunID.ts';
import { ManagerBase } from '../../../ManagerBase.ts';
import { IntroPanel } from '../../../Others/IntroPanel.ts';
import { RDBinder } from '../../../redDot/RDBinder.ts';
import { ThronePage } from '../../../yingxiongwangzuo/YingXiongWangZuo.ts';
import { AttrProviders } from '../../AttrProviders.ts';
import { TacticalCmd } from './TacticalCmd.ts';
import { TacticalTip } from './TacticalTip.ts';
import { TacticalUpLevel } from './TacticalUpLevel.ts';
import { TacticalWearPanel } from './TacticalWearPanel.ts';
import { canStarUp } from './tacticCosts.ts';
import {
  allTactics,
  attrsOfTactics,
  byWorth,
  rowInUse,
  type TacticEntry,
  tacticBonus,
  tacticRow,
} from './tacticRules.ts';
import type { TacticalTpl } from './tpl/TacticalTpl.ts';

const HELP = 2014;
/** Life, attack, defence and speed, before any percentage. */
const BASE_ATTRS = [5, 6, 7, 8];
/** What each tab shows; the first, all of them. */
const QUALITY_TABS = [undefined, 3, 2, 1];

/** The advanced tactics that the player owns, and their page at the throne. */
export class TacticalManager extends ManagerBase<zhenfa1UI> {
  /** By id. */
  readonly tacticalInfo = new Map<number, stZhenfa>();

  constructor() {
    super(zhenfa1UI, { atlas: 'zhandou.json', funcId: FunID.TACTICAL });
  }

  override initManager(): void {
    SysRef.yingxiongwangzuo.addPage(this, ThronePage.TACTICS);
    this.listen(TacticalCmd.MSG_ZHENFA_DATA, this.tacticalUpData);
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.checkTip);
    // Unowned tactics count too, since advanced() lists them and their first star is what unlocks
    // them.
    RDBinder.watch(
      this,
      ThronePage.TACTICS.dot,
      () => SysRef.funcopenManager.sysAvailable(FunID.TACTICAL) && this.advanced().some(canStarUp),
    );
  }

  // ---- what others ask ----

  /** Every tactic's rows, by id and star. */
  get tacticalTpls() {
    return allTactics();
  }

  get owned(): stZhenfa[] {
    // A new array, so a caller may sort it without harm to the map; the infos in it are the same
    // objects.
    return [...this.tacticalInfo.values()];
  }

  /** The row by which a line-up of the player's stands in a tactic. */
  rowInUse(id: number): TacticalTpl | undefined {
    return rowInUse(id, this.owned);
  }

  entryOf(id: number): TacticEntry | undefined {
    const info = this.tacticalInfo.get(id);
    // A tactic that isn't owned is shown by its row for star 1. The result is undefined when the
    // table has no row for that star.
    const tpl = tacticRow(id, info?.star ?? 1);
    return tpl && { info, tpl };
  }

  /** Those of a tab of qualities, the best first. */
  advanced(tab = 0): TacticEntry[] {
    // Ids without a row drop out through the empty array. On tab 0 the wanted quality is
    // undefined, so each quality is compared with itself and passes; tab 1 lets only quality 3
    // through. Equal worth puts the higher id first. The array is new at each call, so callers may
    // sort it in place.
    return [...allTactics().keys()]
      .flatMap((id) => this.entryOf(id) ?? [])
      .filter(({ tpl }) => tpl.quality === (QUALITY_TABS[tab] ?? tpl.quality))
      .sort((a, b) => byWorth(a, b) || b.tpl.id - a.tpl.id);
  }

  /** What they give every hero. */
  getAttrsByID(): AttrEntry[] {
    return attrsOfTactics(this.owned);
  }

  // ---- what it hears ----

  private tacticalUpData({ infos }: pbSyancZhenfaData): void {
    // Lays the new infos over the old by id and removes none, so a tactic that the message leaves
    // out stays owned. This has to come first: the lines below read the map through owned and
    // entryOf.
    for (const info of infos) this.tacticalInfo.set(info.id, info);
    AttrProviders.setOwned(tacticBonus, { zhenfa: this.owned });
    TacticalTip.getMe().followTactic();
    TacticalUpLevel.getMe().followTactic();
    this.checkTip();
  }

  private checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
    // The picker lists the same entries on its advanced tab, so it has to follow.
    TacticalWearPanel.getMe().redraw();
  }

  // ---- the page ----

  override initPanel(): void {
    const { view } = this;
    view.tabBelong.on('change', this, () => {
      this.draw();
      // Another tab is another list, so it starts from the top again.
      view.listTactical.scrollTo(0);
    });
    view.btnAttr.on('tap', this, () => SpecialAttrPanel.getMe().open({ attr: this.getAttrsByID() }));
    view.btnTips.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
  }

  override preOpen(): void {
    this.view.tabBelong.selectedIndex = 0;
  }

  override draw(): void {
    const { view } = this;
    const sums = AttrType.arr2Dic(this.getAttrsByID());
    const canUnLock = (entry: TacticEntry) => Number(!entry.info && canStarUp(entry));
    // A type that no owned tactic gives shows 0, so the four rows stay in place.
    view.listAttrs.array = BASE_ATTRS.map((type) => ({ type, value: sums[type] ?? 0 }));
    // Brings tactics that can be unlocked now to the front. The sort is stable, so within both
    // groups the order of advanced() holds.
    view.listTactical.array = this.advanced(view.tabBelong.selectedIndex).sort((a, b) => canUnLock(b) - canUnLock(a));
  }
}
