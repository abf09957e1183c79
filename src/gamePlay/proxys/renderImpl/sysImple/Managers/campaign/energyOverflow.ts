import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { MessageBox } from '../Others/MessageBox.ts';

/** Goes on at once, unless energy for bounty orders would be lost: then the player is asked first. */
export function unlessEnergyIsLost(energy: number, question: number, goOn: () => void): void {
  const held = MyLogicData.data?.wealth.getNumByType(Coin.ENERGY) ?? 0;
  const isLost = energy > 0 && held + energy > SysRef.orderManager.MaxEnergy;
  if (isLost) MessageBox.showMsg(StrTools.formatHTMLById(question), goOn);
  else goOn();
}
