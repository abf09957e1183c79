import type { Button, Image, Label, List, ProgressBar, RichText } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableItem } from '#game/resource/pattern/itemLists';

const Text = { GO: 21, CLAIM: 457, NOT_REACHED: 991 };
const COLOUR = '#f4f4f4';

/** The fields of `<GoalRow/>`. */
interface GoalRow {
  desc: RichText;
  proGoal: ProgressBar;
  labPro: Label;
  listItem: List;
  btnGet: Button;
  btnGo: Button;
  imgDone: Image;
}

/** A goal, from whichever table it is. */
interface Shown {
  /** One of our own texts; "0" for none. */
  desc: string;
  val: number;
  target: number;
  /** Both are counted in hundredths of a yuan, and shown in yuan. */
  isMoney?: boolean;
  rwd: readonly TableItem[];
  canGet: boolean;
  hasGet: boolean;
  /** Whether a tap leads to where it is worked for. */
  hasWay: boolean;
}

export function showGoal(row: GoalRow, { desc, val, target, isMoney, rwd, canGet, hasGet, hasWay }: Shown): void {
  const unit = isMoney ? 100 : 1;
  const done = Math.min(val, target);
  row.desc.html = desc === '0' ? '' : StrTools.formatHTML(desc, COLOUR);
  row.proGoal.value = target ? done / target : 1;
  row.labPro.text = StrTools.progress(val / unit, target / unit);
  row.listItem.array = rwd;
  row.imgDone.visible = hasGet;
  row.btnGet.visible = canGet;
  row.btnGet.label = StrTools.toStr(Text.CLAIM);
  row.btnGo.visible = !canGet && !hasGet;
  row.btnGo.label = StrTools.toStr(hasWay ? Text.GO : Text.NOT_REACHED);
  row.btnGo.disabled = !hasWay;
}
