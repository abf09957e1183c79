import { clock, Image } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import { StageHudUI } from '#ui/cells/StageHudUI';
import { CardCamp } from '../card/CardCamp.ts';
import { LAST_HP, setHpFilter } from './hpColour.ts';

const LINES = { least: 3, most: 20 };
/** The statuses stand in rows of so many, which pile up from the bars. */
const STATUSES = { each: 4, row: 23, bottom: -31 };

/** What stands over a fighter's head: bars, camp, level and statuses. */
export class StageHud extends StageHudUI {
  private readonly lines: Image[] = [];

  showCret(cret: Cret): void {
    this.imgCamp.baseUI = true;
    this.imgCamp.resID = CardCamp.getFlagRes(cret.getTplInfo()?.camp ?? CardCamp.CHAOS);
    this.labLev.text = cret.level + (cret.insData?.limitoverlv ?? 0);
  }

  /** Shields follow the hit points in the same bar, which then stands for more than all of those. */
  showBars({ curHP, maxHP, curShield, curEShield }: Cret, noTrail: boolean): void {
    const { progHP, progHP1, progShield, progEShield } = this;
    const full = Math.max(curHP + curShield + curEShield, maxHP, 1);
    let x = progHP.x;
    for (const [bar, amount] of [
      [progHP, curHP],
      [progShield, curShield],
      [progEShield, curEShield],
    ] as const) {
      bar.tween = !noTrail;
      bar.value = Math.min(1, amount / full);
      bar.x = x;
      x += bar.width * bar.value;
    }
    progHP1.value = progHP.value;
    setHpFilter(progHP1, curHP / maxHP);
    this.imgLast.visible = curHP / maxHP <= LAST_HP;
    this.showLines(maxHP / 4 / full);
  }

  showRage({ ragePoint, maxRagePoint }: Cret): void {
    this.progEnergy.value = maxRagePoint ? Math.min(1, ragePoint / maxRagePoint) : 0;
  }

  /** A blow may bring and take many of them: those that are left at the end of the frame are drawn. */
  showStatuses(cret?: Cret): void {
    clock.later(this, this.drawStatuses, cret);
  }

  private drawStatuses(cret?: Cret): void {
    const { listBuffs } = this;
    const groups = cret?.stateSumArr ?? [];
    listBuffs.visible = groups.length > 0;
    listBuffs.height = Math.max(1, Math.ceil(groups.length / STATUSES.each)) * STATUSES.row;
    listBuffs.y = STATUSES.bottom - listBuffs.height;
    listBuffs.array = groups;
  }

  /** A line at each quarter of the fighter's own hit points; `quarter` is its share of the bar. */
  private showLines(quarter: number): void {
    const { lines, progHP } = this;
    const count = Math.min(LINES.most, Math.max(LINES.least, Math.floor(1 / quarter) - 1));
    while (lines.length < count) {
      const line = this.imgHPBg.addChild(new Image());
      line.skin = getFullResUrl('uiAtlasClip', 'zhandou', 'img_line.png');
      line.anchorX = 0.5;
      lines.push(line);
    }
    for (const [i, line] of lines.entries()) {
      line.visible = i < count;
      line.pos(progHP.x + (i + 1) * quarter * progHP.width, progHP.y);
    }
  }
}
