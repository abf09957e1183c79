/** The hosts that the client runs in. */
export class PlatForm {
  static readonly QNB = 'QNB';
  static readonly QNB_H5 = 'QNB_H5';
  static readonly QNB_WX = 'QNB_WX';
  static readonly QNB_QQ = 'QNB_QQ';
  static readonly QNB_HW = 'QNB_HW';
  static readonly QNB_OPPO = 'QNB_OPPO';
  static readonly QNB_TB = 'QNB_TB';
  static readonly QNB_KS = 'QNB_KS';

  /** The one that it runs in now, as the launch arguments name it. */
  static curPF = 'NONE';
}
