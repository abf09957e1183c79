/*
 * Shows each side's relics in their slots and keeps track of which one is due. Placing them fills
 * the grids, makes the side's box visible and records each `tmpid` with its slot; later lookups
 * and turn changes rest on that, so it has to come before the first round begins. From then on the
 * start of a round and the end of a relic's action both move the turn through `setEnergy`, which
 * redraws the list and fades the grids.
 */
import type { pbCardObjOnMap } from '#game/kyr/netconnection/command';
import type { SkAnimation } from '#gamePlay/proxys/avatarImpl/animation/SkAnimation';
import type { zhandouUI } from '#ui/zhandouUI';
import type { RelicGrid } from '../../relic/runtime/RelicGrid.ts';
import { getRelicTpl } from '../../relic/tpl/RelicTpl.ts';
import { CombatCardType, CombatConst, Side } from '../CombatConst.ts';
import { skillRow } from '../skillRows.ts';
import type { Battle } from './Battle.ts';

const { RELIC_NUM } = CombatConst;
/**
 * No slot is ever -1, so the first `setEnergy` of a side always gets past its check for an
 * unchanged turn.
 */
const NOBODY = -1;
const FADE = 150;
/** Over the heads of the farthest row, or beside them. */
const HEIGHT = { usual: 336, low: 410 };

function partsOf(view: zhandouUI, side: 'My' | 'Foe') {
  const grids: RelicGrid[] = [view[`box${side}Relic0`], view[`box${side}Relic1`], view[`box${side}Relic2`]];
  /** The `energy` is the place whose turn is next. */
  return { box: view[`box${side}Relic`], list: view[`list${side}Skill`], grids, energy: NOBODY };
}
type RelicSide = ReturnType<typeof partsOf>;

/** The relics of both sides. Each has every third round; only the one whose turn is next floats over the field. */
export class Relics {
  private readonly sides: readonly [RelicSide, RelicSide];
  private readonly places = new Map<number, { side: RelicSide; slot: number }>();

  constructor(private readonly battle: Battle) {
    this.sides = [partsOf(battle.view, 'My'), partsOf(battle.view, 'Foe')];
  }

  isRelic(tmpid: number): boolean {
    return this.places.has(tmpid);
  }

  getRelicModel(tmpid: number): SkAnimation | null {
    const place = this.places.get(tmpid);
    return place?.side.grids[place.slot]?.eff ?? null;
  }

  place(): void {
    for (const object of this.battle.report.carobjs) if (object.cardType === CombatCardType.GODWEAPON) this.add(object);
  }

  /** The turn of an empty place passes at once. */
  beginRound(round: number): void {
    const slot = (round - 1) % RELIC_NUM;
    for (const side of this.sides) {
      side.box.y = this.battle.field.isTopTaken ? HEIGHT.low : HEIGHT.usual;
      // A side's box becomes visible only once a relic was added, so a side without any is passed
      // over.
      if (side.box.visible) this.setEnergy(side, side.grids[slot]!.dataSource ? slot : slot + 1);
    }
  }

  /** One that acts stays out of the dark. */
  lift(tmpid: number): void {
    const place = this.places.get(tmpid);
    if (place) place.side.box.zOrder = 1;
  }

  acted(tmpid: number): void {
    const place = this.places.get(tmpid);
    // After the last slot this is one too many; `setEnergy` wraps it round to 0.
    if (place) this.setEnergy(place.side, place.slot + 1);
    for (const { box } of this.sides) box.zOrder = 0;
  }

  clear(): void {
    for (const { box, list, grids } of this.sides) {
      box.visible = false;
      box.zOrder = 0;
      list.visible = false;
      for (const grid of grids) {
        grid.dataSource = null;
        grid.alpha = 0;
      }
    }
  }

  private add(ins: pbCardObjOnMap): void {
    const side = this.sides[ins.side === Side.LEFT ? 0 : 1];
    // A negative position counts from the end: with three places, -1 becomes slot 2.
    const slot = ins.cardpos < 0 ? ins.cardpos + RELIC_NUM : ins.cardpos;
    const grid = side.grids[slot];
    if (!grid) return;
    const tpl = getRelicTpl(ins.cardid, ins.cardstar);
    const [skill, level = 1] = tpl?.relicSkill ?? [];
    grid.dataSource = { ins, tpl, skillTpl: skill ? skillRow(skill, level) : undefined, inScene: true };
    side.box.visible = true;
    this.places.set(ins.tmpid, { side, slot });
  }

  private setEnergy(side: RelicSide, next: number): void {
    const energy = next % RELIC_NUM;
    // Often the turn has already moved: slot 0 acts in round 1 and hands on to slot 1, so round 2
    // finds nothing to change.
    if (energy === side.energy) return;
    // The newcomer waits until the one before has faded out; the first has nobody to wait for.
    const delay = side.energy === NOBODY ? 0 : FADE;
    side.energy = energy;
    side.list.visible = true;
    // Rounds left to wait: with three places and the turn at slot 2, slots 0, 1 and 2 get 1, 2 and
    // 0.
    side.list.array = side.grids.map(({ dataSource }, slot) => ({
      skillTpl: dataSource?.skillTpl,
      rounds: (slot - energy + RELIC_NUM) % RELIC_NUM,
    }));
    for (const [slot, grid] of side.grids.entries()) {
      const shown = slot === energy;
      this.battle.tween(grid, { alpha: Number(shown) }, FADE, { replace: true, delay: shown ? delay : 0 });
    }
  }
}
