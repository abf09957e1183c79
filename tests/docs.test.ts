/*
 * Checks that the links and pictures in the README and the Markdown pages of five folders lead to
 * existing files and headings. All lost targets are gathered before the comparison, so one run
 * names every one with its page.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { expect, test } from 'vitest';

const ROOT = resolve(import.meta.dirname, '..');
const PAGES = ['docs', 'src', 'tests', 'tools', 'world'].flatMap((folder) =>
  readdirSync(join(ROOT, folder), { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.md'))
    .map((file) => join(folder, file)),
);
const CODE = /^ *```.*?^ *```$|`[^`\n]+`(?!\])/gms;
const LINK = /\]\(([^)]+)\)|src="([^"]+)"/g;

/**
 * Code is cut out first, so that links in examples are not checked and '#' lines in code blocks do
 * not count as headings.
 */
const read = (page: string) => readFileSync(join(ROOT, page), 'utf8').replace(CODE, '');
/** By what a link names the headings of a page. */
const anchorsOf = (page: string) =>
  [...read(page).matchAll(/^#+ (.+)$/gm)].map(([, words]) =>
    words!
      .toLowerCase()
      .replace(/[^\p{L}\p{N} -]/gu, '')
      .replaceAll(' ', '-'),
  );

test('every link and picture of a page is there', () => {
  const lost = ['README.md', ...PAGES].flatMap((page) =>
    [...read(page).matchAll(LINK)]
      .map(([, link, picture]) => (link ?? picture)!)
      .filter((target) => {
        if (target.startsWith('http')) return false;
        // '#words' splits into an empty path and 'words', which means the page itself. Other paths
        // start from the page's folder. A missing file is reported before its headings would be
        // read.
        const [path, anchor] = target.split('#');
        const file = path ? join(dirname(page), path) : page;
        return !existsSync(join(ROOT, file)) || (anchor && !anchorsOf(file).includes(anchor));
      })
      .map((target) => `${page}: ${target}`),
  );
  expect(lost).toEqual([]);
});
