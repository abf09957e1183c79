import { expect, test } from 'vitest';
import { later } from './later.ts';

// Most of this is for the compiler: the inspection fails where an expected error doesn't come.
test('only what is not there yet can be waited for', () => {
  expect(later('PanelThatNobodyWillWrite', 3)).toBe(3);
  // @ts-expect-error a manager of the registry that is built
  later('soundCtrl');
  // @ts-expect-error a panel outside of it that is built
  later('MessageBox', 0);
  // @ts-expect-error a misspelt name of the registry
  later('soundCtlr');
  // @ts-expect-error the same holds for a tap
  void (() => later.tap('MessageBox'));
});
