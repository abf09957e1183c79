import { Box, type ProgressBar } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { Card } from '../card/cardBase/Card.ts';
import type { CardGrid } from '../card/runtime/CardGrid.ts';

const NO_CARD = 1285;
const FULL_LIFE = 10_000;

/** A hero, a cell whose hero is a secret, or one that is to look empty. */
export type GridEntry = Card | { sec: true } | { hide: true } | null | undefined;

const heroOf = (entry: GridEntry) => (entry && 'CardID' in entry ? entry : undefined);

/** A cell of somebody's line-up: the hero in "card", and if its layout has them, the marks "hide" and "wtf" and the bar "progHP". */
export class FmtGrid extends Box<GridEntry> {
  override onAwake(): void {
    this.on('tap', this, () => heroOf(this.dataSource)?.isRobot && SendMsgTools.msgByID(NO_CARD));
  }

  protected override showData(entry: GridEntry): void {
    const hero = heroOf(entry);
    const card = this.getChild<CardGrid>('card')!;
    card.dataSource = hero;
    // what strengthens somebody else's heroes isn't known here
    card.mouseEnabled = Boolean(hero?.OnlyID) && !hero?.isOthers && !hero?.isRobot;
    for (const mark of [this.getChild('hide'), this.getChild('wtf')]) {
      if (mark) mark.visible = Boolean(entry && 'sec' in entry);
    }
    const bar = this.getChild<ProgressBar>('progHP');
    if (!bar) return;
    bar.visible = hero !== undefined;
    bar.value = Math.min(1, (hero?.ext?.hprate ?? hero?.hprate ?? 0) / FULL_LIFE);
    card.gray = bar.value === 0;
  }
}
