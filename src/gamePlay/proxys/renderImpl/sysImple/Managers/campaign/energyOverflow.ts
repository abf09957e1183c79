import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { AdvCmd, AdvType } from '../Others/AdvCmd.ts';
import { MessageBox } from '../Others/MessageBox.ts';

/** He is about to get some, be it from the chest or by a quick battle. */
const isComing = () =>
  SysRef.campaign.isOnItsWay(CombatCmd.REQ_CHLG_OPER) ||
  SysRef.adManager.isOnItsWay(AdvCmd.REQ_COMPLETE_AD, { ntype: AdvType.AFK_RWD });

/**
 * Goes on at once, unless energy for bounty orders would be lost: then the player is asked first. What is on its way to him
 * leaves less room for more, and the chest empty: until it is there, nothing comes of his tap.
 */
export function unlessEnergyIsLost(energy: number, question: number, goOn: () => void): void {
  if (isComing()) return;
  const held = MyLogicData.data?.wealth.getNumByType(Coin.ENERGY) ?? 0;
  const isLost = energy > 0 && held + energy > SysRef.orderManager.MaxEnergy;
  if (isLost) MessageBox.showMsg(StrTools.formatHTMLById(question), goOn);
  else goOn();
}
