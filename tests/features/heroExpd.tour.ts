/*
 * Lists the taps that lead to each yuanzheng screen; the longer ways extend the shorter, so order
 * matters.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const toTheChoice = ['btnTrain', 'wait 500', '带着伤，也要走完全程'];
const toTheMap = [...toTheChoice, 'img0', 'btnConfirm'];

export default {
  ways: {
    yuanzheng9: toTheChoice,
    yuanzheng1: toTheMap,
    yuanzheng2: [...toTheMap, 'btnRevive'],
    yuanzheng3: [...toTheMap, 'btnSkills'],
    yuanzheng7: [...toTheMap, '酒馆'],
  },
} satisfies Hint;
