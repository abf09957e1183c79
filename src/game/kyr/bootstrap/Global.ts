/** Which client this is. */
export class Global {
  static readonly CVER_INTERNAL = 'CHANGYONG';
  /** Purchases of this edition go to the test payment. */
  static readonly CVER_GOOGLE = 'GOOGLE';
  static readonly clientVer = 53;
  /** The edition. The platform takes it from the launch arguments. */
  static CVER = Global.CVER_INTERNAL;
  /** The address with which the player came, as the platform's login wants it. */
  static URL_VAL = '';
}
