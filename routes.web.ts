/// <reference types="expo/types/metro-require" />
import type { ComponentType } from 'react';
import { laterScreen } from '@/frame/laterScreen';

/**
 * The pages in the browser. The app's frame and its two first screens belong to the start; every
 * other page is a file of its own, fetched when it is opened. The router asks each layout at the start
 * for its first page, so the layouts of features are there, too, and fetch what they draw.
 */
const startPages = require.context(
  './app',
  true,
  /(_layout|^\.\/index|\(tabs\)\/home|create-or-import)\.tsx$/,
);
const laterPages = require.context(
  './app',
  true,
  /^(?!.*(_layout|^\.\/index|\(tabs\)\/home|create-or-import)\.tsx$).*\.tsx$/,
  'lazy',
);

interface Page {
  readonly default: ComponentType;
}

const loadedPages = new Map<string, Page>();

function loadPage(path: string): unknown {
  if (startPages.keys().includes(path)) return startPages(path);
  // A page that is there must draw at once: even a settled promise would show an empty page first.
  return loadedPages.get(path) ?? fetchPage(path).catch(() => fetchAgain(path));
}

/** The router asks for a page once: one that failed, perhaps ahead of its opening, goes on trying itself. */
function fetchAgain(path: string): Page {
  return { default: laterScreen(async () => (await fetchPage(path)).default) };
}

async function fetchPage(path: string): Promise<Page> {
  const page: Page = await laterPages(path);
  loadedPages.set(path, page);
  return page;
}

export const ctx = Object.assign(loadPage, {
  keys: () => [...startPages.keys(), ...laterPages.keys()],
  resolve: startPages.resolve,
  id: startPages.id,
});
