import { BitmapLabel, registerClass } from '#engine';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';
import { SkinImage } from '#game/kyr/render/sysTools/comp/SkinImage';
import { framework_start } from './framework_start.ts';

/** The game. One is made a page, when the program has been loaded; it goes on with the first frame of the engine. */
export class Corvane {
  constructor(page: HostPage) {
    registerClass('BmpFontLabel', BitmapLabel);
    registerClass('Image', SkinImage);
    registerClass('ScaleButton', ScaleButton);
    new framework_start(page);
  }
}
