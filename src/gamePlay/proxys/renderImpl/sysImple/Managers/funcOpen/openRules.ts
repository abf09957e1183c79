import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { AutoHuntingTpl } from '../campaign/AutoHuntingTpl.ts';
import { ASKED, fallsShort, type Standing } from './conditions.ts';
import type { FuncOpenTpl } from './tpl/FuncOpenTpl.ts';

/** The last stage of the campaign that the player has won; no number until the server has told. */
export const progress = { stage: Number.NaN };

interface Rule {
  closes(row: FuncOpenTpl): boolean;
  reason(row: FuncOpenTpl): string;
  /** A shorter reason for the button that leads there. */
  label?(row: FuncOpenTpl): string;
}

const rule = (what: Standing, text: number, reached: () => number): Rule => ({
  closes: (row) => fallsShort(row, what, reached),
  reason: (row) => StrTools.toStr(text, [ASKED[what](row)]),
});

const soon: Rule = {
  closes: ({ openSoon }) => openSoon !== 0,
  reason: () => StrTools.toStr(46),
  label: () => '敬请期待',
};
const level: Rule = {
  ...rule('level', 50, () => MyLogicData.getLevel()),
  label: ({ dwOpenLevel }) => `${dwOpenLevel}级开启`,
};
const day: Rule = {
  ...rule('day', 47, () => MyLogicData.data?.openSrvDay ?? 0),
  label: ({ daysOpen }) => `开服第${daysOpen + 1}天开启`,
};
const vip: Rule = {
  ...rule('vip', 48, () => MyLogicData.VipLev),
  label: ({ reqVip }) => `${StrTools.getVIPStr(reqVip)}开启`,
};
const star = rule('maxStar', 52, () => MyLogicData.data?.maxStar ?? 0);
const stage: Rule = {
  closes: (row) => fallsShort(row, 'stage', () => progress.stage),
  reason: ({ reqStage }) => StrTools.toStr(49, [AutoHuntingTpl.get(reqStage)?.tollgateName ?? '']),
};
const tower = rule('topFloor', 1850, () => SysRef.practiceTower.topFloor);
const crystal = rule('crystalLev', 1292, () => SysRef.levCrystalManager.maxLev);

/** The first rule that closes a function gives the reason. Buttons ask fewer of them, in an order of their own. */
export const OPEN_RULES: readonly Rule[] = [
  soon,
  level,
  day,
  rule('worldLev', 51, () => MyLogicData.data?.worldLev ?? 0),
  star,
  vip,
  stage,
  rule('power', 53, () => MyLogicData.getCP()),
  tower,
  crystal,
];
export const LABEL_RULES: readonly Rule[] = [soon, day, vip, level, star, crystal, tower];
