// The ways to raise heroes beside their levels and stars: he goes as far as his means reach.

import { BlessingAction, BlessingCmd } from '#features/blessing/BlessingCmd';
import { Camp } from '#features/card/Camp';
import { CardCmd } from '#features/card/CardCmd';
import { TacticalCmd } from '#features/card/format/tactical/TacticalCmd';
import { allTactics } from '#features/card/format/tactical/tacticRules';
import { BeastOper, SacredAniCmd } from '#features/card/ScaredAni/SacredAniCmd';
import { ClanSkillCmd } from '#features/clan/skill/ClanSkillCmd';
import { JOBS, SkillOpt, SkillPage } from '#features/clan/skill/skillRules';
import { EquipSynCmd, Forging } from '#features/equip/EquipSynCmd';
import { GemCmd } from '#features/gem/GemCmd';
import { RelicCmd } from '#features/relic/RelicCmd';
import { releasedSigns } from '#features/relic/tpl/RelicTpl';
import { TalentCmd } from '#features/talent/TalentCmd';
import { TALENT_MAX_CNT, talentIds } from '#features/talent/talentRules';
import type { HeldHero } from '../../world/server/game/card/heroes.ts';
import { FunID } from '../../world/server/game/kit/index.ts';
import { talentsOf } from '../../world/server/game/talent/index.ts';
import type { Regular } from './Regular.ts';

type Raise = (me: Regular, team: readonly HeldHero[]) => void;

function gems(me: Regular, team: readonly HeldHero[]): void {
  const stones = () => (me.knows(GemCmd.MSG_BAG)?.infos ?? []).filter(({ itemcount }) => itemcount > 0);
  const levelOf = (id: number) => id % 100;
  me.ask(GemCmd.REQ_ALL_UP, { stoneIDs: stones().map(({ itemid }) => itemid) });
  for (const { cardonlyid: cardonlyId, gemstones } of team)
    for (let gemstonePos = 0; gemstonePos < 12; gemstonePos++)
      for (const { itemid: stoneId } of stones().sort((a, b) => levelOf(b.itemid) - levelOf(a.itemid)))
        if (
          levelOf(stoneId) > levelOf(gemstones[gemstonePos] ?? 0) &&
          me.pays(GemCmd.REQ_WEAR, { cardonlyId, gemstonePos, stoneId })
        )
          break;
}

const WAYS: readonly [funcId: number, raise: Raise][] = [
  [
    FunID.EQUIP_INTEN,
    (me, team) => {
      for (const { i64ItemID: oldItemOnlyId } of team.flatMap(({ equips }) => equips))
        while (me.pays(EquipSynCmd.REQ_INTEN, { etype: Forging.ET_QIANGHUA_10, oldItemOnlyId }));
    },
  ],
  [
    FunID.RELIC,
    (me) => {
      for (const index of releasedSigns())
        for (const gradetype of [RelicCmd.ACTIVE, RelicCmd.SKILL, RelicCmd.LEV])
          while (me.pays(RelicCmd.REQ_UP_RELIC, { index, gradetype }));
    },
  ],
  [
    FunID.BLESSING,
    (me) => {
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
      for (const id of talentIds())
        while (me.pays(TalentCmd.REQ_UP_STAR, { id }) || me.pays(TalentCmd.REQ_UP_LEVEL, { id }));
      const learned = talentsOf(me.player).map(({ id }) => id);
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
];

export function raiseOtherwise(me: Regular, team: readonly HeldHero[]): void {
  for (const [funcId, raise] of WAYS) if (me.isOpen(funcId)) raise(me, team);
}
