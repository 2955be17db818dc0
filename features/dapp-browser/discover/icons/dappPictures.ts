/*
 * Holds the bundled icons as plain data: path shapes on a 32 by 32 square, with an optional
 * gradient behind them. Most are looked up by catalogue code through the map; the sibling
 * service's drawing is exported by itself, because it is chosen by the site's origin.
 */
import { DISCOVER_SITE_CODE } from '../feed/builtInDapps';

/** A drawing on a square of 32. */
export interface DappDrawing {
  /** From the top left to the bottom right; without one the page shows through. */
  tile?: readonly [from: string, to: string];
  /**
   * Painted in order, so later shapes cover earlier ones. A shape without a fill is drawn as an
   * outline only, and each path must be unique within its drawing, because it serves as the React
   * key.
   */
  shapes: readonly { d: string; fill?: string; stroke?: string; width?: number }[];
}

/**
 * The mascot's tile ends in the same colour, written out there, so a change here does not reach
 * it.
 */
const DARK = '#121908';

/**
 * Segments of length .01 become dots, because strokes have round caps: 2.8 wide for the eyes and
 * 2.2 for the tip on top. The head must come before the dark face, and the face before the eyes,
 * or they would be covered.
 */
export const MARUDO_MASCOT: DappDrawing = {
  tile: ['#3a4a2a', '#121908'],
  shapes: [
    { d: 'M16 8V4.5M16 4.5h.01', stroke: '#c0f641', width: 2.2 },
    {
      d: 'M6 18.5a10 10 0 0 1 20 0v2a6.5 6.5 0 0 1-6.5 6.5h-7A6.5 6.5 0 0 1 6 20.5Z',
      fill: '#c0f641',
    },
    { d: 'M9 18a3.5 3.5 0 0 1 3.5-3.5h7a3.5 3.5 0 0 1 0 7h-7A3.5 3.5 0 0 1 9 18Z', fill: DARK },
    { d: 'M12.8 18h.01M19.2 18h.01', stroke: '#f2f4ed', width: 2.8 },
    { d: 'M14 24.2q2 1.2 4 0', stroke: DARK, width: 1.4 },
  ],
};

/**
 * Three squares and a diamond, each 8 wide and 2 apart, fill the area from 7 to 25 on both axes.
 */
export const TESSAMUND_DRAWING: DappDrawing = {
  tile: ['#262352', '#15132f'],
  shapes: [
    { d: 'M7 7h8v8H7Z', fill: '#8f7bff' },
    { d: 'M17 7h8v8h-8Z', fill: '#ffb454' },
    { d: 'M7 17h8v8H7Z', fill: '#4fd1c5' },
    { d: 'M17 21l4-4l4 4l-4 4Z', fill: '#ffffff' },
  ],
};

/** Well-known dapps, by their codes in the catalogue. */
export const DAPP_DRAWINGS: ReadonlyMap<string, DappDrawing> = new Map([
  [
    DISCOVER_SITE_CODE,
    {
      shapes: [
        { d: 'M16 1L31 16L16 31L1 16Z', fill: '#e8833a' },
        { d: 'M16 9L23 16L16 23L9 16Z', fill: '#ffffff' },
      ],
    },
  ],
  [
    'uniswap',
    {
      tile: ['#FFFFFF', '#FFD4E8'],
      shapes: [
        { d: 'M11.5 24V8.5M8.2 11.8l3.3-3.3l3.3 3.3', stroke: '#e0337f', width: 2.6 },
        { d: 'M20.5 8V23.5M17.2 20.2l3.3 3.3l3.3-3.3', stroke: '#e0337f', width: 2.6 },
      ],
    },
  ],
  [
    'aave',
    {
      tile: ['#8d80e8', '#6a5bd0'],
      shapes: [{ d: 'M9 23L16 9L23 23', stroke: '#ffffff', width: 3.4 }],
    },
  ],
  [
    '1inch',
    {
      tile: ['#111111', '#111111'],
      shapes: [{ d: 'M12 12l4.5-3.5V23.5M12 23.5h9', stroke: '#ffffff', width: 3 }],
    },
  ],
  [
    'curve',
    {
      tile: ['#ffffff', '#e6eefb'],
      shapes: [
        { d: 'M6 19c10 0 10-10 20-10', stroke: '#d9463e', width: 2.6 },
        { d: 'M6 23c10 0 10-10 20-10', stroke: '#e9b949', width: 2.6 },
        { d: 'M6 27c10 0 10-10 20-10', stroke: '#3465c9', width: 2.6 },
      ],
    },
  ],
  ['marudo-mining', MARUDO_MASCOT],
  [
    'pancakeswap',
    {
      tile: ['#dcf5f2', '#aee4de'],
      shapes: [
        { d: 'M5.5 21.5a10.5 4 0 1 0 21 0a10.5 4 0 1 0-21 0', fill: '#b8703c' },
        { d: 'M5.5 18a10.5 4 0 1 0 21 0a10.5 4 0 1 0-21 0', fill: '#e0a457' },
        { d: 'M5.5 14.5a10.5 4 0 1 0 21 0a10.5 4 0 1 0-21 0', fill: '#b8703c' },
        { d: 'M5.5 12a10.5 4 0 1 0 21 0a10.5 4 0 1 0-21 0', fill: '#f3cf8a' },
        { d: 'M13 9.8h6v4h-6Z', fill: '#fff6d8' },
      ],
    },
  ],
]);
