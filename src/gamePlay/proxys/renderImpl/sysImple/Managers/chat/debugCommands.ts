/*
 * Splits what was typed into a name and one argument and runs the handler that a table holds under
 * that name. An unknown name does nothing.
 */
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../SysRef.ts';
import { bagCards } from '../card/bagQueries.ts';
import { CardTool } from '../card/CardTool.ts';

const HELP = [
  '引导命令-->cmd:guide 1001',
  '卡牌战力组成查询-->cmd:checkCP onlyID',
  '更新属性战斗力计算公式-->cmd:uploadAttrJS',
];

/**
 * Being a map of own entries, it finds nothing for a word like "constructor", which a plain object
 * would.
 */
const COMMANDS = new Map<string, (argument: string) => void>(
  Object.entries({
    h: () => AlertBox.show('提示', HELP.join('\n')),
    // the frame rate is always shown to developers
    showstat: () => KYRRender.displayMaster.getGameStage().toggleShowDebugTxt(),
    guide(id: string) {
      if (SysRef.guideManager.hasGuide(Number(id))) SysRef.guideManager.pushGuide(Number(id));
      else SendMsgTools.message('无法查询到对应id的引导数据');
    },
    checkCP(id: string) {
      // Compared as text, since the argument comes as typed.
      const card = bagCards().find(({ OnlyID }) => String(OnlyID) === id);
      if (card) CardTool.getInsAttrByCard(card, null, true, true);
      else SendMsgTools.message(`没有找到对应卡牌，onlyID:${id}`);
    },
    uploadAttr: async () => (await import('#gamePlay/dev/DevCmder')).DevCmder.getMe()?.makeAttrJS(),
  }),
);

/** What a developer has typed into the chat behind "cmd:". */
export function runDebugCommand(text: string): void {
  // "guide 1001 x" gives "guide" and "1001", and the rest is dropped. An empty text gives the name
  // '', which has no handler.
  const [name = '', argument = ''] = text.trim().split(/\s+/);
  COMMANDS.get(name)?.(argument);
}
