import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { Framework } from '#vesk/framework/Framework';
import type { BundleTable } from '#vesk/framework/FrameworkEnvConfiger';

/** The framework of the game: every launch argument is there as a property, "system." before its name. */
export class WebGameRuntime extends Framework {
  protected override initializeFramework(table: BundleTable): void {
    this.setProperties(LaunchConfig.args, 'system.');
    LoginInfo.varsiontype = this.getProperty('system.versiontype') as string | undefined;
    super.initializeFramework(table);
  }
}
