/*
 * Finds an arena robot by its id; an unknown one raises an alert and gives undefined, which
 * callers must handle.
 */
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { Id } from '#game/kyr/netconnection/Id';
import { CsRobotTpl } from './tpl/CsRobotTpl.ts';

export function getRobotInfo(botid: Id): CsRobotTpl | undefined {
  const row = CsRobotTpl.peek(botid);
  if (!row) AlertBox.show('提示', `未找到机器人数据,机器人id --> ${botid}`);
  return row;
}
