import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome.exe'];
const PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:/Program Files/Google/Chrome/Application/chrome.exe',
];

function search() {
  const { CHROMIUM } = process.env;
  if (CHROMIUM) {
    if (existsSync(CHROMIUM)) return CHROMIUM;
    throw new Error(`The setting CHROMIUM names ${CHROMIUM}, which isn't there.`);
  }
  const onPath = (process.env.PATH ?? '').split(delimiter).flatMap((folder) => NAMES.map((name) => join(folder, name)));
  return [...onPath, ...PLACES].find((file) => existsSync(file));
}

/**
 * The path of a Chromium: the one that the setting CHROMIUM names, or one that is installed. With `install`, Debian's is
 * installed when there is none. Fails with what to do.
 */
export function findChromium({ install = false } = {}) {
  let found = search();
  if (!found && install && existsSync('/usr/bin/apt-get') && process.getuid?.() === 0) {
    console.log('Installing Chromium …');
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'inherit', env });
    spawnSync('apt-get', ['install', '-y', '-qq', '--no-install-recommends', 'chromium'], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env,
    });
    found = search();
  }
  if (found) return found;
  throw new Error(
    'No Chromium was found. Install it (on Debian and Ubuntu: sudo apt install chromium) or name one in the setting CHROMIUM.',
  );
}

/** How a browser is started that draws without a graphics card, however long that takes on a busy machine. */
export const launchOptions = {
  // asked for when it is started: whoever only reads this needs none
  get executablePath() {
    return findChromium();
  },
  args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  timeout: 0,
};
