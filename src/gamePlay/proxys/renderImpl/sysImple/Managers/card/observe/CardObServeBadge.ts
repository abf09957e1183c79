/*
 * Shows an observed hero's badges through the shared badge sheet. It joins the observing frame
 * from its own initManager, and names no controls for the owner.
 */
import { wenzhangUI } from '#ui/wenzhangUI';
import { SysRef } from '../../../SysRef.ts';
import { drawBadgeSheet, wireBadgeSheet } from '../badge/badgeSheet.ts';
import { HeroTab } from '../cardMain/HeroPage.ts';
import { ObservePage } from './ObservePage.ts';

/** The badges of an observed hero. */
export class CardObServeBadge extends ObservePage<wenzhangUI> {
  constructor() {
    super(wenzhangUI, HeroTab.BADGE);
  }

  override initManager(): void {
    this.joinFrame(SysRef.cardObServeMain);
  }

  protected forOwner() {
    return [];
  }

  override initPanel(): void {
    // Passed as a function, so a tap finds the hero observed at that moment.
    wireBadgeSheet(this.view, this, () => this.card);
  }

  override draw(): void {
    drawBadgeSheet(this.view, this.card);
  }
}
