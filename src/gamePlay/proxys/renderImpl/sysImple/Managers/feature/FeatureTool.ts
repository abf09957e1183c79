import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import type { FeatureTpl } from './FeatureTpl.ts';

/** The looks that players can take on. */
export const FeatureTool = {
  /** The picture of a head. Who has chosen none has the first. */
  getIcon(head = 0): string {
    return QueryTools.getTpl<FeatureTpl>(head || 1, 'mydb_changeappearance_tbl')?.head || '';
  },
};
