/** The notices of the connection. */
export const NCNotice = {
  KEY: 'NetConnectLeader',
  /** Sends a command: its id as the type, its body as the body. */
  SEND_SESSION_TO_SERVER: 'sendSessionToServer',
  CLICENT_TRY_CONNECT: 'tryConnectServer',
} as const;

/** What "tryConnectServer" asks for. */
export interface ConnectRequest {
  ip: string;
  port: number;
  btNeedPreLogin: boolean;
}
