/*
 * Checks on a bare emitter whom an emit reaches while listeners come, go or throw, by collecting
 * what they push into an array.
 */
import { expect, test } from 'vitest';
import { Emitter, onError } from '#engine';

test('who is added or removed while an event is told is not, or no longer, called', () => {
  const emitter = new Emitter();
  const heard: string[] = [];
  const [first, second, third] = [{}, {}, {}];
  emitter.on('go', first, () => {
    heard.push('first');
    emitter.off('go', second);
    // Each run adds a fresh function, so after the second emit there are two of these, though it
    // called just the earlier one.
    emitter.on('go', third, () => heard.push('third'));
  });
  emitter.on('go', second, () => heard.push('second'));
  emitter.once('go', first, () => heard.push('once'));
  emitter.emit('go');
  expect(heard.splice(0)).toEqual(['first', 'once']);
  emitter.emit('go');
  expect(heard).toEqual(['first', 'third']);
  emitter.offAll(first).offAll(third);
  expect([emitter.has('go'), emitter.emit('go')]).toEqual([false, false]);
});

test('the same owner and function hear once, and one that fails keeps nobody else from hearing', () => {
  const emitter = new Emitter();
  const heard: string[] = [];
  const owner = {
    name: 'owner',
    hear(what: string) {
      heard.push(`${this.name} ${what}`);
    },
  };
  const errors: unknown[] = [];
  onError((error) => errors.push(error));
  // Stands first in line, so the owner is heard only if the emitter goes on after the throw.
  emitter.on('go', emitter, () => {
    throw new Error('broken');
  });
  emitter.on('go', owner, owner.hear).on('go', owner, owner.hear);
  emitter.emit('go', 'hears');
  // The error listener is shared module state, so one that writes to the console replaces the
  // collecting one.
  onError((error, during) => console.error(`${during}:`, error));
  expect([heard, errors]).toEqual([['owner hears'], [new Error('broken')]]);
});
