import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { Draft } from '#game/resource/pattern/columns';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import type { moxingziyuanUI } from '#ui/moxingziyuanUI';
import { applyArgs, argsOf, type SkillArg } from './skillArgs.ts';

/** The editor's page on which a skill's look is changed, at all its levels, until the game is loaded again. */
export class SkillLookPage {
  /** The records of the loaded skill, from its first level. */
  private levels: Draft[] = [];
  private args: SkillArg[] = [];
  /** What each record was before its first change. */
  private readonly originals = new Map<Draft, SkillArg[]>();

  constructor(private readonly view: moxingziyuanUI) {
    view.btnLoadSkillTpl.on('tap', this, this.loadSkillTpl);
    view.btnModSkill.on('tap', this, this.modSkill);
    view.btnRestSkill.on('tap', this, this.resetSkill);
  }

  private loadSkillTpl(): void {
    const { text } = this.view.iSkillID;
    const id = Number.parseInt(text, 10);
    const levels = id && SkillTpl.peek(id);
    if (levels) {
      this.levels = Object.values(levels);
      this.show();
    } else SendMsgTools.message(text ? '无法查到技能信息，确认id是否正确' : '先输入技能id');
  }

  private modSkill(): void {
    this.change('技能参数已修改', (record) => {
      if (!this.originals.has(record)) this.originals.set(record, argsOf(record));
      applyArgs(record, this.args);
    });
  }

  private resetSkill(): void {
    this.change('技能参数已还原', (record) => applyArgs(record, this.originals.get(record) ?? []));
  }

  private change(done: string, each: (record: Draft) => void): void {
    for (const record of this.levels) each(record);
    if (this.levels.length) this.show();
    SendMsgTools.message(this.levels.length ? done : '需先加载技能表数据');
  }

  private show(): void {
    const { labSkillID, labSkillName, listSkillArgs } = this.view;
    const first = this.levels[0]!;
    labSkillID.text = String(first.id);
    labSkillName.text = String(first.name);
    this.args = argsOf(first);
    listSkillArgs.array = this.args;
  }
}
