// Who keeps the teams of a row of the overview, and who edits them.
import type { pbFullDataFormationTeam } from '#game/kyr/netconnection/command';
import type { TableSkill } from '#game/resource/pattern/itemLists';
import { SysRef } from '../../SysRef.ts';
import { getCard } from '../card/bagQueries.ts';
import { Card } from '../card/cardBase/Card.ts';
import { openCampaignTeams } from '../card/format/campaignTeams.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { powerOnCell } from '../card/format/powerOnCell.ts';
import { relicSkill } from '../card/format/relics.ts';
import { type PlainTeam, type StoredTeam, toStoredTeam } from '../card/format/teams.ts';
import { CsArenaChaPanel } from '../csArena/CsArenaChaPanel.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { LadderOrderPanel } from '../ladder/LadderOrderPanel.ts';
import { FormationKind, type FormationTpl } from './FormationTpl.ts';

/** A team as a row shows it. */
export interface ShownTeam {
  cards: Card[];
  skills: (TableSkill | null)[];
  power: number;
}

interface Keeper {
  teamOf(index: number, attacks: boolean): ShownTeam | undefined;
  edit(attacks: boolean): void;
  /** Who then edits them. */
  editor: 'specialFormat' | 'summitFormatManager';
  /** Asks the server how its teams stand. */
  ask?(): void;
}

/** Without a power, it is what its heroes have now. */
function ownTeam(team?: StoredTeam, power?: number): ShownTeam | undefined {
  if (!team) return undefined;
  const tactic = SysRef.tacticalManager.rowInUse(team.zhenfatype);
  const members = team.infos.flatMap(({ oCardonlyid, cardonlyid, postype }) => {
    const card = getCard(oCardonlyid ?? cardonlyid);
    return card ? { card, postype } : [];
  });
  return {
    cards: members.map(({ card }) => card),
    skills: team.godweapon.map(relicSkill),
    power: power ?? members.reduce((sum, { card, postype }) => sum + powerOnCell(card, tactic, postype), 0),
  };
}

function storedTeam(type: number): ShownTeam | undefined {
  const store = SysRef.cardFormatManager;
  return ownTeam(store.getFmtByType(type)[0], store.getCP(type));
}

const attackTeam = (team?: PlainTeam) => team && ownTeam(toStoredTeam(team), Number(team.fightscore ?? 0));

/** A defence stays as it was when it was saved. */
function defenceTeam(team?: pbFullDataFormationTeam): ShownTeam | undefined {
  if (!team) return undefined;
  const { cardinfos, godweapons, fightscoreval } = team;
  return {
    cards: cardinfos.flatMap(({ cardinfo }) => (cardinfo?.cardonlyid ? new Card(cardinfo) : [])),
    skills: [godweapons?.pos1, godweapons?.pos2, godweapons?.pos3].map(relicSkill),
    power: Number(fightscoreval),
  };
}

const ladder = () => SysRef.ladderManager;
const arena = () => SysRef.csArenaManager;
const championship = () => SysRef.csChapionManager;

/** By their function. */
const KEEPERS: Readonly<Record<number, Keeper>> = {
  [FunID.ADVENTURE]: {
    teamOf: (index) => storedTeam(FmtType.HUNT_NORMAL[index]!),
    edit: () => openCampaignTeams(),
    editor: 'summitFormatManager',
  },
  [FunID.LADDER]: {
    teamOf: (index, attacks) =>
      attacks ? attackTeam(ladder().attackTeams[index]) : defenceTeam(ladder().emenyTeams[index]),
    edit: (attacks) => (attacks ? LadderOrderPanel.getMe().openAttackFmt() : ladder().openDefendFmt()),
    editor: 'specialFormat',
    ask: () => ladder().reqMainUI(),
  },
  [FunID.CS_ARENA]: {
    teamOf: (index, attacks) =>
      attacks ? attackTeam(arena().attackTeams[index]) : defenceTeam(arena().enemyTeams[index]),
    edit: (attacks) => (attacks ? CsArenaChaPanel.getMe().openAttackFmt() : arena().openDefendFmt()),
    editor: 'summitFormatManager',
    ask: () => arena().reqUIInfo(),
  },
  [FunID.CS_CHAPION]: {
    teamOf(index) {
      const team = championship().emenyTeams[index];
      return team && ownTeam(toStoredTeam(team));
    },
    edit: () => championship().openFmt(),
    editor: 'specialFormat',
    ask: () => championship().checkFormat(),
  },
};

export function askKeepers(): void {
  for (const [funID, { ask }] of Object.entries(KEEPERS))
    if (SysRef.funcopenManager.sysAvailable(Number(funID))) ask?.();
}

export function teamInRow({ id, type, fmtType, funID }: FormationTpl, index: number): ShownTeam | undefined {
  if (type === FormationKind.PRESET) return ownTeam(SysRef.formation.getFmt(id).teaminfo);
  return fmtType === FmtType.NONE ? KEEPERS[funID]?.teamOf(index, type === FormationKind.ATTACK) : storedTeam(fmtType);
}

/** Opens the editor of a row, on the team that the player sees in it. */
export function editRow({ id, type, fmtType, funID }: FormationTpl): void {
  if (type === FormationKind.PRESET) SysRef.formatManager.openPreset(id);
  else if (fmtType !== FmtType.NONE) SysRef.cardFormatManager.openID(fmtType);
  else if (KEEPERS[funID]) {
    KEEPERS[funID].edit(type === FormationKind.ATTACK);
    SysRef[KEEPERS[funID].editor].turnTo(SysRef.formation.shownTeams.get(id) ?? 0);
  }
}
