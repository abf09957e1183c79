import type { stExpeditionAdversarySimpleInfo } from '#game/kyr/netconnection/command';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { Card } from '../../card/cardBase/Card.ts';
import { cardIdOf } from '../../card/heroTables.ts';
import { HeroInsGrid } from './HeroInsGrid.ts';

/** A foe's hero, which is only looked at. */
export class HExpdTargetGrid extends HeroInsGrid {
  protected override listenToTaps(): void {}

  /** A made-up foe has monsters in the place of heroes. */
  static cardOf({ _info, robot, nowHP, maxHP }: stExpeditionAdversarySimpleInfo): Card {
    const monster = robot ? MonsterTpl.get(_info!.cardid) : null;
    const hero = monster ? { cardid: cardIdOf(monster.sign, monster.star), lev: monster.level } : _info!;
    return Object.assign(new Card(hero, null, true), { ext: { hero, hpnow: nowHP, hpMax: maxHP, hireOnlyId: 0 } });
  }
}
