import { parseRecord } from '#game/kyr/bootstrap/web';
import type { ReChargeTpl } from './tpl/ReChargeTpl.ts';

/** What a top-up costs with and without the platform's help, in yuan. */
export interface Subsidy {
  money: number;
  subsidyAfterMoney: number;
}

/**
 * The top-ups that a platform makes cheaper, by tier. Its text names them by their price in tenths of a yuan, and how deep they
 * lie in it differs from one of its versions to the next.
 */
export function readSubsidies(text: string, topUps: readonly ReChargeTpl[]): Map<number, Subsidy> {
  const subsidies = new Map<number, Subsidy>();
  if (!/"hasSubsidy":\s*true\s*[,}]/.test(text)) return subsidies;
  for (const [, tenths, level] of text.matchAll(/"(\d+)":\s*(\{[^{}]*\})/g)) {
    const { money = 0, subsidyAfterMoney = 0 } = parseRecord<Subsidy>(level!) ?? {};
    if (!subsidyAfterMoney || subsidyAfterMoney >= money) continue;
    for (const { id, needMoney } of topUps) {
      if (Math.round(needMoney * 10) === Number(tenths)) {
        subsidies.set(id, { money: money / 100, subsidyAfterMoney: subsidyAfterMoney / 100 });
      }
    }
  }
  return subsidies;
}
