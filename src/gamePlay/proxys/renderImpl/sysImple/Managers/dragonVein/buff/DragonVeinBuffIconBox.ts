import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import { DragonVeinBuffIconBoxUI } from '#ui/cells/DragonVeinBuffIconBoxUI';
import { asStatus } from './buffLooks.ts';
import { DragonVeinBuffClickPanel } from './DragonVeinBuffClickPanel.ts';

/** A buff of a mine or of an attack. A tap tells what it does. */
export class DragonVeinBuffIconBox extends DragonVeinBuffIconBoxUI<stDragonVeinBuff> {
  override onAwake(): void {
    this.on('tap', this, () => DragonVeinBuffClickPanel.getMe().open(this.dataSource!));
  }

  protected override showData(buff: stDragonVeinBuff): void {
    const { tpl, lev } = asStatus(buff);
    this.bufficon.resID = tpl.icon || '';
    this.buffLev.text = String(lev);
  }
}
