import type {
  pbFormation,
  pbFormationTeam,
  pbFullDataFormationInfo,
  stSyncFightScore,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SkTplRef } from '#gamePlay/proxys/avatarImpl/animation/SkTplRef';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { ManagerBase } from '../../ManagerBase.ts';
import { getCard } from '../bagQueries.ts';
import { CardCmd } from '../CardCmd.ts';
import { CardFormatCmd } from './CardFormatCmd.ts';
import { FmtType } from './FmtType.ts';
import { type StoredTeam, toStoredTeam } from './teams.ts';

/** The player's line-ups as the server last told them. All editors share it, and features ask through any of them. */
export class FormatStore extends ManagerBase {
  /** All by type. */
  readonly teams = new Map<number, StoredTeam>();
  readonly powers = new Map<number, number>();
  /** The heroes on the grid, of the routine line-ups and the presets: nobody uses them up unasked. */
  readonly members = new Map<number, ReadonlySet<Id>>();
  /** The figures that are kept loaded. */
  private figures: readonly string[] = [];

  override initManager(): void {
    this.listen(CardFormatCmd.MSG_FORMAT, this.updateData);
    this.listen(CardFormatCmd.MSG_ABI_CHANGE, this.updateAbi);
    this.listen(CardFormatCmd.MSG_ADVFORMAT, this.updataAdvFmtData);
    this.listen(UINotice.MASTER_ABILITY_CHANGE, () => {
      MyLogicData.maxCp = MyLogicData.getCP();
    });
  }

  handleData(record: pbFormationTeam): StoredTeam {
    const team = toStoredTeam(record);
    const onGrid = team.infos.filter(({ postype }) => postype >= 0);
    this.teams.set(record.ftype, team);
    this.powers.set(record.ftype, team.fightscore);
    this.members.set(record.ftype, new Set(onGrid.map(({ cardonlyid }) => cardonlyid)));
    return team;
  }

  /** A preset has lost its last hero. */
  forget(type: number): void {
    for (const map of [this.teams, this.powers, this.members]) map.delete(type);
  }

  private updateData({ teams }: pbFormation): void {
    // the presets come by themselves
    for (const type of this.members.keys()) if (type < FmtType.PRESET) this.members.delete(type);
    for (const record of teams) {
      const { fightscore } = this.handleData(record);
      if (record.ftype === FmtType.HUNT_ATK && fightscore) MyLogicData.setCP(fightscore);
    }
    this.keepFigures();
    this.sendCall(CardCmd.FORMAT_REFRESH);
    MyLogicData.maxCp = MyLogicData.getCP();
  }

  private updateAbi({ scores }: stSyncFightScore): void {
    for (const [type, score] of scores.entries()) this.powers.set(type, Number(score));
    if (scores.length) MyLogicData.setCP(Number(scores[FmtType.HUNT_ATK]));
  }

  private updataAdvFmtData({ data }: pbFullDataFormationInfo): void {
    for (const record of data) {
      const type = FmtType.FULL_DATA + record.formationType;
      if (record.isempty) this.teams.delete(type);
      else {
        this.teams.set(type, toStoredTeam(record, type));
        this.powers.set(type, Number(record.fightscoreval));
      }
    }
  }

  /** The main team is seen all the time, so no battle waits for it. */
  private keepFigures(): void {
    const models = [...(this.members.get(FmtType.HUNT_ATK) ?? [])].flatMap((id) => getCard(id)?.ModelUI ?? []);
    const figures = models.map((model) => getFullResUrl('avatar', model, `${model}.sk`));
    for (const url of this.figures) if (!figures.includes(url)) SkTplRef.releaseTpl(this, url);
    for (const url of figures) if (!this.figures.includes(url)) SkTplRef.refTpl(this, url, () => {}, true);
    this.figures = figures;
  }
}
