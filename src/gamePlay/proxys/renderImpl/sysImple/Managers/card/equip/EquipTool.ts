/** What marks the grades, from the lowest; their files have these names. */
const GRADES = ['', 'sbtn_n', 'stbn_r', 'stbn_sr', 'stbn_ssr', 'sbtn_ssr1', 'sbtn_ssr+', 'sbtn_ssrc', 'sbtn_ur+'];
GRADES.push('sbtn_mr', 'sbtn_mr+');

export class EquipTool {
  /** The picture of a grade of glory equipment. */
  static getGloryGradedRes(grade: number): string {
    return grade === 0 ? '' : `${GRADES[grade] ?? 'sbtn_n'}.png`;
  }
}
