import { Script } from '#engine';

/** How a panel stands on the stage, as its layout says it. */
export class ViewComp extends Script {
  /** See `UILevel`. It overrules what code asks for. */
  lev = 2;
  /** The bottom bar is hidden while the panel is open. */
  hideEarth = false;
  /** With `autoHeight`: the panel covers everything, so nothing behind it needs to be drawn. */
  hideAct = true;
  /** It is as high as the stage. */
  autoHeight = false;
}
