import type { Hint } from '../../tools/tour/hints.ts';

const toTheChoice = ['btnTrain', 'wait 500', '带着伤，也要走完全程'];

export default {
  ways: { yuanzheng9: toTheChoice, yuanzheng1: [...toTheChoice, 'img0', 'btnConfirm'] },
} satisfies Hint;
