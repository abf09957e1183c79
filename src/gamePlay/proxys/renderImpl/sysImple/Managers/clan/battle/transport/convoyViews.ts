// What the player's own convoys and those that he raids have in common.
import type { Image, Label, ProgressBar, Sprite } from '#engine';
import type { Partly, pbSetFullDataFormation, stTransportTask } from '#game/kyr/netconnection/command';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { SysRef } from '../../../../SysRef.ts';
import type { FormatOptions } from '../../../card/format/FormatOptions.ts';
import { getTxMarkRes } from '../../../card/rarities.ts';
import type { CPBox } from '../../../rolePortrait/CPBox.ts';
import { shownHeroes } from '../city/cityTeams.ts';
import { CBTransportTpl } from '../tpl/CBTransportTpl.ts';
import { ESCORT_SIZE } from './convoyRules.ts';

export const CONVOY_HELP = 1774;
export const NO_CONVOYS_TEXT = 1845;
export const CLOCK_FORMAT = '[hh]:[mm]:[ss]';

/** A convoy as it was last told. Cells come and go, so its time is kept as a moment. */
export interface Convoy {
  task: stTransportTask;
  tpl?: CBTransportTpl;
  arrives: number;
}

export const kindOf = (id: number) => CBTransportTpl.get(id) ?? undefined;

export const toConvoy = (task: stTransportTask): Convoy => ({
  task,
  tpl: kindOf(task.nId),
  arrives: serverTime() + task.nLeftsec,
});

export const hasLeft = ({ nLeftsec, level }: stTransportTask): boolean => nLeftsec > 0 || level.length > 0;

/** The fields of `<ConvoyHead/>`, with a bar and a clock. */
interface ConvoyCell extends Sprite {
  tx: Image;
  labName: Label;
  boxCP: CPBox;
  cards: { array: readonly unknown[] };
  proVal: ProgressBar;
  time: Label;
}

export function showConvoy(cell: ConvoyCell, { task, tpl, arrives }: Convoy): void {
  const { team, nLeftsec } = task;
  cell.labName.text = tpl?.name ?? '';
  cell.tx.skin = getTxMarkRes(tpl?.quality ?? 0);
  cell.boxCP.cp = Number(team?.fightscoreval ?? 0);
  cell.cards.array = team ? escortOf(team) : [];
  cell.proVal.value = tpl && hasLeft(task) ? 1 - Math.max(0, arrives - serverTime()) / tpl.time : 0;
  TimerServer.countDown(nLeftsec && arrives, cell, cell.time, null, CLOCK_FORMAT);
}

function escortOf(team: NonNullable<stTransportTask['team']>) {
  const heroes = shownHeroes(team.cardinfos);
  for (const [i, hero] of heroes.entries()) hero.hprate = team.cardinfos[i]!.curhp;
  return Array.from({ length: ESCORT_SIZE }, (_, slot) => heroes[slot] ?? { hide: true });
}

/** Lets the player line up his own heroes, for an escort or a raid. */
export function lineUp(send: (formation: Partly<pbSetFullDataFormation>) => void, options: FormatOptions = {}): void {
  const editor = SysRef.clanBattleFormat;
  editor.openFormat({
    ...options,
    cards: SysRef.clanBattleManager.cards,
    teamMax: [ESCORT_SIZE],
    addFunc: (hero) => editor.admits(hero, ESCORT_SIZE),
    reqSaveFunc(teams) {
      const formation = editor.formationOf(teams, 1);
      if (formation) send(formation);
    },
  });
}
