/** The hosts that have a stand-in, by their names in the page's address, with the platform that each is. */
export const HOSTS = {
  app: 'QNB',
  wx: 'QNB_WX',
  qq: 'QNB_QQ',
  ks: 'QNB_KS',
  oppo: 'QNB_OPPO',
  bili: 'QNB_OPPO',
  tb: 'QNB_TB',
} as const;
export type HostName = keyof typeof HOSTS;

export const isHost = (name: string | null): name is HostName => name !== null && Object.hasOwn(HOSTS, name);
