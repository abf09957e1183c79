// What the features have in the frame of a hero: each tab, button and red dot is one line here.

import type { yingxiongxinxizhuUI } from '#ui/yingxiongxinxizhuUI';
import { SysRef } from '../../../SysRef.ts';
import { GlorySTRMasterManager } from '../../equip/GlorySTRMasterManager.ts';
import { skinsOf } from '../../fashion/fashionRules.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { GemEquipPanel } from '../../gem/GemEquipPanel.ts';
import { RDType } from '../../redDot/RDType.ts';
import type { Card } from '../cardBase/Card.ts';
import { CardCommentPanel } from '../comment/CardCommentPanel.ts';
import { Foreordinationpanel } from '../foreordination/Foreordinationpanel.ts';
import { FmtSumPanel } from '../format/runtime/FmtSumPanel.ts';
import { StarUp } from '../StarUp.ts';
import { CardUpStar } from '../star/CardUpStar.ts';
import { TrainPanel } from '../TrainPanel.ts';
import { CardAwakenPanel } from './CardAwakenPanel.ts';
import { CardPanel } from './CardPanel.ts';
import { hindranceOf } from './CardReborn.ts';
import { HeroTab } from './HeroPage.ts';

type Control = keyof yingxiongxinxizhuUI;
type Ask = (card: Card) => boolean;

const opened = (funcId: number) => () => SysRef.funcopenManager.sysAvailable(funcId);

export const canRise: Ask = (card) => StarUp.canUpStar(card.CardID) || StarUp.canUpPSLevel(card);

/** When a tab is there, if not always. One that has no `HeroPage` says `instead`. */
export const TABS: Record<HeroTab, { shown?: Ask; instead?(): void }> = {
  [HeroTab.LEVEL]: {},
  [HeroTab.EQUIP]: {},
  [HeroTab.STAR]: { shown: canRise },
  [HeroTab.TALENT]: {},
  [HeroTab.FATE]: { shown: opened(FunID.FATE) },
  [HeroTab.GEM]: { shown: opened(FunID.GEM) },
  [HeroTab.BADGE]: { shown: opened(FunID.BADGE) },
};

/** The ways from a hero to other windows, by their controls. One that is shut for a hero is gray, and says why at a tap. */
export const WAYS: { [Name in Control]?: { shown?: Ask; isShut?: Ask; tap(card: Card): void } } = {
  btnAwk: { shown: opened(FunID.CARD_AWAKENING), tap: (card) => CardAwakenPanel.getMe().open(card) },
  btnFashion: {
    shown: ({ Sign }) => skinsOf(Sign).length > 0,
    tap: (card) => SysRef.fashionManager.openPanel(card, () => SysRef.cardMain.refresh()),
  },
  btnTrain: { shown: opened(FunID.CARD_TRAIN), tap: (card) => TrainPanel.getMe().ask(card) },
  btnPellet: { tap: (card) => SysRef.pelletManager.openCard(card) },
  btnReborn: { isShut: (card) => hindranceOf(card) !== undefined, tap: (card) => SysRef.cardReborn.offer(card) },
  btnRecover: { tap: (card) => SysRef.cardRecoveryManager.openFor(card) },
  btnMaster: { shown: opened(FunID.STRENGTHEN_MASTER), tap: (card) => GlorySTRMasterManager.getMe().open(card) },
  btnsuming: { shown: opened(FunID.SUMING), tap: ({ Sign }) => Foreordinationpanel.getMe().openPanel(Sign) },
  btnComment: { tap: (card) => CardCommentPanel.getMe().open(card) },
  imgCamp: { tap: () => FmtSumPanel.getMe().openMe() },
};

export const DOTS: { [Name in Control]?: number } = {
  imgTipLev: RDType.TAB_CARD_LEV,
  imgTipEquip: RDType.TAB_CARD_EQUIP,
  imgTipStar: RDType.TAB_CARD_STAR,
  imgTipTalent: RDType.TAB_CARD_TALENT,
  imgTipFate: RDType.TAB_CARD_FATE,
  imgTipGem: RDType.TAB_CARD_GEM,
  imgTipWenzhang: RDType.TAB_CARD_BADGE,
  imgTipsSet: RDType.TAB_CARD_SET,
  imgTipPellet: RDType.PELLET,
  imgAwkTip: RDType.CARD_AWK_TIP,
  imgFashion: RDType.CARD_FASHION_ACT,
};

/** Whether a feature has something to do for a hero. Each also sets its own dot, if that is the hero in the frame. */
export const CHECKS: readonly Ask[] = [
  (card) => CardPanel.getMe().getTipUp(card),
  (card) => CardUpStar.getMe().checkTip(card),
  (card) => SysRef.talentManager.checkTip(card),
  (card) => SysRef.fateManager.getFateTip(card),
  (card) => SysRef.talentManager.checkRuneTip(card),
  (card) => SysRef.equipManager.checkTip(card),
  (card) => GemEquipPanel.getMe().checkTip(card),
  (card) => CardAwakenPanel.getMe().checkTips(card),
  (card) => SysRef.talentManager.checkGrimoiresTip(card),
  (card) => SysRef.badgeManager.checkTip(card),
];

/** Dots that are only set for the hero in the frame, and don't light the hero itself. */
export const SHOWN_CHECKS: readonly ((card: Card) => void)[] = [
  (card) => SysRef.fateManager.checkTip(card),
  (card) => SysRef.pelletManager.checkTips(card),
];
