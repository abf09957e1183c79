import type { Flipper } from '#game/kyr/render/sysTools/comp/Flipper';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TplParser } from '#game/resource/pattern/TplParser';
import { ClanGp } from './ClanCmd.ts';

const Text = { LEVEL: 992, NO_APPROVAL: 995, APPROVAL: 996 };

interface Terms {
  /** 1: applicants have to be approved. */
  approval: number;
  level: number;
  power: number;
}

const optionsOf = (parameter: number) => StrTools.splitAsInt(TplParser.getIns().getGpS(parameter), '|');

/** The three selectors by which a founder, and later an officer, says who may join. */
export class JoinTerms {
  private readonly levels = optionsOf(ClanGp.LEVEL_OPTIONS);
  private readonly powers = optionsOf(ClanGp.POWER_OPTIONS);
  private readonly view: Record<'boxVerify' | 'boxLevel' | 'boxCP', Flipper>;

  constructor(view: JoinTerms['view']) {
    this.view = view;
    view.boxVerify.setSelections([StrTools.toStr(Text.NO_APPROVAL), StrTools.toStr(Text.APPROVAL)]);
    view.boxLevel.setSelections(this.levels.map((level) => `${level}${StrTools.toStr(Text.LEVEL)}`));
    view.boxCP.setSelections(this.powers.map(String));
  }

  /** Without terms: the first of each. */
  show(terms?: Terms): void {
    const { boxVerify, boxLevel, boxCP } = this.view;
    boxVerify.selectedIndex = terms?.approval ? 1 : 0;
    boxLevel.selectedIndex = terms ? this.levels.indexOf(terms.level) : 0;
    boxCP.selectedIndex = terms ? this.powers.indexOf(terms.power) : 0;
  }

  /** A limit that is none of the options stays as it is in `present`. */
  chosen(present?: Terms): Terms {
    const { boxVerify, boxLevel, boxCP } = this.view;
    return {
      approval: boxVerify.selectedIndex,
      level: this.levels[boxLevel.selectedIndex] ?? present?.level ?? 0,
      power: this.powers[boxCP.selectedIndex] ?? present?.power ?? 0,
    };
  }
}
