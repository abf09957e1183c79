import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { wenzhangshengjiUI } from '#ui/wenzhangshengjiUI';
import { SysRef } from '../../../SysRef.ts';
import { riseRows } from '../../attr/riseRows.ts';
import { DevourPanel } from '../devour/DevourPanel.ts';
import type { Badge } from './Badge.ts';
import { BadgeCmd } from './BadgeCmd.ts';
import { badgeLadder, hasNextLevel, worthOfBadge } from './badgeRules.ts';

/** How far the fodder begins below the top, to leave room for the attributes. */
const FODDER_TOP = 278;

/** Where a badge devours others. */
export class BadgeUpLevelPanel extends DevourPanel<wenzhangshengjiUI, Badge> {
  protected readonly nounText = 2069;
  protected readonly worthOf = worthOfBadge;

  constructor() {
    super(wenzhangshengjiUI);
  }

  override initManager(): void {
    this.follow(BadgeCmd.UPDATA_BADGE, (badge) => {
      const now = SysRef.badgeManager.find(badge);
      return now && hasNextLevel(now) && now;
    });
  }

  override initPanel(): void {
    super.initPanel();
    this.view.boxFodder.top = FODDER_TOP;
  }

  protected get ladder() {
    return badgeLadder(this._info.baseId);
  }

  /** Of one kind the plain ones first: a filter takes from the front. */
  protected get candidates(): Badge[] {
    return SysRef.badgeManager.badgeBagArr.toSorted((a, b) => a.baseId - b.baseId || worthOfBadge(a) - worthOfBadge(b));
  }

  /** Mere material goes with the lowest, whatever its quality. */
  protected isOfGrade({ baseInfo, badgeTpl }: Badge, quality: number): boolean {
    return baseInfo!.quality === quality || (quality === QualityType.NONE && !badgeTpl?.quality);
  }

  protected nameOfGrade(quality: number): string {
    return QualityType.getName2(quality) || '材料';
  }

  protected drawGoal(reached: number): void {
    const { view, ladder, level } = this;
    view.labLev2.text = reached;
    const rows = riseRows(ladder[level - 1]!.attr, ladder[reached - 1]!.attr);
    view.listAttr1.array = rows.filter(({ now, next }) => now !== next.text);
  }

  protected send(parms: number[]): void {
    const { cardOnlyId } = SysRef.badgeManager;
    this.request(BadgeCmd.REQ_DADGE_UPLEVEL, { onlyId: this._info.onlyId, cardOnlyId, parms });
  }
}
