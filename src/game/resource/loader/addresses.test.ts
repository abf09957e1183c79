import { zlibSync } from 'fflate';
import { expect, test } from 'vitest';
import { getFullResUrl, type ResType } from './ResType.ts';
import { ResVersions } from './ResVersions.ts';

test.each<[type: ResType, id: string, clip: string, url: string]>([
  ['uiAtlas', 'baseUI.json', '', 'res/atlas/ui/baseUI.json'],
  ['avatar', '1052', '1052.sk', 'avatar/1052/1052.sk'],
  ['bitmapFont', 'num_anniu1', '', 'bitmapFont/num_anniu1.fnt'],
  ['uiClip', 'denglu', '', 'ui/denglu'],
  ['uiClip', 'denglu', 'logo.png', 'ui/denglu/logo.png'],
])('a resource of the type %s: %s %s', (type, id, clip, url) => {
  expect(getFullResUrl(type, id, clip)).toBe(url);
});

function versionsOf(xml: string): ResVersions {
  const text = new TextEncoder().encode(xml);
  return new ResVersions(zlibSync(Uint8Array.from([0, 1, 65, 0, 0, text.length >> 8, text.length & 255, ...text])));
}

test('a file is asked for by its version, and by its variant where there is one', () => {
  const versions = versionsOf(`<?xml version="1.0"?><list>
    <f><resPath>ui/common/a.jpg</resPath><resVer>7</resVer><isHX>1</isHX></f>
    <f><resVer>8</resVer><resPath>ui_hx/common/a.jpg</resPath></f>
    <f><isHX>0</isHX><resPath>icon/a&amp;b.png</resPath><resVer>9</resVer></f>
    <res-item><resPath>c.png</resPath><resVer>1</resVer></res-item>
    <文件 n="5"><resPath>d.png</resPath><resVer>2</resVer></文件></list>`);
  expect(['c.png', 'd.png'].map((path) => versions.format(path))).toEqual(['c.png?v=1', 'd.png?v=2']);
  expect(versions.format('ui/common/a.jpg')).toBe('ui/common/a.jpg?v=7');
  expect(versions.format('ui/common/a.jpg', { hx: true })).toBe('ui_hx/common/a.jpg?v=8');
  expect(versions.format('icon/a&b.png', { hx: true })).toBe('icon/a&b.png?v=9');
  expect(versions.format('icon/a&b.png?v=1')).toBe('icon/a&b.png?v=1');
  expect(versions.format('new.png')).toBe('new.png');
});

test('a picture comes compressed in the largest blocks that there are of it', () => {
  const versions = versionsOf(`<list>
    <f><resPath>ui/a.jpg</resPath><resVer>1</resVer><isKTX>1</isKTX></f>
    <f><resPath>ui/a_astc6.ktx</resPath><resVer>2</resVer></f><f><resPath>ui/a.ktx</resPath><resVer>3</resVer></f>
    <f><resPath>ui/b.png</resPath><resVer>4</resVer></f><f><resPath>ui/b.ktx</resPath><resVer>5</resVer></f></list>`);
  expect(versions.format('ui/a.jpg', { astc: [8, 6, 4] })).toBe('ui/a_astc6.ktx?v=2');
  expect(versions.format('ui/a.jpg', { astc: [4] })).toBe('ui/a.ktx?v=3');
  expect(versions.format('ui/a.jpg', { astc: [8] })).toBe('ui/a.jpg?v=1');
  expect(versions.format('ui/b.png', { astc: [4] })).toBe('ui/b.png?v=4');
});
