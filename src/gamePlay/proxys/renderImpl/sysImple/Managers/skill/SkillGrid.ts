import { Box, type Label } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { SysRef } from '../../SysRef.ts';

interface ShownSkill {
  /** Name it: the row of a passive skill has taken over the id 0 of its show. */
  dwBaseId?: number;
  baseInfo?: Pick<SkillTpl, 'id' | 'resID' | 'level' | 'name'>;
  /** Whether the hero has it already. */
  act?: boolean;
}

/** A skill with its level and its name; a tap opens its tip. */
export class SkillGrid extends Box<ShownSkill | null> {
  constructor() {
    super();
    this.on('tap', this, this.showTip);
  }

  protected override showData(skill: ShownSkill | null): void {
    const row = skill?.baseInfo;
    for (const name of ['icon', 'level', 'name', 'imgLevBg']) {
      const child = this.getChild(name);
      if (child) child.visible = row !== undefined;
    }
    if (!row) return;
    this.getChild<IconApe>('icon')!.resID = String(row.resID);
    this.write('level', row.level);
    this.write('name', row.name);
    this.gray = skill!.act === false;
  }

  private write(name: string, text: string | number): void {
    const label = this.getChild<Label>(name);
    if (label) label.text = text;
  }

  private showTip(): void {
    const { dwBaseId, baseInfo, act } = this.dataSource ?? {};
    if (!baseInfo) return;
    SysRef.othersManager?.itemTips.showSkill({ dwBaseId: dwBaseId ?? baseInfo.id, dwLevel: baseInfo.level, act });
  }
}
