import { Box, type Image, type Label, type List } from '#engine';
import { nameOf } from '../../rank/RankEntry.ts';
import { verdictOf } from '../../video/briefings.ts';
import type { SideRecord } from '../lineUps.ts';

/** One side of a battle: "card" on its "ground", "skill" or "noRelic", "cp", "state", and "name" if its layout has one. */
export class RaceBox extends Box<SideRecord | undefined> {
  protected override showData(side?: SideRecord): void {
    if (!side) return;
    const { name, cp, card, skill, won } = side;
    const caption = this.getChild<Label>('name');
    if (caption) caption.text = nameOf(name, 0);
    this.getChild<List>('ground')!.array = card.map(() => null);
    this.getChild<List>('card')!.array = card;
    this.getChild<List>('skill')!.array = skill;
    this.getChild('noRelic')!.visible = !skill.length;
    this.getChild<Label>('cp')!.text = `战力：${cp}`;
    this.getChild<Image>('state')!.skin = won === undefined ? '' : verdictOf(won);
  }
}
