import { join } from 'node:path';

export const projectRoot = join(__dirname, '..');

/** Builds and unpacked tools; git ignores it and `npm ci` empties it. */
export const cacheDir = join(projectRoot, 'node_modules/.cache/zanthorel');
