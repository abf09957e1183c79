import type { ActivityControlTpl } from '../tpl/ActivityControlTpl.ts';

/** A tab of a frame. Two events may share one. */
export interface ActTab<Module> {
  tpl: Module;
  rTpl?: Module;
}

const RIGHT_HALF = 2;

type Placed = { actControlTpl: Pick<ActivityControlTpl, 'id' | 'tabSort' | 'actTabType'> };

/** The tabs of the open events. A right half that has nobody to join is a tab by itself. */
export function tabsOf<Module extends Placed>(modules: readonly Module[]): ActTab<Module>[] {
  const tabs: ActTab<Module>[] = [];
  const sorted = modules.toSorted(
    ({ actControlTpl: a }, { actControlTpl: b }) => a.tabSort - b.tabSort || a.actTabType - b.actTabType || a.id - b.id,
  );
  for (const module of sorted) {
    const { actTabType, tabSort } = module.actControlTpl;
    const partner = actTabType === RIGHT_HALF ? tabs[tabSort - 1] : undefined;
    if (partner && !partner.rTpl) partner.rTpl = module;
    else if (actTabType >= 0 && actTabType <= RIGHT_HALF) tabs.push({ tpl: module });
  }
  return tabs;
}
