/*
 * Fills a list with the top row of each grimoire, once, in initPanel. The icons carry the negative
 * NOBODYS as onlyid, so GrimoiresTips.openItem offers no operations on them.
 */
import { modiantujianUI } from '#ui/modiantujianUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { initGrimoires, NOBODYS } from './Grimoire.ts';
import { topRows } from './grimoireRules.ts';

/** Every grimoire, at its highest level. */
export class GrimoiresLibraryManager extends ManagerBase<modiantujianUI> {
  constructor() {
    super(modiantujianUI, { free: true, single: false });
  }

  override initPanel(): void {
    this.view.listFate.array = topRows().map(({ id, level, name }) => ({
      icon: initGrimoires({ onlyid: NOBODYS, itemid: id, lv: level }),
      name,
    }));
  }
}
