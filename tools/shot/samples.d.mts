/*
 * Declares for importers the one call that turns an order into its answer.
 */
import type { Answer, Order } from './studio.ts';

export function shootSamples(order: Order): Promise<Answer>;
