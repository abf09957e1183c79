// What comes down the track. Each has its origin where the screen begins as it sets out, and all that it shows above that.
import type { Box } from '#engine';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { dianbingzi1UI } from '#ui/dianbingzi1UI';
import { dianbingzi2UI } from '#ui/dianbingzi2UI';
import { dianbingzi4UI } from '#ui/dianbingzi4UI';
import type { Option } from './GuysEvent.ts';
import type { GuysModel, TroopData } from './GuysModel.ts';

const SPARKLE = 1200;
/** A boss is tall, and stands further forward than monsters do. */
const BOSS_Y = -270;

/** A gate, with an option in each lane. */
export class GuysOptTrigger extends dianbingzi1UI {
  constructor(options: readonly Option[]) {
    super();
    const { list } = this;
    const cell = list.createCell();
    list.spaceX = list.width / options.length - cell.width;
    cell.destroy();
    list.x += list.spaceX / 2;
    list.array = options.map(({ desc }) => ({ desc }));
    for (const one of list.cells) ResGetTools.playSkEffect(one.getChild<Box>('model')!, SPARKLE, MotionCfg.EFF, true);
  }
}

/** A troop of monsters, or the boss. */
export class GuysMonsTrigger extends dianbingzi2UI {
  constructor(troop: TroopData) {
    super();
    this.boxModel.dataSource = troop;
    if (troop.bossName) this.boxModel.y = BOSS_Y;
  }

  get enemy(): GuysModel {
    return this.boxModel;
  }
}

/** Where the roulette comes up. */
export class GuysRotteTrigger extends dianbingzi4UI {}
