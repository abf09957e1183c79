import type { stFourVal } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { fubenshilian9UI } from '#ui/fubenshilian9UI';
import { levelsOfBuff } from '../EndlessPractice/trialBuffs.ts';
import { WavePanel } from '../EndlessPractice/WavePanel.ts';
import type { CampPracticeTpl } from './CampPracticeTpl.ts';

interface CampWave {
  floor: number;
  /** The one that is fought, the next with a reward, and the last of the floor. */
  wave: number;
  rwdWave: number;
  maxWave: number;
  item: TableItem;
  buff: readonly stFourVal[];
}

/** Over a battle of the camp trial: how far the floor is, its next reward, and the buffs that the run has gathered. */
export class CampBuffRwdPanel extends WavePanel<fubenshilian9UI, CampWave> {
  constructor() {
    super(fubenshilian9UI);
  }

  /** A wave begins, on a floor with these rewards. */
  follow(rewards: readonly CampPracticeTpl[], wave: number, buff: readonly stFourVal[]): void {
    const last = rewards.at(-1);
    if (!last) return;
    const next = rewards.find((row) => row.wave >= wave) ?? last;
    this.info = { floor: last.floor, wave, rwdWave: next.wave, maxWave: last.wave, item: next.firstRwd[0]!, buff };
  }

  override draw(): void {
    const { view } = this;
    const { wave, rwdWave, maxWave, item, buff } = this.info!;
    view.listBuff.array = buff
      .flatMap(({ val1, val2 }) => levelsOfBuff(val1)?.[val2] ?? [])
      .map(({ bigIcon, desc }) => ({
        imgBuff: { resID: bigIcon || '' },
        labBuffDesc: { html: StrTools.formatHTML(desc) },
      }));
    view.imgCtn.dataSource = item;
    view.labItemName.text = `第${rwdWave}波奖励`;
    view.labWave.text = `${wave}/${maxWave}`;
    view.progWave.value = wave / maxWave;
  }
}
