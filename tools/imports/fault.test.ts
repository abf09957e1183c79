/*
 * Holds `fault` to its rules by pairs of importing file and target: first those that must give a
 * certain message, then those that must pass.
 */
import { expect, test } from 'vitest';
import { fault } from './fault.ts';

/**
 * Lies in `gamePlay`, four folders deep, so `../../../../` leads to the project's root.
 */
const DATA = 'src/gamePlay/proxys/logicImpl/Data.ts';

test.each([
  [DATA, '#features/vip/VIPManager', "the player's data must not know the features"],
  [DATA, '../renderImpl/sysImple/SysRef.ts', "the player's data must not know the features"],
  ['src/game/kyr/login/LoginInfo.ts', '#gamePlay/proxys/logicImpl/Data', 'game must not know gamePlay'],
  [DATA, '#engine/time/Clock', 'features use the engine by its public face, #engine'],
  [DATA, 'pixi.js', 'only src/engine knows the renderer: use #engine'],
  [DATA, '../../../../world/server/index.ts', 'the game must not need anything outside of src'],
])('%s may not import %s', (file, target, problem) => expect(fault(file, target)).toBe(problem));

// The ban between data and features goes one way: `SysRef` may import `Data`, though not the
// reverse.
test.each([
  [DATA, '#game/resource/pattern/VIPTpl'],
  ['src/gamePlay/proxys/renderImpl/sysImple/SysRef.ts', '#gamePlay/proxys/logicImpl/Data'],
])('%s may import %s', (file, target) => expect(fault(file, target)).toBeUndefined());
