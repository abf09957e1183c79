// Who keeps the teams of a row of the overview, and who edits them.
import type { pbFullDataFormationTeam } from '#game/kyr/netconnection/command';
import type { TableSkill } from '#game/resource/pattern/itemLists';
import { SysRef } from '../../SysRef.ts';
import { getCard } from '../card/bagQueries.ts';
import { Card } from '../card/cardBase/Card.ts';
import { openCampaignTeams } from '../card/format/campaignTeams.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { relicSkill } from '../card/format/relics.ts';
import { teamPower } from '../card/format/teamPower.ts';
import { type FullDataTeam, type PlainTeam, toStoredTeam } from '../card/format/teams.ts';
import { CsArenaChaPanel } from '../csArena/CsArenaChaPanel.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { LadderOrderPanel } from '../ladder/LadderOrderPanel.ts';
import { FormationKind, type FormationTpl } from './FormationTpl.ts';

/** A team as a row shows it. */
interface ShownTeam {
  cards: Card[];
  /**
   * FormationCell reads these by relic slot, so an empty slot has to stay as null and not be left
   * out.
   */
  skills: (TableSkill | null)[];
  power: number;
}

interface Keeper {
  /**
   * The index is that of the row's tab, and attacks is true for a row of the kind ATTACK.
   * Undefined means that no such team is known, and the row then shows no cards and a power of 0.
   */
  teamOf(index: number, attacks: boolean): ShownTeam | undefined;
  edit(attacks: boolean): void;
  /** Who then edits them. */
  editor: 'specialFormat' | 'summitFormatManager';
  /** Asks the server how its teams stand. */
  ask?(): void;
}

/** One that fights with what its heroes have now. */
function ownTeam(team?: PlainTeam | FullDataTeam): ShownTeam | undefined {
  // Callers index their arrays without a check, so a team that isn't there arrives here as
  // undefined and is passed on as such.
  if (!team) return undefined;
  const { infos, godweapon, zhenfatype } = toStoredTeam(team);
  // A member whose card the player no longer has is dropped. The cell is kept beside each card
  // because teamPower needs both.
  const members = infos.flatMap(({ oCardonlyid, cardonlyid, postype: cell }) => {
    const card = getCard(oCardonlyid ?? cardonlyid);
    return card ? { card, cell } : [];
  });
  // The power is worked out from the cards and the tactic as they are now, so it moves with every
  // change to them. That is why the page is redrawn when heroes change.
  return {
    cards: members.map(({ card }) => card),
    skills: godweapon.map(relicSkill),
    power: teamPower(members, SysRef.tacticalManager.rowInUse(zhenfatype)),
  };
}

/**
 * A type may hold several teams; a row shows the first.
 */
const storedTeam = (type: number) => ownTeam(SysRef.cardFormatManager.getFmtByType(type)[0]);

/** A defence stays as it was when it was saved. */
function defenceTeam(team?: pbFullDataFormationTeam): ShownTeam | undefined {
  if (!team) return undefined;
  const { cardinfos, godweapons, fightscoreval } = team;
  // The cards are built from the saved data and not looked up among the player's own, and the
  // power is the saved number. Entries without a card or with an id of 0 are skipped.
  return {
    cards: cardinfos.flatMap(({ cardinfo }) => (cardinfo?.cardonlyid ? new Card(cardinfo) : [])),
    skills: [godweapons?.pos1, godweapons?.pos2, godweapons?.pos3].map(relicSkill),
    power: Number(fightscoreval),
  };
}

/**
 * Functions and not constants, so that the managers are looked up at each use and needn't exist
 * when this module loads.
 */
const ladder = () => SysRef.ladderManager;
const arena = () => SysRef.csArenaManager;
const championship = () => SysRef.csChapionManager;

/** By their function. */
const KEEPERS: Readonly<Record<number, Keeper>> = {
  [FunID.ADVENTURE]: {
    // Each index has a type of its own in the store, so there is nothing to ask the server for and
    // no ask below.
    teamOf: (index) => storedTeam(FmtType.HUNT_NORMAL[index]!),
    edit: () => openCampaignTeams(),
    editor: 'summitFormatManager',
  },
  [FunID.LADDER]: {
    // An attack is reckoned from the present heroes, a defence is shown as saved.
    teamOf: (index, attacks) =>
      attacks ? ownTeam(ladder().attackTeams[index]) : defenceTeam(ladder().emenyTeams[index]),
    edit: (attacks) => (attacks ? LadderOrderPanel.getMe().openAttackFmt() : ladder().openDefendFmt()),
    editor: 'specialFormat',
    ask: () => ladder().reqMainUI(),
  },
  [FunID.CS_ARENA]: {
    teamOf: (index, attacks) =>
      attacks ? ownTeam(arena().attackTeams[index]) : defenceTeam(arena().enemyTeams[index]),
    edit: (attacks) => (attacks ? CsArenaChaPanel.getMe().openAttackFmt() : arena().openDefendFmt()),
    editor: 'summitFormatManager',
    ask: () => arena().reqUIInfo(),
  },
  [FunID.CS_CHAPION]: {
    // It makes no difference between attack and defence, and its teams go through ownTeam, so
    // their power follows the present heroes.
    teamOf: (index) => ownTeam(championship().emenyTeams[index]),
    edit: () => championship().openFmt(),
    editor: 'specialFormat',
    ask: () => championship().askTeams(),
  },
};

export function askKeepers(): void {
  // The keys of an object are strings, hence the conversion. Features that aren't open yet are not
  // asked.
  for (const funID of Object.keys(KEEPERS).map(Number))
    if (SysRef.funcopenManager.sysAvailable(funID)) askKeeper(funID);
}

/**
 * Does nothing for a function without a keeper, or for a keeper that has nothing to ask, such as
 * ADVENTURE.
 */
export const askKeeper = (funID: number): void => KEEPERS[funID]?.ask?.();

export function teamInRow({ id, type, fmtType, funID }: FormationTpl, index: number): ShownTeam | undefined {
  // The kind is checked first, because a preset is found by the row's id, whatever its fmtType
  // says.
  if (type === FormationKind.PRESET) return ownTeam(SysRef.formation.getFmt(id).teaminfo);
  return fmtType === FmtType.NONE ? KEEPERS[funID]?.teamOf(index, type === FormationKind.ATTACK) : storedTeam(fmtType);
}

/** Opens the editor of a row, on the team that the player sees in it. */
export function editRow({ id, type, fmtType, funID }: FormationTpl): void {
  // The same three cases as in teamInRow, in the same order; the two have to agree, or a tap would
  // open another team than the one shown.
  if (type === FormationKind.PRESET) SysRef.formatManager.openPreset(id);
  else if (fmtType !== FmtType.NONE) SysRef.cardFormatManager.openID(fmtType);
  else if (KEEPERS[funID]) {
    const { edit, editor, ask } = KEEPERS[funID];
    // The editor has to be opened before it can be turned to a team. The index is read when this
    // runs, which may be after a wait, and is 0 for a row that hasn't been shown.
    const open = () => {
      edit(type === FormationKind.ATTACK);
      SysRef[editor].turnTo(SysRef.formation.shownTeams.get(id) ?? 0);
    };
    // Teams that come from the server may not be there yet, so whenTold holds the opening back
    // until they are.
    if (ask) SysRef.formation.whenTold(funID, open);
    else open();
  }
}
