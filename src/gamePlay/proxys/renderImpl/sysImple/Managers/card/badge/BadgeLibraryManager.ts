/*
 * Fills a list with a sample of each badge that has a quality, ordered by type and then id, each
 * without experience or stars and beside its item name.
 */
import { modiantujianUI } from '#ui/modiantujianUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { sampleBadge } from './Badge.ts';
import { wearableRows } from './badgeRules.ts';

/** Every badge that can be worn. */
export class BadgeLibraryManager extends ManagerBase<modiantujianUI> {
  constructor() {
    super(modiantujianUI, { free: true, single: false });
  }

  override initPanel(): void {
    this.view.listFate.array = wearableRows()
      .map(({ id }) => sampleBadge(id))
      .map((icon) => ({ icon, name: icon.baseInfo!.name }));
  }
}
