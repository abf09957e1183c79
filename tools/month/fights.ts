// Wherever he can get further by fighting, and what is swept from then on.

import { ArenaCmd, QueryType } from '#features/arena/ArenaCmd';
import { AdventureOptType } from '#features/campaign/CampaignCmd';
import { ClanBossCmd } from '#features/clan/boss/ClanBossCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { DailyInsCmd } from '#features/dailyIns/DailyInsCmd';
import { dungeonsOf } from '#features/dailyIns/dailyInsRules';
import { EndlessCmd } from '#features/EndlessPractice/EndlessCmd';
import { EleInsCmd, EleInsOper } from '#features/eleIns/EleInsCmd';
import { GemInfoType, GemInsCmd } from '#features/gemIns/GemInsCmd';
import { PracticeTowerCmd, PracticeType } from '#features/practice/PracticeTowerCmd';
import { dailyDungeons } from '../../world/server/game/dailyIns.ts';
import { realmFloors } from '../../world/server/game/eleIns.ts';
import { FunID } from '../../world/server/game/kit/index.ts';
import type { Regular } from './Regular.ts';

/** The free ones of a day. */
const ARENA_FIGHTS = 5;

/** Goes on with the campaign until he loses. Tells whether he got further. */
export function fightOn(me: Regular): boolean {
  let won = 0;
  // Ends on a lost fight as well as on one that does not come about.
  while (me.fight(CombatCmd.REQ_CHLG_OPER, { opttype: AdventureOptType.AOT_ELITEFIGHT })) won++;
  return won > 0;
}

function dailyDungeonsOf(me: Regular): void {
  // Worked out again on each call, since every won fight changes what has been passed.
  const dungeons = () => dungeonsOf(dailyDungeons.all, me.knows(DailyInsCmd.MSG_INFO)!.datas, 0);
  for (const { first } of dungeons()) {
    // Finds the same dungeon again by the identity of its first row, not by its place in the list.
    const now = () => dungeons().find((one) => one.first === first)!;
    // Having passed 3 he fights level 4; a win moves passed on, and the next round asks for level
    // 5.
    while (me.fight(DailyInsCmd.REQ_CHLG, { nType: first.type, nLevel: now().passed + 1 }));
    // Read after the climb, so that the sweep goes to the highest level passed today. All free
    // turns go into one request, and none is sent if either number is 0.
    const { passed, free } = now();
    if (passed && free) me.ask(DailyInsCmd.REQ_CHLG, { nType: first.type, nLevel: passed, num: free });
  }
}

function tower(me: Regular): void {
  const ask = (querytype: number, parm1 = 0) => me.ask(PracticeTowerCmd.REQ_INFO, { querytype, parm1 });
  // top() relies on this answer, so it has to be asked for before the first reading.
  ask(PracticeType.PRACTICE_UI);
  const top = () => me.knows(PracticeTowerCmd.RET_INFO_UI)!.topfloor;
  // The outcome of the fight is not looked at: the page is asked for again, and only a higher top
  // floor leads to another round. The -1 lets somebody on floor 0 begin.
  for (let before = -1; before < top(); ) {
    before = top();
    me.fight(PracticeTowerCmd.REQ_INFO, { querytype: PracticeType.PRACTICE_CHA_REQ, parm1: before + 1 });
    ask(PracticeType.PRACTICE_UI);
  }
  // Without a single cleared floor there is nothing to sweep, and the loop does not start.
  for (let i = 0; i < 3 && top(); i++) ask(PracticeType.REQ_WIPE, top());
  // One reward for each full ten floors: at floor 37 the limit is 3.7, so 1, 2 and 3 are asked
  // for; below 10 none is.
  for (let i = 1; i <= top() / 10; i++) ask(PracticeType.REQ_RWD, i);
}

function elementRealm(me: Regular): void {
  for (const type of [1, 2, 3, 4]) {
    const floors = realmFloors.all.filter((floor) => floor.type === type);
    // The count of cleared floors also serves as an index. With 2 cleared, floors[2] is the third
    // and next to fight, and floors[1] is the last one cleared.
    const cleared = () =>
      me.knows(EleInsCmd.MSG_INFO)!.details.find(({ instype }) => instype === type)?.details.length ?? 0;
    // Stops at a loss, or when the index runs past the last floor of this type.
    while (
      floors[cleared()] &&
      me.fight(EleInsCmd.REQUEST, { emVal: EleInsOper.EV_FIGHT, parm1: floors[cleared()]!.id })
    );
    if (cleared()) me.ask(EleInsCmd.REQUEST, { emVal: EleInsOper.EV_QUICK, parm1: floors[cleared() - 1]!.id });
  }
}

function gemDungeon(me: Regular): void {
  // A loss ends only its own chapter, and the next one is still tried. A fight that does not come
  // about is not a loss, so the loop moves on to the next pass.
  for (let chapter = 1; chapter <= 12; chapter++)
    for (let pass = 1; pass <= 10; pass++)
      if (me.fight(GemInsCmd.REQ_OPER, { opttype: GemInfoType.FIGHT, param1: chapter, param2: pass }) === false) break;
  me.ask(GemInsCmd.REQ_OPER, { opttype: GemInfoType.WIPE });
}

function endless(me: Regular): void {
  me.ask(EndlessCmd.REQ_CHALLENGE);
  // The buff is chosen before each fight, the first included, which is why the test stands at the
  // end.
  do {
    me.ask(EndlessCmd.RET_BUFF_LIST);
    // He takes the first one offered; if there is none, he goes in without choosing.
    const buffid = me.knows(EndlessCmd.RET_BUFF_LIST)?.buff[0]?.itemid;
    if (buffid) me.ask(EndlessCmd.CHOOSE_BUFF, { buffid });
  } while (me.fight(EndlessCmd.REQ_ENTER));
}

/**
 * They are gone through from top to bottom, each only if its function is open to him.
 */
const LADDERS: readonly [funcId: number, fight: (me: Regular) => void][] = [
  [FunID.DAILYINS, dailyDungeonsOf],
  [FunID.PRACTICE_TOWER, tower],
  [FunID.ELEINS, elementRealm],
  [FunID.GEM_INS, gemDungeon],
  [FunID.ENDLESS_PRACTICE, endless],
  [FunID.ARENA, arena],
  [
    FunID.CLAN_BOSS,
    (me) => {
      // Only a fight that does not come about ends this; after a lost one he goes in again.
      while (me.fight(ClanBossCmd.REQ_CHLG, { battle: true }) !== undefined);
    },
  ],
];

/** He takes on the weakest of the five. */
function arena(me: Regular): void {
  for (let i = 0; i < ARENA_FIGHTS; i++) {
    // The list is asked for before each fight, so the choice is made among the targets of the
    // moment.
    me.ask(ArenaCmd.REQ_ARENA_INFO, { querytype: QueryType.REQ_UI_INFO });
    // Sorting a copy leaves the told list in its own order. If it is empty, this turn passes
    // without a fight.
    const [target] = me
      .knows(ArenaCmd.RET_ARENA_INFO)!
      .targets.toSorted((a, b) => Number(a.fightscore) - Number(b.fightscore));
    if (target)
      me.fight(ArenaCmd.REQ_ARENA_INFO, { querytype: QueryType.REQ_FIGHT, onlyid: target.onlyid, parm1: target.botid });
  }
}

/** Once a day, when all else is done. */
export function climb(me: Regular): void {
  for (const [funcId, fight] of LADDERS) if (me.isOpen(funcId)) fight(me);
}
