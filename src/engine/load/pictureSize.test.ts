/*
 * Checks that `pictureSize` finds the same width and height in the first bytes of each format,
 * without a whole picture.
 */
import { expect, test } from 'vitest';
import { pictureSize } from './pictureSize.ts';

/** The heads of pictures of 300 by 7. */
const HEADS = {
  'lossy WebP': 'UklGRjoAAABXRUJQVlA4IC4AAACwAwCdASosAQcAPm0=',
  'WebP with alpha': 'UklGRmQAAABXRUJQVlA4WAoAAAAQAAAAKwEABgAAQUw=',
  'lossless WebP': 'UklGRiQAAABXRUJQVlA4TBcAAAAvK4EBAAfQzGY2s/8=',
  JPEG: '/9j/2wBDAFA3PEY8MlBGQUZaVVBfeMiCeG5uePWvuZHI////////////////////////////////////////////////////2wBDAVVaWnhpeOuCguv/////////////////////////////////////////////////////////////////////////wAARCAAHASwDASI=',
  GIF: 'R0lGODlhLAEHAIAAAExpcZmZmSH5BAUAAAAALAAAAAA=',
  PNG: 'iVBORw0KGgoAAAANSUhEUgAAASwAAAAHCAIAAAA9A+c=',
};

test.each(Object.entries(HEADS))('%s', (_, head) => {
  // `atob` gives one character per byte. As 300 is 0x012c, bytes read in the wrong order would
  // give 11265.
  const bytes = Uint8Array.from(atob(head), (sign) => sign.charCodeAt(0));
  expect(pictureSize(bytes)).toEqual({ width: 300, height: 7 });
});
