import { stage } from '#engine';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { Leader } from '#vesk/framework/Leader';
import { AT_ONCE, type TotemNotice } from '#vesk/framework/TotemNotice';
import { BytesSocket, SocketEvent } from './BytesSocket.ts';
import { numbersOf, type RequestBody, type RequestId } from './command.ts';
import { HEAD, isProbe, makeMessage, PROBE } from './frame.ts';
import { type ConnectRequest, NCNotice } from './NCNotice.ts';
import { RpcDecoderFac } from './RpcDecoderFac.ts';
import { RpcEncoderFac } from './RpcEncoderFac.ts';

const EVENT_GATE_LOGGED = 4;
const EVENT_REQ_LOGIN = 5;

/** Talks to the game server: commands go out through here, and come in as notices named by their id. */
export class NetConnectLeader extends Leader {
  private readonly socket = new BytesSocket();
  private readonly encoder = RpcEncoderFac.getIns();
  private readonly decoder = RpcDecoderFac.getIns();
  private needPreLogin = true;
  /** From each connection until the client is ready: only login commands pass. */
  private _loginState = false;
  /** Since the server has said that it is ready, until the client is: what the server sends has to wait. */
  private _pauseSendCmd = false;
  private _accumRcvCmd: [cmd: string, body: unknown][] = [];
  private _accumSndCmd: RequestBody<typeof LoginCmd.REQ_RELOGIN>[] = [];

  override getLeaderNoticeList(): string[] {
    return [NCNotice.SEND_SESSION_TO_SERVER, NCNotice.CLICENT_TRY_CONNECT];
  }

  override initializeLeader(): void {
    this.socket.on(SocketEvent.SOCKET_CONNECT, this, this.connectedNow);
    this.socket.on(SocketEvent.SOCKET_BYTES_UPDATE, this, this.receive);
    this.socket.on(SocketEvent.SOCKET_CLOSE, this, this.lost);
    this.socket.on(SocketEvent.SOCKET_IO_ERROR, this, this.lost);
  }

  override execute({ name, type, body }: TotemNotice): void {
    if (name === NCNotice.CLICENT_TRY_CONNECT) this.tryConnect(body as ConnectRequest);
    else this.checkSendSes2Srv(type as RequestId, body as RequestBody<RequestId>);
  }

  get connected(): boolean {
    return this.socket.connected;
  }

  /** How often something has come from the server. */
  get heard(): number {
    return this.socket.pulse.heard;
  }

  /** Sends a command: the one way out, for the whole client. During a login only what belongs to it passes. */
  checkSendSes2Srv<Cmd extends RequestId>(cmd: Cmd, body?: RequestBody<Cmd>): void {
    if (this._loginState && !cmd.startsWith('1.') && cmd !== LogicCmd.REQ_CLIENT_MAP_READY) return;
    if (cmd === LogicCmd.REQ_CLIENT_MAP_READY) {
      this._loginState = false;
      LoginInfo.loginOk = true;
      stage.mouseEnabled = true;
    }
    if (cmd === LoginCmd.REQ_RELOGIN && !this.connected)
      this._accumSndCmd.push(body as RequestBody<typeof LoginCmd.REQ_RELOGIN>);
    else this.sendToServer(cmd, body);
  }

  /** Leaves the line, which then isn't a lost one. */
  hangUp(): void {
    this.socket.reset();
  }

  /** Leaves the line for good. */
  removeEventListeners(): void {
    this.socket.offAll(this);
    this.hangUp();
  }

  private tryConnect({ ip, port, btNeedPreLogin }: ConnectRequest): void {
    this.send('debugInfo', `tryConnectServer:${ip}:${port}:${btNeedPreLogin}`, '', AT_ONCE);
    this.needPreLogin = btNeedPreLogin;
    this.socket.host = ip;
    this.socket.port = port;
    this.socket.secure = LoginInfo.isHttps;
    if (this.connected) this.socket.reset();
    this.socket.connect();
  }

  private connectedNow(): void {
    this._loginState = true;
    this.dropHeld();
    if (this.needPreLogin) {
      this.sendToServer(LoginCmd.REQ_PRE_LOGIN);
      this.send('throwStatistics', { event: EVENT_GATE_LOGGED });
      this.send('throwStatistics', { event: EVENT_REQ_LOGIN });
    }
    this.send('logicSocketConnected');
    for (const body of this._accumSndCmd.splice(0)) this.sendToServer(LoginCmd.REQ_RELOGIN, body);
  }

  private lost(event: unknown): void {
    this._accumRcvCmd = [];
    this.send('logicShowOffLine', event);
  }

  /** The login of a new connection must not wait until an old one is ready. */
  private dropHeld(): void {
    this._pauseSendCmd = false;
    this._accumRcvCmd = [];
  }

  private sendToServer(cmd: string, body?: unknown): void {
    const payload = this.encoder.getEncodeData(cmd, body);
    if (payload) {
      if (this.tracing) {
        const text = `sendSessionToServer,sent:${cmd} sockConnected:${this.connected}`;
        this.logger.debug(text);
        this.send('debugInfo', text, '', AT_ONCE);
      }
      this.socket.writeInSocket(makeMessage(...numbersOf(cmd), payload));
    }
    if (cmd !== LogicCmd.REQ_CLIENT_MAP_READY) return;
    this._pauseSendCmd = false;
    for (const [held, content] of this._accumRcvCmd.splice(0)) this.post(held, content);
  }

  /** Takes an inner message that has come over the line. */
  receive(message: Uint8Array): void {
    if (isProbe(message)) {
      this.socket.pulse.beat();
      this.socket.writeInSocket(PROBE);
      return;
    }
    const cmd = `${message[2]}.${message[3]}`;
    if (cmd === LogicCmd.PING) this.socket.pulse.beat();
    if (this.tracing) this.logger.debug(`recieveCmd:${cmd}`);
    const body = this.decoder.getDecodeData(cmd, message.subarray(HEAD));
    if (this.tracing) this.logger.debug(`parseCmd:${cmd}`);
    if (this._pauseSendCmd) {
      this._accumRcvCmd.push([cmd, body]);
      return;
    }
    this.post(cmd, body);
    if (cmd === LogicCmd.PING) this.sendToServer(LogicCmd.PONG, {});
    if (cmd === LogicCmd.INFO_GAME_SERVER_ENTERED) this._pauseSendCmd = true;
  }

  private post(cmd: string, body: unknown): void {
    this.send(cmd, body, NCNotice.KEY);
  }

  private get tracing(): boolean {
    return this.framework.isDebug && this.framework.cmdDebug;
  }
}
