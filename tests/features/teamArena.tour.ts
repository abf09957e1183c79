/*
 * Gives the steps to the team arena's screens, with a day set first where matches or invitations
 * depend on it; the record is reached only after a match whose battles are skipped.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { EPIC } from './ladder.tour.ts';

const arena = [...EPIC, 'drag listEpic.imgBgLeft#4 0,-600', 'wait 1000', '三个人，三支队'];
const matched = ['day 6', ...arena, '匹配对手'];
const skipBattle = ['wait 3000', 'btnSkip'];
const fought = [
  ...matched,
  '确认对手',
  '开始战斗',
  ...skipBattle,
  ...skipBattle,
  ...skipBattle,
  'wait 1000',
  'btnExit',
];

export default {
  ways: {
    zudui: arena,
    zudui1: [...matched, '确认对手'],
    zudui2: matched,
    zudui3: [...fought, 'btnRecord'],
    zudui4: ['day 5', ...arena, 'listTeam.boxAdd'],
  },
} satisfies Hint;
