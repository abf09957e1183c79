import { Camp } from '#features/card/Camp';
import { CombatCardType, ResolveEffType } from '#features/combat/CombatConst';
import { DmgType } from '#features/combat/DmgType';
import { type Result, resultOf } from './Report.ts';
import type { Act, Moment } from './Scene.ts';
import { addRage, detach, shieldOf } from './statuses.ts';
import type { Unit } from './Unit.ts';

/** In percent. */
const CRIT_CHANCE = 5;
/**
 * What a crit adds before other attributes: with 30 of critDamage a blow does 1.8 times its
 * damage, while a heal uses the bare 50.
 */
const CRIT_DAMAGE = 50;
const RESTRAINT = 25;
const SCATTER = 5;

/** The attributes that count only against some: each adds to the striker's damage, and the next takes it off again. */
export const Against = { BOSS: 27, HERO: 35, FURY: 37, PLAIN: 39 } as const;
/** The first of those for and against each camp but chaos. */
const AGAINST_CAMP = 43;
/**
 * Read from the target by the striker's camp, while the one above is read from the striker by the
 * target's camp: against camp 2 the striker's attribute is 45, and from camp 2 the target's is 51.
 */
const FROM_CAMP = 49;

/**
 * 25 gives 1.25, but -150 gives 0.1 and not -0.5, so no sum of maluses can turn damage into
 * healing.
 */
const more = (percent: number) => Math.max(0.1, 1 + percent / 100);
const whole = (amount: number) => Math.max(1, Math.round(amount));

const isHero = ({ type }: Unit) => type === CombatCardType.HERO;
/**
 * Whoever has no creature has camp -1, which would otherwise pick the attribute just before the
 * first of the row.
 */
const hasCamp = ({ camp }: Unit) => camp >= 0 && camp < Camp.CHAOS;
const gap = (striker: Unit, target: Unit, attribute: number) => striker.rate(attribute) - target.rate(attribute + 1);

/** What attributes make of this very pair. */
function edgeOf(striker: Unit, target: Unit, { blow }: Moment): number {
  // In percent, and possibly negative. weigh adds it to the striker's damage bonus before making a
  // factor of both: 20 and an edge of 15 give 1.35, not 1.2 times 1.15.
  let edge = 0;
  if (target.isBoss) edge += striker.rate(Against.BOSS);
  if (striker.isBoss) edge -= target.rate(Against.BOSS + 1);
  if (isHero(striker) && isHero(target)) edge += gap(striker, target, Against.HERO);
  if (blow?.kind === 'fury') edge += gap(striker, target, Against.FURY);
  if (blow?.kind === 'plain') edge += gap(striker, target, Against.PLAIN);
  if (hasCamp(target)) edge += striker.rate(AGAINST_CAMP + target.camp);
  if (hasCamp(striker)) edge -= target.rate(FROM_CAMP + striker.camp);
  return edge;
}

/** A blow does what its text says to one whose defence is as high as the attack: to others up to twice that, or far less. */
function weigh({ battle, self, blow }: Act, target: Unit, percent: number): { damage: number; mask: number } {
  // Each side's clauses must see the opponent as `other`, hence two moments for one blow.
  const mine = { blow, other: target };
  const theirs = { blow, other: self };
  // At least 1, since attack and defence both at 0 would divide zero by zero.
  const attack = Math.max(1, self.value('attack', mine));
  const defence = target.value('defence', theirs) * more(-self.percent('pierce', mine));
  // With attack 1000 and 100 percent, a defence of 1000 gives 1000, none gives 2000, and 3000
  // gives 500.
  let damage = (((attack * percent) / 100) * 2 * attack) / (attack + defence);
  damage *= more(self.percent('damage', mine) + edgeOf(self, target, mine)) * more(-target.percent('guard', theirs));
  damage *= more(battle.chance.between(-SCATTER, SCATTER));
  let mask = DmgType.NORMAL | (blow?.kind === 'fury' ? DmgType.ELE : 0);
  // The trait is asked for last because asking uses up its clause, which may have a limit.
  if (Camp.RESTRAIN[self.camp] === target.camp && !target.is('neutral')) {
    damage *= more(RESTRAINT);
    mask |= DmgType.RESTRAIN;
  }
  if (battle.happens(CRIT_CHANCE + self.percent('crit', mine) - target.percent('critResist', theirs))) {
    // A strong critGuard can cancel the gain but not make a crit weaker than a plain hit: 1.5
    // times 0.4 is 0.6, which counts as 1.
    const gain = more(CRIT_DAMAGE + self.percent('critDamage', mine)) * more(-target.percent('critGuard', theirs));
    damage *= Math.max(1, gain);
    mask |= DmgType.CRIT;
  }
  if (battle.happens(target.percent('block', theirs))) {
    damage /= 2;
    mask |= DmgType.BLOCK;
  }
  return { damage: whole(damage), mask };
}

/** Takes hit points. Gives the result, and after it that of being kept alive. */
function wound(unit: Unit, damage: number, by: Unit, mask: number, about?: Partial<Result>): [Result, ...Result[]] {
  const { battle } = unit;
  // Asked only when the damage would kill, so that a limited clause isn't wasted on lesser wounds.
  const saved = damage >= unit.hp ? unit.is('undying') : undefined;
  const loss = saved ? unit.hp - 1 : damage;
  // Hit points stop at 0, and losses and clauses count what was really there; the result below
  // still shows the full loss. 500 on somebody with 200 takes 200 and shows -500.
  const taken = Math.min(loss, unit.hp);
  unit.hp -= taken;
  if (taken) {
    for (const held of unit.held) held.taken += taken;
    unit.hurtIn = battle.round;
    if (unit.isMember) battle.losses[unit.side]! += taken;
    if (unit.alive) battle.clauses.tell('hurt', unit, { other: by, amount: taken });
    else battle.fall(unit, by);
  }
  const result = resultOf(unit, 0 - loss, mask, about);
  if (!saved) return [result];
  if (saved.held) battle.spent.push(saved.held);
  return [result, resultOf(unit, 0, DmgType.KEEP_ALIVE, { prottmpid: unit.id })];
}

/** The same, but his shield takes what it can. */
function batter(unit: Unit, damage: number, by: Unit, mask: number, about?: Partial<Result>): [Result, ...Result[]] {
  const shield = shieldOf(unit);
  if (!shield) return wound(unit, damage, by, mask, about);
  // Of 300 damage, a charge of 120 absorbs 120, and 180 go on to wound.
  const absorbed = Math.min(damage, shield.charge);
  shield.charge -= absorbed;
  if (!shield.charge) {
    unit.battle.spent.push(shield);
    unit.battle.clauses.tell('unshielded', unit);
  }
  // Here finalhp tells what is left of the shield, not of the hit points.
  const result = resultOf(unit, -absorbed, DmgType.SHIELD, { finalhp: shield.charge, prottmpid: by.id });
  // The wound must come first, even if it is 0: strike takes the first result as the blow itself
  // and hangs the others on it.
  return [...wound(unit, damage - absorbed, by, mask, about), result];
}

const standIn = ({ self, blow }: Act, target: Unit, trait: 'guarded' | 'doubled') =>
  blow?.single ? target.is(trait, { blow, other: self })?.owner : undefined;

/** The results of a blow on its target, and on those who take it for him or with him. */
function spread(act: Act, target: Unit, damage: number, mask: number): [Result, ...Result[]] {
  const { self } = act;
  const unharmed = resultOf(target, 0, DmgType.NORMAL);
  // Nobody loses anything in this case. As the first result is 0, strike finds nothing to reflect
  // or leech.
  const puppeteer = standIn(act, target, 'doubled');
  if (puppeteer) {
    const about = { effecttype: ResolveEffType.SHARE_PAIN_PUPPET, prottmpid: target.id };
    return [unharmed, resultOf(puppeteer, 0, DmgType.NORMAL, about)];
  }
  const guard = standIn(act, target, 'guarded');
  if (guard && guard !== self) {
    const about = { effecttype: ResolveEffType.SHARE_PAIN, prottmpid: target.id };
    return [unharmed, ...batter(guard, damage, self, DmgType.NORMAL, about)];
  }
  const partner = target.is('linked')?.held?.giver;
  if (!partner?.alive || !partner.stands || partner === target) return batter(target, damage, self, mask);
  // The odd point stays with the target: 101 splits into 51 and 50. The partner's half goes to
  // batter and not through spread, so two who are linked to each other don't pass it back and
  // forth.
  const share = Math.floor(damage / 2);
  const about = { effecttype: ResolveEffType.SOUL_LINK, prottmpid: self.id };
  return [...batter(target, damage - share, self, mask), ...batter(partner, share, self, DmgType.NORMAL, about)];
}

/** One blow, of so many percent of the striker's attack. Gives whether it has landed. */
export function strike(act: Act, target: Unit, percent: number, as?: string): boolean {
  const { battle, self, blow } = act;
  const ofATurn = blow?.kind !== 'other';
  const theirs = { blow, other: self };
  const { damage, mask } = weigh(act, target, percent);
  // A bound target loses his dodge, but aim is still taken off.
  const dodge =
    (target.is('bound') ? 0 : target.percent('dodge', theirs)) - self.percent('aim', { blow, other: target });
  const effecttype = as === 'splash' ? ResolveEffType.SPLASH : ResolveEffType.NORMAL;
  // The damage had to be weighed first, as eluding depends on whether it would kill. It is
  // compared with the hit points alone, whatever a shield might have absorbed.
  if (as !== 'sure' && (battle.happens(dodge) || (damage >= target.hp && target.is('elusive')))) {
    battle.report.result(act, resultOf(target, 0, DmgType.DODGE, { effecttype }));
    if (ofATurn) battle.clauses.tell('dodged', target, theirs);
    return false;
  }
  const [result, ...triggered] = spread(act, target, damage, mask);
  // What got past the shield, including any excess over the hit points, so a killing blow reflects
  // and leeches by its full force.
  const amount = 0 - result.changehp;
  const back = Math.round((amount * target.percent('reflect', theirs)) / 100);
  // Goes to wound directly: the striker's shield doesn't help, and what is reflected isn't
  // reflected again.
  if (back > 0 && self.stands && self.alive) {
    triggered.push(
      ...wound(self, back, target, DmgType.REFLECT, { effecttype: ResolveEffType.REFLECT_DMG, prottmpid: target.id }),
    );
  }
  // After the reflection, so a striker who has just fallen by it gets nothing back.
  const drained = restore(self, (amount * self.percent('leech')) / 100);
  if (drained)
    triggered.push(resultOf(self, drained, DmgType.LEECH, { effecttype: ResolveEffType.LEECH, prottmpid: self.id }));
  result.effecttype = effecttype;
  battle.report.result(act, result).triggerTargets.push(...triggered);
  // splice empties the list before the first is detached, so none is handled twice.
  for (const held of battle.spent.splice(0)) detach(held);
  target.blows++;
  if (ofATurn) afterBlow(act, target, amount, Boolean(mask & DmgType.CRIT));
  return true;
}

function afterBlow({ battle, self, blow }: Act, target: Unit, amount: number, crit: boolean): void {
  const mine = { blow, other: target, amount };
  battle.clauses.tell('landed', self, mine);
  if (crit) battle.clauses.tell('crit', self, mine);
  // The striker's clauses have heard of the hit and the crit even if it killed; the rest needs a
  // living target.
  if (!target.alive) return;
  battle.clauses.tell('spared', self, mine);
  battle.clauses.tell('struck', target, { blow, other: self, amount });
  // However many blows land on him in a round, only the first brings rage.
  if (target.angeredIn < battle.round) addRage(target, 1);
  target.angeredIn = battle.round;
}

/** Damage that nothing wards off but what is made against it. A dog's bite is shown with the blow before it. */
export function ache(act: Act, target: Unit, amount: number, as?: string): void {
  const { battle, held } = act;
  const by = held?.giver ?? act.self;
  const moment = { status: held?.status };
  const factor = held ? more(by.percent('ache', moment) - target.percent('acheGuard', moment)) : 1;
  const damage = whole(amount * factor);
  const results = wound(target, damage, by, DmgType.BUFF, { prottmpid: by.id });
  const [result, ...triggered] = results;
  // Without an earlier result in this act there is nothing to hang the bite on, and it is reported
  // by itself.
  const blow = as === 'dog' ? act.detail?.infos.at(-1) : undefined;
  if (blow) blow.triggerTargets.push({ ...result, effecttype: ResolveEffType.DOG }, ...triggered);
  else battle.report.result(act, result, true).triggerTargets.push(...triggered);
  for (const spent of battle.spent.splice(0)) detach(spent);
  if (held) battle.clauses.tell('ached', target, { ...moment, other: by, amount: damage });
}

/** Gives how much of it there was room for. */
function restore(unit: Unit, amount: number): number {
  // With 900 of 1000 hit points, healing by 150 gives 100. The fallen get nothing here, which is
  // why revive sets hit points itself.
  const gain = unit.stands && unit.alive ? Math.max(0, Math.min(Math.round(amount), unit.maxHp - unit.hp)) : 0;
  unit.hp += gain;
  return gain;
}

export function heal(act: Act, target: Unit, amount: number): void {
  const { battle, self, skill, event } = act;
  const ofATurn = skill !== undefined && skill.kind !== 'other';
  const crit = ofATurn && !skill.harmful && battle.happens(CRIT_CHANCE + self.percent('crit'));
  const factor =
    more((skill ? self.percent('healing') : 0) + target.percent('healed')) * (crit ? more(CRIT_DAMAGE) : 1);
  // Both sides hear of the healing below even when this is 0.
  const gain = restore(target, amount * factor);
  if (ofATurn) {
    battle.clauses.tell('mended', self, { other: target, amount: gain });
    battle.clauses.tell('healed', target, { other: self, amount: gain });
  }
  if (!gain) {
    // a relic, too, shows on those who lack nothing
    if (act.detail) battle.report.touch(act, target);
    return;
  }
  // as a direct result of an attack it would make the healer walk up to the patient
  const aside = skill?.harmful ?? true;
  // A status has no skill and so counts as aside, like the healing from an attack.
  const mask = DmgType.HEAL | (aside ? DmgType.BUFF : 0) | (crit ? DmgType.HEAL_BIGHIT | DmgType.CRIT_HEAL : 0);
  const effecttype = event === 'killed' ? ResolveEffType.KILL_REG : ResolveEffType.NORMAL;
  battle.report.result(act, resultOf(target, gain, mask, { effecttype }), aside);
}

export function revive(act: Act, target: Unit, percent: number): void {
  if (target.alive || !target.isMember || target.is('snuffed')) return;
  // whole makes it at least 1, so even a tiny percentage leaves him alive.
  target.hp = whole((target.maxHp * percent) / 100);
  act.battle.report.result(
    act,
    resultOf(target, target.hp, DmgType.HEAL | DmgType.RELIVE, { effecttype: ResolveEffType.REVIVE }),
    true,
  );
}
