import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { Id } from '#game/kyr/netconnection/Id';
import { TplTable } from '#game/resource/pattern/TplTable';
import type { CsRobotTpl } from './tpl/CsRobotTpl.ts';

export function getRobotInfo(botid: Id): CsRobotTpl | undefined {
  const row = TplTable.getTbl<CsRobotTpl>('mydb_kuafujingjirobot_tbl_utf8').peek(botid);
  if (!row) AlertBox.show('提示', `未找到机器人数据,机器人id --> ${botid}`);
  return row;
}
