/*
 * Gathers what a console command needs, such as the loaded atlas, the defined layouts or the
 * attribute table, and has devRules.ts turn it into text. That text ends as console lines, an
 * upload or a saved file. `getMe` hands out one shared instance.
 */
import { definedViews, type LoadedAtlas, loader, request } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AttrTpl } from '#game/resource/pattern/AttrTpl';
import { chilunjiazaiUI } from '#ui/chilunjiazaiUI';
import { denglu2UI } from '#ui/denglu2UI';
import { denglu4UI } from '#ui/denglu4UI';
import { Framework } from '#vesk/framework/Framework';
import { attrScriptOf, errorKey, uploadBodyOf, usageOf } from './devRules.ts';
import { print, printErrors } from './errorDigest.ts';

const ATTR_SCRIPT = 'attr.js';

/** Commands without a window: `DevCmder.getMe().checkBaseUI()` in the console. */
export class DevCmder {
  private static me?: DevCmder;

  static getMe(): DevCmder | undefined {
    // Outside debug mode nothing is made, so a first call gives undefined.
    if (Framework.getInstance().isDebug) DevCmder.me ??= new DevCmder();
    return DevCmder.me;
  }

  /** Tells which layouts use each picture of the base atlas. */
  checkBaseUI(): void {
    // the screens before the login bring their layouts only when they are built
    for (const View of [denglu2UI, denglu4UI, chilunjiazaiUI]) new View().destroy();
    // If the loader has no atlas, the list of pictures is empty and nothing is printed.
    const atlas = loader.get<LoadedAtlas>(getFullResUrl('uiAtlas', 'baseUI.json'));
    print(usageOf([...(atlas?.frames.keys() ?? [])], definedViews()));
  }

  /** Counts the errors of a day, such as "2020-01-31". */
  filterError(day: string, pattern = '-->TypeError:', region = 0): void {
    printErrors(day, region, pattern, errorKey);
  }

  /**
   * Both ways take the same script: by default it is uploaded, with true it is saved.
   */
  makeAttrJS(download = false): void {
    const script = attrScriptOf(AttrTpl.all);
    if (download) this.saveFile(script, ATTR_SCRIPT);
    else this.uploadAttrFile(script);
  }

  uploadAttrFile(text: string): void {
    const url = LaunchConfig.text('updateJsURL');
    if (url) request({ url, method: 'POST', isForm: true, body: uploadBodyOf(text) }, () => {});
    else SendMsgTools.message('未设置上传地址：updateJsURL');
  }

  saveFile(text: string, name: string, type = 'text/javascript'): void {
    // Formulas may hold signs such as "%", and a bare "#" would end the data URL there, so the
    // text is encoded.
    const href = `data:${type};charset=utf-8,${encodeURIComponent(text)}`;
    Object.assign(document.createElement('a'), { href, download: name }).click();
  }
}
