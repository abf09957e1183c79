import { AutoHuntingTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/combat/AutoHuntingTpl';
import { type Feature, HOUR, kept, need, type Player, table } from './kit/index.ts';

const stages = table('mydb_zhengzhan_tbl', AutoHuntingTpl);

/** `starttick` is since when the heroes hunt on their own. */
const campaignOf = kept('campaign', () => ({ curroundindex: 1, finishedroundindex: 0, starttick: 0 }));

/** Where the player's heroes hunt. */
export const huntedStage = (player: Player) => stages.row(campaignOf(player).curroundindex);

const tell = (player: Player) => player.send('7.16', campaignOf(player));

/** The stage on which the player's heroes hunt. */
export const stageRowOf = (player: Player): AutoHuntingTpl => stages.row(campaignOf(player).curroundindex);

/** The player has won all stages up to this one. */
export function reach(player: Player, stage: number): void {
  need(stage === 0 || stages.get(stage));
  const curroundindex = stages.get(stage + 1) ? stage + 1 : stage;
  Object.assign(campaignOf(player), { curroundindex, finishedroundindex: stage });
  tell(player);
}

/** No function of the client opens before it knows how far the player has come. */
export const campaign: Feature = {
  begin(player) {
    campaignOf(player).starttick = player.now;
  },
  enter: tell,
  standing: { stage: (player) => campaignOf(player).finishedroundindex },
  veteran(player) {
    reach(player, 96);
    campaignOf(player).starttick -= 7 * HOUR;
  },
  wishes: { '角色/通关': { hint: '已通关的关卡序号', grant: (player, stage = 0) => reach(player, stage) } },
};
