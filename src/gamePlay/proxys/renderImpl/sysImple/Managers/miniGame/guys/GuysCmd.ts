/** Notices within the client: the runner never speaks to the server. */
export const GuysCmd = {
  /** A level was won. */
  REQ_INFO: '28.148',
  MSG_INFO: '28.149',
} as const;

export interface WonLevel {
  level: number;
  errcode: number;
}
