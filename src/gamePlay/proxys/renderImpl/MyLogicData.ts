/*
 * Reads the logic data that KYRRender holds anew at each access, so a replaced data object or role
 * shows at once. What is stored here is the highest combat power alone. Changes of the combat
 * power go through `setCP`, which also tells the listeners.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { Data } from '#gamePlay/proxys/logicImpl/Data';
import type { Role } from '#gamePlay/proxys/logicImpl/Role';

/** The player's own data, for whoever shows it. Before there is any, everything is 0 or empty. */
export class MyLogicData {
  private static _maxCp = 0;

  static get data(): Data | null {
    return KYRRender.logicData as Data | null;
  }

  static get role(): Role | undefined {
    return MyLogicData.data?.mainRole;
  }

  static get name(): string {
    return LoginInfo.loginRole;
  }

  static get sex(): number {
    return MyLogicData.role?.feature.Feature.sex ?? 0;
  }

  static get VipLev(): number {
    return MyLogicData.role?.feature.btVipLev ?? 0;
  }

  static get guildName(): string {
    return MyLogicData.role?.feature.szGuildName ?? '';
  }

  static get MyGold(): number {
    return MyLogicData.data?.wealth.gold ?? 0;
  }

  /** The player's diamonds. */
  static totalYB(): number {
    return MyLogicData.data?.wealth.yb ?? 0;
  }

  static getLevel(): number {
    return MyLogicData.role?.level ?? 0;
  }

  /** The combat power. */
  static getCP(): number {
    return MyLogicData.role?.cp ?? 0;
  }

  /**
   * Without a role, or with an unchanged value, no notice goes out. The role is changed before the
   * two notices, so whoever calls `getCP` on hearing them gets the new value. `maxCp` isn't
   * touched here.
   */
  static setCP(cp: number): void {
    const { role } = MyLogicData;
    if (!role || cp === role.cp) return;
    role.cp = cp;
    KYRRender._this.logicCommandHandler(UINotice.MASTER_ABILITY_CHANGE);
    KYRRender._this.logicCommandHandler(UINotice.MASTER_CP_CHANGE, { cp });
  }

  /** The highest combat power so far. */
  static get maxCp(): number {
    return MyLogicData._maxCp;
  }
  /**
   * A lower value is ignored: with 500 stored, setting 300 leaves 500.
   */
  static set maxCp(cp: number) {
    MyLogicData._maxCp = Math.max(MyLogicData._maxCp, cp);
  }
}
