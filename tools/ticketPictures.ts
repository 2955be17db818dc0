/** Draws the pictures of the Ticket assets anew, for a commit: node --import tsx tools/ticketPictures.ts */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Page } from 'playwright-core';
import { launchBrowser } from './browser';
import { projectRoot } from './paths';

/**
 * The svg must state the same width and height as these fields: draw makes a canvas of this size
 * and paints the image on it unscaled.
 */
interface Picture {
  width: number;
  height: number;
  svg: string;
}

const IMAGES = join(projectRoot, 'assets/images');
const BOLD_FONT = join(projectRoot, 'assets/fonts/IBMPlexSans-Bold.ttf');

/** Each is drawn on a field of 96 by 96 and saved at 144: sharp up to 48 points. */
const GLYPHS = {
  ticket: {
    tile: ['#8B6BFF', '#5B32E6'],
    colors: ['#A78BFA', '#6D3BEB'],
    shape: `
      <g transform="rotate(-12 48 48)">
        <path fill="FILL" d="M14 30h68a4 4 0 0 1 4 4v7a7 7 0 0 0 0 14v7a4 4 0 0 1-4 4H14a4 4 0 0 1-4-4v-7a7 7 0 0 0 0-14v-7a4 4 0 0 1 4-4Z"/>
        <path stroke="INK" stroke-width="3" stroke-linecap="round" stroke-dasharray="1 7" d="M64 35v28"/>
        <path fill="INK" d="m38 37 3.2 7.6 8.2.7-6.2 5.4 1.9 8-7.1-4.3-7.1 4.3 1.9-8-6.2-5.4 8.2-.7Z"/>
      </g>`,
  },
  pts: {
    tile: ['#FFC857', '#F08A24'],
    colors: ['#FFD36B', '#F29A1F'],
    shape: `
      <circle cx="48" cy="48" r="34" fill="FILL"/>
      <circle cx="48" cy="48" r="27" fill="none" stroke="INK" stroke-opacity=".55" stroke-width="3"/>
      <path fill="INK" d="M48 27c2 12 7 17 19 21-12 4-17 9-19 21-2-12-7-17-19-21 12-4 17-9 19-21Z"/>`,
  },
  cash: {
    tile: ['#4BD8A0', '#12966B'],
    colors: ['#4BD8A0', '#14A076'],
    shape: `
      <rect x="16" y="38" width="68" height="36" rx="6" fill="FILL" fill-opacity=".45"/>
      <rect x="11" y="26" width="68" height="38" rx="6" fill="FILL"/>
      <circle cx="45" cy="45" r="10" fill="INK"/>
      <path stroke="INK" stroke-width="4" stroke-linecap="round" d="M20 35h5M65 55h5"/>`,
  },
  package: {
    tile: ['#5AA9FF', '#2563EB'],
    colors: ['#66B2FF', '#2F6BEF'],
    shape: `
      <path fill="FILL" d="M48 14 80 30v35L48 82 16 65V30Z"/>
      <path fill="INK" fill-opacity=".35" d="M48 47 80 30v35L48 82Z"/>
      <path fill="none" stroke="INK" stroke-width="4" stroke-linejoin="round" d="m17 31 31 16 31-16M48 47v34"/>
      <path fill="none" stroke="INK" stroke-width="4" stroke-linecap="round" d="m32 22 32 17v12"/>`,
  },
  box: {
    tile: ['#F472D0', '#A21CAF'],
    colors: ['#F57AD4', '#B026C4'],
    shape: `
      <rect x="19" y="42" width="58" height="38" rx="5" fill="FILL"/>
      <rect x="14" y="30" width="68" height="17" rx="5" fill="FILL"/>
      <path fill="INK" fill-opacity=".3" d="M19 47h58v5H19Z"/>
      <path stroke="INK" stroke-width="7" d="M48 31v49"/>
      <path fill="none" stroke="FILL" stroke-width="5" stroke-linejoin="round" d="M48 30c-6-16-25-14-20-3 2 3 10 3 20 3Zm0 0c6-16 25-14 20-3-2 3-10 3-20 3Z"/>`,
  },
} as const;

/**
 * Colours from top to bottom. The key is also the text printed on the ticket and, in lower case,
 * the file name.
 */
const TIERS = {
  T1: ['#B39DFF', '#6D3BEB'],
  T2: ['#7CC8FF', '#2563EB'],
  T3: ['#FFD98A', '#E07B16'],
} as const;

/**
 * Unlike the glyphs, these shapes carry their own colours and already fit the disc, so they have
 * no FILL or INK to replace and aren't scaled.
 */
const TOKENS = {
  PAXG: {
    tile: ['#F6D77A', '#C8912B'],
    shape: `<path fill="#FFF6D8" d="M34 36h28l10 26H24Z"/><path fill="#9A6A14" fill-opacity=".45" d="M24 62h48l-3 6H27Z"/><path stroke="#B07B1C" stroke-width="4" stroke-linecap="round" d="M40 47h16"/>`,
  },
  USDT: {
    tile: ['#46C9A4', '#12876A'],
    shape: `<path fill="none" stroke="#FFFFFF" stroke-width="7" stroke-linecap="round" d="M60 36c-3-5-8-6-12-6-7 0-12 3-12 9 0 13 25 5 25 18 0 6-6 9-13 9-5 0-10-2-13-7M48 22v52"/>`,
  },
} as const;

/**
 * Takes its colour from the gradient with the id "fill", so it has to be used together with
 * gradient(). A radius of 47 on the field of 96 leaves one unit free at each edge.
 */
const DISC = '<circle cx="48" cy="48" r="47" fill="url(#fill)"/>';

/** From above to below: rows of one colour make small files. */
function gradient([from, to]: readonly [string, string]): string {
  // The line from y 0 to y 1 is measured on the box of the shape that it fills, so every shape
  // filled with it runs through both colours, however small it is.
  return `<defs><linearGradient id="fill" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>`;
}

function square(content: string): Picture {
  // The viewBox maps 96 units to 144 pixels, a factor of 1.5: a stroke 4 wide becomes 6 pixels.
  // The xmlns is required because the svg is loaded as an image of its own and not as part of a
  // page.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="144" height="144" viewBox="0 0 96 96" fill="none">${content}</svg>`;
  return { width: 144, height: 144, svg };
}

function scaled(content: string, factor: number): string {
  // Moves the centre to the origin, scales, and moves it back, so the middle stays in place. With
  // a factor of 1.2, x = 10 becomes 48 - 38 * 1.2 = 2.4.
  return `<g transform="translate(48 48) scale(${factor}) translate(-48 -48)">${content}</g>`;
}

function plain({ colors, shape }: (typeof GLYPHS)[keyof typeof GLYPHS]): Picture {
  // FILL and INK are placeholders in the shapes. The replacement minds case, so the attribute name
  // `fill` is left alone.
  const inner = shape.replaceAll('FILL', 'url(#fill)').replaceAll('INK', '#FFFFFF');
  // Without a disc the glyph may fill the field: the circle of pts grows from a radius of 34 to
  // 40.8.
  return square(gradient(colors) + scaled(inner, 1.2));
}

/** The same in white, on a disc. */
function badge({ tile, shape }: (typeof GLYPHS)[keyof typeof GLYPHS]): Picture {
  // The colours are turned round: the body is white, and its details take the lower colour of the
  // disc, so that they look cut out.
  const inner = shape.replaceAll('FILL', '#FFFFFF').replaceAll('INK', tile[1]);
  // Shrunk to stay inside the disc: the circle of pts, with a radius of 34, comes to about 24.5 of
  // the 47.
  return square(`${gradient(tile)}${DISC}${scaled(inner, 0.72)}`);
}

function token({ tile, shape }: (typeof TOKENS)[keyof typeof TOKENS]): Picture {
  return square(`${gradient(tile)}${DISC}${shape}`);
}

function tier(name: string, colors: readonly [string, string]): Picture {
  // The font travels inside the svg, since a browser loads no outside files for an svg that is
  // used as an image.
  const font = readFileSync(BOLD_FONT).toString('base64');
  // The outline runs from y 12 to 158. The notches in its sides span 62 to 108, so they are
  // centred on 85, half the height.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="170" viewBox="0 0 256 170" fill="none">
    <style>@font-face{font-family:Bold;src:url(data:font/ttf;base64,${font})}</style>${gradient(colors)}
    <path fill="url(#fill)" d="M20 12h216a14 14 0 0 1 14 14v36a23 23 0 0 0 0 46v36a14 14 0 0 1-14 14H20a14 14 0 0 1-14-14v-36a23 23 0 0 0 0-46V26a14 14 0 0 1 14-14Z"/>
    <path fill="#FFFFFF" fill-opacity=".18" d="M20 12h120L76 158H20a14 14 0 0 1-14-14v-36a23 23 0 0 0 0-46V26a14 14 0 0 1 14-14Z"/>
    <path stroke="#FFFFFF" stroke-opacity=".8" stroke-width="6" stroke-linecap="round" stroke-dasharray="1 15" d="M174 28v116"/>
    <text x="96" y="112" text-anchor="middle" font-family="Bold" font-size="78" fill="#FFFFFF">${name}</text>
    <path fill="#FFFFFF" d="M204 67c1.5 11 5.5 15 15 18-9.5 3-13.5 7-15 18-1.5-11-5.5-15-15-18 9.5-3 13.5-7 15-18Z"/>
  </svg>`;
  return { width: 256, height: 170, svg };
}

/**
 * Maps a path below assets/images to its picture, 15 in all. The ending of the path matters:
 * drawAll picks the image format by it.
 */
function listPictures(): Record<string, Picture> {
  const pictures: Record<string, Picture> = {};
  for (const [name, glyph] of Object.entries(GLYPHS)) {
    pictures[`ticket/${name}.png`] = plain(glyph);
    pictures[`ticket/badge-${name}.png`] = badge(glyph);
  }
  for (const [name, colors] of Object.entries(TIERS)) {
    // T1 becomes ticket/t1.webp, while the picture itself shows the name in capitals.
    pictures[`ticket/${name.toLowerCase()}.webp`] = tier(name, colors);
  }
  for (const [name, look] of Object.entries(TOKENS)) pictures[`tokens/${name}.png`] = token(look);
  return pictures;
}

async function draw(page: Page, { svg, width, height }: Picture, type: string): Promise<Buffer> {
  // The function runs in the browser and can't see variables of this module, so everything it
  // needs goes in as `input`. The result comes back as base64 text, because raw image bytes
  // wouldn't survive the JSON-like transfer.
  const data = await page.evaluate(
    async (input) => {
      const image = new Image();
      // btoa takes only characters up to code 255, so a shape or name with others would make it
      // throw.
      image.src = `data:image/svg+xml;base64,${btoa(input.svg)}`;
      // Nothing can be painted before the image is decoded; a malformed svg rejects here and stops
      // the run.
      await image.decode();
      const canvas = document.createElement('canvas');
      canvas.width = input.width;
      canvas.height = input.height;
      // The canvas starts out transparent, so whatever the shapes leave free stays see-through.
      canvas.getContext('2d')?.drawImage(image, 0, 0);
      // The quality of 0.9 affects webp only, as PNG is lossless. The split drops the
      // "data:…;base64," in front.
      return canvas.toDataURL(input.type, 0.9).split(',')[1] ?? '';
    },
    { svg, width, height, type },
  );
  return Buffer.from(data, 'base64');
}

async function drawAll(): Promise<void> {
  // One browser and one page serve all the pictures, one after the other. The finally closes the
  // browser after a failure too; files written by then stay.
  const browser = await launchBrowser();
  try {
    const page = await browser.newPage();
    for (const [name, picture] of Object.entries(listPictures())) {
      const file = join(IMAGES, name);
      mkdirSync(dirname(file), { recursive: true });
      const type = name.endsWith('.webp') ? 'image/webp' : 'image/png';
      writeFileSync(file, await draw(page, picture, type));
    }
  } finally {
    await browser.close();
  }
}

drawAll();
