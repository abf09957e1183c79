import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { JueweiCmd } from '#features/juewei/JueweiCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { AnswerId, Answers, Partly, RequestId, Requests, stNoticeCode } from '#game/kyr/netconnection/command';
import { HEAD } from '#game/kyr/netconnection/frame';
import { decode, encode } from '#game/kyr/netconnection/Schemas';
import type { GameServer } from '../../world/server/game/index.ts';
import type { Line } from '../../world/server/game/Line.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { answerType, requestType, writeAnswer } from '../../world/server/game/protocol.ts';
import { addRole } from '../../world/server/game/roles.ts';

const NEWEST_ZONE = 24;

/** Tasks, achievements and the peerage go by what all features do, so these may follow any request. */
const PROGRESS: readonly AnswerId[] = [DailyTaskCmd.TASK_INFO, DailyTaskCmd.ACH_INFO, JueweiCmd.MSG_INFO];

/**
 * A player without a client: he asks in messages, and what he is told is written down.
 *
 *     const anna = new BarePlayer(bareServer());
 *     expect(anna.ask(MailCmd.REQ_GETONE_MAIL, { dwMailID: 99 })).toEqual(['8.24:2']);
 */
export class BarePlayer {
  readonly player: Player;
  /** All that he was told, the latest last. */
  readonly heard: { cmd: AnswerId; body: unknown }[] = [];

  /** Enters with the account's role, which is made if there is none. */
  constructor(game: GameServer, account = 'anna', zone = NEWEST_ZONE) {
    const id = game.zone(zone).idOf(game.roles.length + 1);
    const role =
      game.roles.find((one) => one.account === account) ??
      addRole(game.world.store, { id, account, zone, name: account, sex: 0, created: game.clock.seconds });
    const send: Line['send'] = (cmd, body) => {
      const type = answerType(cmd);
      this.heard.push({ cmd, body: type && decode(type, writeAnswer(cmd, body as object).subarray(HEAD)) });
    };
    const line = { game, login: {}, send, probe: (heard) => heard(), close() {} } as Line;
    game.welcome(line, role);
    this.player = Object.assign(line.player!, { entered: true });
  }

  /** Gives the ids of the answers, and common results as "command:code". The progress of tasks is only in `heard`. */
  ask<Cmd extends RequestId>(cmd: Cmd, body?: Partly<Requests[Cmd]>): string[] {
    const { player, heard } = this;
    const before = heard.length;
    const type = requestType(cmd);
    player.game.features.answer(player, cmd, type ? decode(type, encode(type, (body ?? {}) as object)) : null);
    const answers = heard.slice(before).filter(({ cmd }) => !PROGRESS.includes(cmd));
    return answers.map(({ cmd, body }) => {
      const result = body as stNoticeCode;
      return cmd === LogicCmd.TIP_OPER_RET ? `${result.maincmd}.${result.subcmd}:${result.code}` : cmd;
    });
  }

  last<Cmd extends AnswerId>(cmd: Cmd): Answers[Cmd] | undefined {
    return this.heard.findLast((one) => one.cmd === cmd)?.body as Answers[Cmd] | undefined;
  }

  leave(): void {
    this.player.game.left(this.player.line!);
  }
}
