import { Global } from '#game/kyr/bootstrap/Global';
import { MiniGamePf } from './MiniGamePf.ts';

/** The two quick-game hosts: they have the whole game in one package, and their signs go by the edition. */
export abstract class QuickGamePf extends MiniGamePf {
  constructor() {
    super();
    this.reportErrors();
  }

  protected override get signedBy(): string {
    return Global.CVER;
  }

  override async loadSubpack(): Promise<void> {}
}
