// The ways to raise heroes beside their levels and stars: he goes as far as his means reach.

import { BlessingAction, BlessingCmd } from '#features/blessing/BlessingCmd';
import { Camp } from '#features/card/Camp';
import { CardCmd, TrainOper } from '#features/card/CardCmd';
import { TacticalCmd } from '#features/card/format/tactical/TacticalCmd';
import { allTactics } from '#features/card/format/tactical/tacticRules';
import { BeastOper, SacredAniCmd } from '#features/card/ScaredAni/SacredAniCmd';
import { ClanSkillCmd } from '#features/clan/skill/ClanSkillCmd';
import { JOBS, SkillOpt, SkillPage } from '#features/clan/skill/skillRules';
import { EquipSynCmd, Forging } from '#features/equip/EquipSynCmd';
import { TOP_HEROES } from '#features/equip/resonance';
import { GemCmd } from '#features/gem/GemCmd';
import { LevCrystalCmd, PayWith } from '#features/levCrystal/LevCrystalCmd';
import { RelicCmd } from '#features/relic/RelicCmd';
import { releasedSigns } from '#features/relic/tpl/RelicTpl';
import { TalentCmd } from '#features/talent/TalentCmd';
import { TALENT_MAX_CNT, talentIds } from '#features/talent/talentRules';
import { ValhallaCmd, ValhallaOper } from '#features/valhalla/ValhallaCmd';
import { type HeldHero, heroKinds, heroStars } from '../../world/server/game/card/index.ts';
import { FunID } from '../../world/server/game/kit/index.ts';
import { talentsOf } from '../../world/server/game/talent/index.ts';
import type { Regular } from './Regular.ts';

/** The dearest last. */
const TRAINERS = [300019, 300020, 300061];

/**
 * The team comes in the order of its choosing. A way that pays hero by hero thus serves the first
 * ones while his means last.
 */
type Raise = (me: Regular, team: readonly HeldHero[]) => void;

function gems(me: Regular, team: readonly HeldHero[]): void {
  // Read again for every cell, because each stone put in changes what is left in the bag.
  const stones = () => (me.knows(GemCmd.MSG_BAG)?.infos ?? []).filter(({ itemcount }) => itemcount > 0);
  // The last two digits are the level: an id ending in 07 gives 7. An empty cell counts as 0, so a
  // stone of level 1 already beats it.
  const levelOf = (id: number) => id % 100;
  // Sent before any stone is put in, so the cells below are filled from what it leaves in the bag.
  me.ask(GemCmd.REQ_ALL_UP, { stoneIDs: stones().map(({ itemid }) => itemid) });
  // For each of the twelve cells the stones are tried from the highest level down. With a 3 in
  // place and 5, 4 and 2 in the bag, a refused 5 leads to the 4, while the 2 is not tried.
  for (const { cardonlyid: cardonlyId, gemstones } of team)
    for (let gemstonePos = 0; gemstonePos < 12; gemstonePos++)
      for (const { itemid: stoneId } of stones().sort((a, b) => levelOf(b.itemid) - levelOf(a.itemid)))
        if (
          levelOf(stoneId) > levelOf(gemstones[gemstonePos] ?? 0) &&
          me.pays(GemCmd.REQ_WEAR, { cardonlyId, gemstonePos, stoneId })
        )
          break;
}

const signOf = ({ cardid }: HeldHero) => heroStars.row(cardid).sign;

/** What a training has made worse in all he takes back. */
function train(me: Regular, team: readonly HeldHero[]): void {
  for (const cardbelongid of team.map(signOf)) {
    // The request names the kind of hero, not the single card.
    const ask = (opt: number, itemid = 0) => me.pays(CardCmd.REQ_TRAIN, { opt, cardbelongid, itemid, times: 10 });
    for (const item of TRAINERS)
      while (ask(TrainOper.TRAIN, item)) {
        // The answer to the training just paid for; it has to be read before the next request is
        // sent.
        const { bnegative, changeval } = me.knows(CardCmd.REQ_TRAIN)!;
        // A mixed result is judged by its sum: 5 and -3 make 2 and are kept, while 2 and -4 are
        // taken back, as is a sum of exactly 0. If nothing got worse, there is nothing to decide.
        if (bnegative) ask(changeval.reduce((sum, change) => sum + change, 0) > 0 ? TrainOper.KEEP : TrainOper.REVERT);
      }
    // Asked once for each hero, after all trainers have been used as far as they go.
    ask(TrainOper.BREAK_THROUGH);
  }
}

/** In each camp's cells his best heroes stand. */
function honour(me: Regular, team: readonly HeldHero[]): void {
  for (const camp of Camp.campArr) {
    const cells = () => me.knows(ValhallaCmd.MSG_INFO)!.camps[camp]!.cellnum;
    // With 3 cells open he asks for number 4. The count is read again each time, and the first
    // refusal ends it.
    while (me.pays(ValhallaCmd.REQ_OPER, { type: ValhallaOper.OPEN, camp, index: cells() + 1 }));
    const able = team.filter((hero) => heroKinds.row(signOf(hero)).camp === camp);
    // Team order decides who gets a cell; those beyond the number of open cells go without. Cells
    // count from 1, the array from 0.
    able.slice(0, cells()).forEach(({ cardonlyid: onlyid }, i) => {
      me.ask(ValhallaCmd.REQ_OPER, { type: ValhallaOper.SET, camp, index: i + 1, onlyid });
    });
  }
}

/** The crystal lends those of his further teams the level of his first. */
function resonate(me: Regular, team: readonly HeldHero[]): void {
  const slots = () => me.knows(LevCrystalCmd.UPDATE_CRYSTAL_INFO)!.slotInfo;
  // True only if no slot is empty, so a new one is opened only when it is needed.
  const isFull = () => slots().every(({ cardInfo }) => cardInfo);
  const opens = (fromType: number) => me.pays(LevCrystalCmd.REQ_OPEN_SLOT, { fromType });
  me.ask(LevCrystalCmd.REQ_CRYSTAL_INFO);
  while (me.pays(LevCrystalCmd.REQ_USE_STONE));
  // The first TOP_HEROES of the team are left out. The slice is a copy, so sorting it does not
  // disturb the team's order, and the lowest come first because they gain most.
  for (const { cardonlyid, lev } of team.slice(TOP_HEROES).sort((a, b) => a.lev - b.lev)) {
    // Once a hero is level with the first, all after him are too, so the loop can end. The item is
    // tried before the coin, and if neither opens a slot there is no room for anyone else.
    if (lev >= team[0]!.lev || (isFull() && !opens(PayWith.ITEM) && !opens(PayWith.COIN))) break;
    // Looked up after the opening, so that a slot just gained is found.
    const cellIndex = slots().find(({ cardInfo }) => !cardInfo)!.index;
    me.ask(LevCrystalCmd.REQ_ADD_CARD, { cellIndex, cardonlyid });
  }
}

const WAYS: readonly [funcId: number, raise: Raise][] = [
  [
    FunID.EQUIP_INTEN,
    (me, team) => {
      // Each piece is taken as far as his means go before the next has its turn, hero by hero.
      for (const { i64ItemID: oldItemOnlyId } of team.flatMap(({ equips }) => equips))
        while (me.pays(EquipSynCmd.REQ_INTEN, { etype: Forging.ET_QIANGHUA_10, oldItemOnlyId }));
    },
  ],
  [
    FunID.RELIC,
    (me) => {
      // For each relic the three grades follow in this order, each until a step is not paid for.
      for (const index of releasedSigns())
        for (const gradetype of [RelicCmd.ACTIVE, RelicCmd.SKILL, RelicCmd.LEV])
          while (me.pays(RelicCmd.REQ_UP_RELIC, { index, gradetype }));
    },
  ],
  [
    FunID.BLESSING,
    (me) => {
      // Each action is asked for once, with no loop that depends on payment.
      for (const action of Object.values(BlessingAction)) me.ask(BlessingCmd.REQ_OPER, { action });
    },
  ],
  [
    FunID.SACRED_ANI,
    (me) => {
      for (const camptype of Camp.campArr)
        while (me.pays(SacredAniCmd.REQ_OPER, { opttype: BeastOper.WORSHIP, camptype }));
    },
  ],
  [
    FunID.TALENT,
    (me, team) => {
      // A star is tried first and a level only if that fails; after each success the star has its
      // turn again. The loop ends when neither can be paid for.
      for (const id of talentIds())
        while (me.pays(TalentCmd.REQ_UP_STAR, { id }) || me.pays(TalentCmd.REQ_UP_LEVEL, { id }));
      // Read after the upgrades, so that talents gained by them can be put on.
      const learned = talentsOf(me.player).map(({ id }) => id);
      // Only empty sites are filled. The talents are offered one by one until an answer brings a
      // card update; if none does, the site stays empty.
      for (const { cardonlyid: only_id, talents } of team)
        for (let site = 0; site < TALENT_MAX_CNT; site++)
          if (!talents[site])
            learned.some((talent_id) =>
              me.ask(TalentCmd.REQ_TALENT_ON, { only_id, talent_id, site }).includes(CardCmd.MSG_CARD_UPDATE),
            );
    },
  ],
  [
    FunID.TACTICAL,
    (me) => {
      // As with talents, the star goes before the level and is tried again after each level
      // gained.
      for (const id of allTactics().keys())
        while (
          me.pays(TacticalCmd.REQ_ZHENFA_UPSTAR, { ids: [id] }) ||
          me.pays(TacticalCmd.REQ_ZHENFA_UPLEVEL, { ids: [id] })
        );
    },
  ],
  [
    FunID.CLAN,
    (me) => {
      for (const jobtype of JOBS)
        while (
          me.pays(ClanSkillCmd.REQ_OPERATE, { clanskilltype: SkillPage.BASE, jobtype, opttype: SkillOpt.UPGRADE })
        );
    },
  ],
  [FunID.GEM, gems],
  [
    FunID.CARD_AWAKENING,
    (me, team) => {
      for (const belongType of team.map(signOf)) while (me.pays(CardCmd.REQ_CARD_AWAKE, { belongType }));
    },
  ],
  [FunID.CARD_TRAIN, train],
  [FunID.VALHALLA, honour],
  [FunID.LEV_CRYSTAL, resonate],
];

export function raiseOtherwise(me: Regular, team: readonly HeldHero[]): void {
  // The ways run in the order of the list, so those further down get what the earlier ones have
  // left over.
  for (const [funcId, raise] of WAYS) if (me.isOpen(funcId)) raise(me, team);
}
