/*
 * Feeds godhoods to another one to raise its level, on top of the picking that DevourPanel
 * provides. This class supplies what is particular to godhoods: the ladder of levels, the
 * candidates with their grade and worth, and the request. `goal` ties the drawing and the preview
 * together, so both speak of the same level.
 */
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { shengeshengjiUI } from '#ui/shengeshengjiUI';
import { SysRef } from '../../../SysRef.ts';
import { GemPreviewPanel } from '../../gem/GemPreviewPanel.ts';
import { DevourPanel } from '../devour/DevourPanel.ts';
import type { GodHood } from './GodHood.ts';
import { GODHOOD_CALLS, GodHoodCmd } from './GodHoodCmd.ts';
import { godHoodLadder, hasNextLevel, worthOfGodHood } from './godHoodRules.ts';

/**
 * Without a template row the grade falls back to 0, so such a godhood sorts before those of higher
 * grades.
 */
const gradeOf = ({ godHoodTpl }: GodHood) => godHoodTpl?.type ?? 0;

/** Where a godhood devours others. */
export class GodHoodUpLevelPanel extends DevourPanel<shengeshengjiUI, GodHood> {
  protected readonly nounText = 1973;
  protected readonly worthOf = worthOfGodHood;
  protected readonly nameOfGrade = QualityType.getGodHoodTypeName;

  constructor() {
    super(shengeshengjiUI);
  }

  override initManager(): void {
    // Falsy once the godhood is gone or stands at its top level, where no next level is left to
    // aim for.
    this.follow(GODHOOD_CALLS, (godHood) => {
      const now = SysRef.godhoodManager.find(godHood);
      return now && hasNextLevel(now) && now;
    });
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnPrev.on('tap', this, this.preview);
  }

  protected get ladder() {
    return godHoodLadder(this._info.baseId);
  }

  /** Of one grade the plain ones first: a filter takes from the front. */
  protected get candidates(): GodHood[] {
    return SysRef.godhoodManager.bag.sort((a, b) => gradeOf(a) - gradeOf(b) || Number(a.expVal) - Number(b.expVal));
  }

  /** What the picked ones lead to, or else the next. */
  private get goal(): number {
    // At level 3, picks that still reach only 3 give 4, while picks that reach 6 give 6.
    return Math.max(this.levelReached, this.level + 1);
  }

  protected isOfGrade(fodder: GodHood, grade: number): boolean {
    return gradeOf(fodder) === grade;
  }

  protected drawGoal(): void {
    this.view.labLev2.text = this.goal;
  }

  private preview(): void {
    const { ladder, level, goal } = this;
    // Levels count from 1 and the ladder from 0, so level 3 is `ladder[2]`. Both levels must be on
    // the ladder.
    GemPreviewPanel.getMe().open({ upLevel: true, nowGemTpl: ladder[level - 1]!, newTpl: ladder[goal - 1]! });
  }

  protected send(parms: number[]): void {
    const { onlyId, curCard } = this._info;
    this.request(GodHoodCmd.REQ_GODHOOD_UPLEVEL, { onlyId, cardOnlyId: curCard, parms });
  }
}
