// What the endless trial and the camp trial share: one line-up that fights wave after wave.

import { ChlgCode } from '#features/combat/CombatCmd';
import { FULL_HEALTH } from '#features/EndlessPractice/EndlessCmd';
import { HeroExpdCmd } from '#features/heroExpd/HeroExpdCmd';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { shownHero } from '../card/index.ts';
import { carried, packSide, type Setup, teamSide, type Verdict, WEARY } from '../combat/index.ts';
import { type LineUpRules, teamOf, tellFullData } from '../format/index.ts';
import { type Chance, displayOf, type Player, type Zone } from '../kit/index.ts';
import { placesIn } from '../rank/index.ts';
import { hiredFor } from './support.ts';

/** A status and its level. */
export type Buff = [id: number, level: number];

export interface Run {
  /** The zone's day on which it began. It doesn't outlive the first battle of another. */
  day: number;
  /** The wave that is fought, or is next. */
  wave: number;
  /** The share of their hit points that the heroes have left, by their cells. */
  hp: Record<number, number>;
  buffs: Buff[];
  /** One of these has to be chosen before the wave. */
  offer: Buff[];
}

/** The notes of a wave's row. */
export const FOES = { foes: '#敌人|s', power: ['#战力|s', Number] } as const;

interface Pools {
  buff1: string;
  buff2: string;
  buff3: string;
}

const poolsOf = ({ buff1, buff2, buff3 }: Pools) =>
  [buff1, buff2, buff3].map((pool) => splitAsPair(pool).filter(({ type }) => type));

export const hasChoice = (row: Pools): boolean => poolsOf(row).some((pool) => pool.length);

/** One out of each pool of a wave; none that is held. */
export function drawOffer(row: Pools, chance: Chance, held: readonly Buff[] = []): Buff[] {
  return poolsOf(row).flatMap((pool) => {
    const fresh = pool.filter(({ type }) => held.every(([id]) => id !== type));
    return chance.some(fresh, Math.min(1, fresh.length)).map(({ type, value }): Buff => [type, value]);
  });
}

/** How the player is led on after a wave that he has won. */
export const goOn = ({ offer }: Run): Verdict => ({
  thecode: offer.length ? ChlgCode.EC_SUCC_BUFF : ChlgCode.EC_SUCC_NO_UI,
});

interface Trial {
  /** Its `FmtType`, `HeroListType` and `SupportFuncType`. */
  lineUp: number;
  heroList: number;
  support: number;
  runOf(player: Player): Run | undefined;
}

/** The heroes of a trial. */
export class Party {
  constructor(private readonly trial: Trial) {}

  /** Nobody is exchanged once they have set out. */
  readonly rules = {
    admits: (player) => !Object.keys(this.trial.runOf(player)?.hp ?? {}).length,
    hired: (player, lender, id) => {
      const hired = hiredFor(player, this.trial.support);
      return hired?.owner.id === lender && hired.held.cardonlyid === id ? hired : undefined;
    },
    hpOf: (player, { cell }) => Math.ceil(FULL_HEALTH * (this.trial.runOf(player)?.hp[cell] ?? 1)),
  } satisfies LineUpRules;

  /** Who can fight beside the player's own heroes, and the line-up. */
  tell(player: Player): void {
    const hired = hiredFor(player, this.trial.support);
    const entry = hired && { hero: shownHero(hired.held), hireOnlyId: hired.owner.id, hireScoreVal: hired.power };
    player.send(HeroExpdCmd.UPDATE_HEROS, {
      funcType: this.trial.heroList,
      hireHrros: entry ? [{ ...entry, hpnow: FULL_HEALTH, hpMax: FULL_HEALTH }] : [],
      hirefromplayer: hired ? [displayOf(hired.owner)] : [],
    });
    this.tellHealth(player);
  }

  tellHealth(player: Player): void {
    tellFullData(player, [this.trial.lineUp]);
  }

  /** Heroes fall, and between two waves the player may take them out of the line-up to use them up. */
  canFight(player: Player, run: Run): boolean {
    return teamOf(player, this.trial.lineUp).members.some(({ cell }) => run.hp[cell] !== 0);
  }

  /** The battle of a run's wave. */
  against(player: Player, run: Run, ins: number, wave: { foes: string; power: number }): Setup {
    const side = teamSide(teamOf(player, this.trial.lineUp));
    // a hired hero may have the id of one of the player's own, so all are known by their cells
    const fighters = side.fighters.map((fighter) => ({ ...fighter, key: undefined }));
    const left = { ...carried({ ...side, fighters }, run.hp), buffs: run.buffs };
    return { ins, left, right: packSide(ins, wave.foes, wave.power * WEARY) };
  }
}

/** Rewards everybody who has won a wave on the day that is over, there or away, for the place that he had at its end. */
export function rewardPlaces(
  zone: Zone,
  midnight: number,
  type: number,
  foughtOn: (player: Player) => number,
  reward: (player: Player, place: number) => void,
): void {
  const day = zone.dayOf(midnight - 1);
  const fighters = zone.playersSince(day).filter((player) => foughtOn(player) === day);
  if (!fighters.length) return;
  const places = zone.game.clock.asOf(midnight - 1, () => placesIn(zone, type));
  for (const player of fighters) reward(player, places(player));
}
