import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../card/strength/Way.ts';
import { JueweiTpl } from './JueweiTpl.ts';

TplBase.registerTpl('mydb_juewei_tbl', JueweiTpl);

const ranks = TplTable.getTbl<JueweiTpl>('mydb_juewei_tbl');

export const peerageRow = (level: number): JueweiTpl | undefined => ranks.peek(level);
export const peerageRows = (): readonly JueweiTpl[] => ranks.all;

export const peerageBonus: Way = {
  name: '爵位',
  kind: AttrDisType.ALL_CARD,
  attrs: (_hero, { simpleinfo }) => (simpleinfo && peerageRow(simpleinfo.peeragelevel ?? 0)?.attrArr) ?? [],
};
