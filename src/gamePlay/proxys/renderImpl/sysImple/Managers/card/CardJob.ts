import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { Job } from './Job.ts';

const ICONS = ['img_zhan.png', 'img_as.png', 'img_fa.png', 'img_tan.png', 'img_fu.png'];
const FIRST_NAME = 25;

/** The jobs with their names and pictures. Rules that the world shares know them as `Job`. */
export class CardJob extends Job {
  static getIcon(job: number): string {
    return job === Job.NONE ? 'img_all.png' : (ICONS[job] ?? '');
  }

  static getBaseIcon(job: number): string {
    return getFullResUrl('uiACBase', CardJob.getIcon(job));
  }

  static getName(job: number): string {
    return StrTools.toStr(FIRST_NAME + job);
  }
}
