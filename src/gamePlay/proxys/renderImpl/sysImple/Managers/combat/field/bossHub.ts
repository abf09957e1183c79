// The long bar of a boss, or of all foes together.
import type { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import type { zhandouUI } from '#ui/zhandouUI';
import { CardCamp } from '../../card/CardCamp.ts';
import { setHpFilter } from '../hpColour.ts';

/**
 * The head for a bar without a single boss behind it.
 */
const CROWD = '200118.png';

/**
 * Opens the bar full and without a shield. With no boss, the battle's name stands in for his.
 */
export function openBossHub(view: zhandouUI, boss: Cret | undefined, battleName: string): void {
  const kind = boss?.getTplInfo();
  view.boxBoss.visible = true;
  view.labBossName.text = kind?.name ?? battleName;
  view.imgBossJob.baseUI = true;
  view.imgBossJob.resID = kind ? CardCamp.getGridFlagRes(kind.camp) : '';
  view.imgBossHead.resID = String(kind?.icon ?? CROWD);
  view.labHp.text = '100.0%';
  view.progHP.value = 1;
  view.progHP1.value = 1;
  view.progShield.value = 0;
  setHpFilter(view.progHP1, 1);
}

export function showBossHP(view: zhandouUI, { curHP, maxHP, curShield, curEShield }: Cret, noTween: boolean): void {
  const { progHP, progHP1, progShield } = view;
  // A shield may reach beyond maxHP: 800 hit points and a shield of 400 on a maximum of 1000 make
  // 1200 the full width, so the parts take two thirds and one third. The 1 prevents a division by
  // zero.
  const full = Math.max(curHP + curShield + curEShield, maxHP, 1);
  // The colour goes by maxHP, not by the width shared with the shield.
  const ratio = maxHP ? Math.min(1, curHP / maxHP) : 0;
  progHP.tween = !noTween;
  progHP.value = curHP / full;
  progHP1.value = progHP.value;
  setHpFilter(progHP1, ratio);
  progShield.tween = !noTween;
  progShield.value = curShield / full;
  progShield.x = progHP.x + progHP.width * progHP.value;
  view.boxBoss.visible = true;
  // Cut to one decimal, not rounded: 2 of 3 gives 66.6%.
  view.labHp.text = `${maxHP ? Math.floor((curHP * 1000) / maxHP) / 10 : 0}%`;
}
