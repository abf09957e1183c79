import { ChapionEvent, type ChapionShipCmd, Phase } from '#features/chapionship/ChapionShipCmd';
import { isRunning } from '#features/chapionship/chapionRules';
import { ChatCmd } from '#features/chat/ChatCmd';
import type { CsChapionCmd } from '#features/csChapion/CsChapionCmd';
import { hasBlocked } from '../friend/relations.ts';
import { skipTime } from '../GMTool.ts';
import { type Feature, isOpen, MINUTE, type Player } from '../kit/index.ts';
import { betOf } from './bets.ts';
import type { Moment } from './Calendar.ts';
import { callsFor } from './stands.ts';
import { featuredOf, matchesOf, type Tournament } from './Tournament.ts';

/** Only who is there as a phase begins is called to it. */
const NEWS_FOR = MINUTE;

/** Those of a championship's commands whose messages read the same in both. */
export type Commands = Pick<
  typeof ChapionShipCmd | typeof CsChapionCmd,
  'MSG_DATA' | 'MSG_RECORD' | 'MSG_GROUP' | 'MSG_DAZEN' | 'MSG_QUIZ' | 'MSG_QUIZ_LOG' | 'MSG_QUIZ_DATA' | 'MSG_STATE'
>;

/** Tells who is there how a tournament goes on, and has its seasons played. */
export abstract class Herald {
  /** The phase of which each was last told. */
  private readonly told = new WeakMap<Player, Moment>();
  /** For whom there may be seasons to play. They wait until he is in, and come one by one: a login takes no longer for them. */
  private readonly behind = new WeakSet<Player>();
  /** When a client that has heard of the opening asks by itself how it stands, whether or not anybody looks at it. */
  protected readonly called = new WeakMap<Player, number>();
  /** Until when each has listened to the stands. */
  private readonly heard = new WeakMap<Player, number>();

  constructor(
    readonly tournament: Tournament,
    protected readonly cmd: Commands,
  ) {}

  /** What a feature needs beside its requests. */
  get upkeep(): Feature {
    const { tournament } = this;
    const { title, funcId } = tournament.rules;
    return {
      after: ['arena', 'format', 'mail'],
      enter: (player) => {
        tournament.attend(player);
        this.behind.add(player);
        this.tellPhase(player);
      },
      meanwhile: (player) => this.follow(player),
      veteran(player) {
        tournament.entryOf(player).since = 0;
      },
      deeds: {
        reachedLevel: (player) => {
          if (player.entered && tournament.entryOf(player).since === null && isOpen(player, funcId))
            this.tellPhase(player);
        },
      },
      wishes: {
        [`${title}/跳到下一阶段` as const]: {
          hint: '无需参数',
          grant({ zone, now }: Player) {
            const { until, opening } = tournament.momentOf(zone);
            skipTime(zone.game, (until || opening) - now);
          },
        },
      },
    };
  }

  /** The season has opened or ended, or the player has come. */
  protected tellOpening(_player: Player, _moment: Moment): void {}

  private tellPhase(player: Player, before?: Moment): void {
    const { tournament } = this;
    const moment = tournament.momentOf(player.zone);
    const hasAccess = isOpen(player, tournament.rules.funcId);
    this.told.set(player, moment);
    if (hasAccess) tournament.admit(player);
    if (before?.opening !== moment.opening || isRunning(before.stage) !== isRunning(moment.stage)) {
      this.tellOpening(player, moment);
    }
    if (hasAccess) this.tellMain(player);
  }

  private follow(player: Player): void {
    const { tournament, behind } = this;
    const moment = tournament.momentOf(player.zone);
    this.listen(player, moment);
    const before = this.told.get(player);
    const isNew = !before || keyOf(before) !== keyOf(moment);
    if (!isNew && !behind.has(player)) return;
    if (isNew) tournament.attend(player);
    // for somebody who has never looked in, a season's rounds can wait until he does, or until it ends
    const hasPlayed = tournament.goOn(player.zone, tournament.entryOf(player).follows);
    if (hasPlayed) behind.add(player);
    else behind.delete(player);
    if (isNew || hasPlayed) this.tellPhase(player, before);
    const itemid = isNew && eventOf(moment);
    if (itemid && player.now < moment.since + NEWS_FOR && isOpen(player, this.tournament.rules.funcId)) {
      player.send(this.cmd.MSG_STATE, { _info: { itemid, itemcount: moment.until - player.now } });
    }
  }

  /** Who follows a championship hears the stands while a match is at stake. */
  protected listen(player: Player, { latest, phase, since, index }: Moment): void {
    const { tournament, heard } = this;
    if ((phase !== Phase.BET && phase !== Phase.FIGHT) || !tournament.entryOf(player).follows) return;
    const { began, rounds } = tournament.seasonOf(player.zone);
    const match = began === latest && featuredOf(rounds[index]);
    // the rounds before may still have to be played, and what is called meanwhile isn't to be missed
    if (!match) return;
    const from = Math.max(since, heard.get(player) ?? 0);
    const lines = callsFor(tournament.zonesOf(player.zone), match, phase, from);
    heard.set(player, player.now);
    for (const line of lines) {
      if (!hasBlocked(player, line.dwSrcOnlyId!))
        player.send(ChatCmd.MSG_CHAT_INFO, { ...line, btChatType: tournament.rules.channel });
    }
  }

  protected tellMain(player: Player): void {
    const { tournament } = this;
    const { zone, id, now } = player;
    const { season: seasionBeginsec, latest, stage, round, index, phase, until, opening } = tournament.momentOf(zone);
    const season = tournament.seasonOf(zone);
    const isLatest = season.began === latest;
    if (opening > now) this.called.set(player, opening);
    player.send(this.cmd.MSG_DATA, {
      ullOnlyId: id,
      actstage: stage,
      roundval: round,
      roundstage: phase,
      timeval: until && until - now,
      canbattle: tournament.takesPart(player),
      theCoutdownVal: Math.max(0, opening - now),
      mytopstate: isLatest ? matchesOf(season, id).at(-1)?.stage : 0,
      hadGuess: isLatest && betOf(featuredOf(season.rounds[index]), player) !== undefined,
      ...(tournament.rules.acrossZones && { opentime: opening, seasionBeginsec }),
    });
  }
}

const keyOf = ({ season, stage, index, phase }: Moment) => [season, stage, index, phase].join();

/** Not every preparation is worth a call: only that which begins a stage. */
function eventOf({ phase, index, round }: Moment): number {
  if (phase === Phase.BET) return ChapionEvent.ET_GUESS;
  if (phase !== Phase.PREPARE || round > 1) return ChapionEvent.ET_NONE;
  return index ? ChapionEvent.ET_PREPARE : ChapionEvent.ET_OPEN;
}
