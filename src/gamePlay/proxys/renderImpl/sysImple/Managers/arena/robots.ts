// Opponents that no player stands behind.
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { ArenaRobotTpl } from './tpl/ArenaRobotTpl.ts';

/**
 * Undefined for an unknown id; `tell` decides whether the player gets a message about it.
 */
export function getRobot(id: Id, tell = true): ArenaRobotTpl | undefined {
  const row = ArenaRobotTpl.peek(id);
  if (!row && tell) SendMsgTools.message('未找到机器人数据');
  return row;
}

/**
 * An unknown robot raises an alert with its id and yields an empty string, so callers always get a
 * string.
 */
export function getBotIcon(robot: number): string {
  const row = ArenaRobotTpl.get(robot);
  if (!row) AlertBox.show('提示', `机器人id->${robot}`);
  return row ? FeatureTool.getIcon(row.head) : '';
}
