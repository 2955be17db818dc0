import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const SHARED_SCRIPT = /<script src="([^"]+\/__common-[^"]+)" defer><\/script>/;

/**
 * The bundler puts what several pages share into one file and has it loaded first of all, so that
 * every new page would slow the start down. The start doesn't need it: it comes with the first page
 * that is fetched.
 */
export function loadSharedCodeLater(buildDir: string): void {
  const file = join(buildDir, 'index.html');
  const page = readFileSync(file, 'utf8');
  writeFileSync(
    file,
    page.replace(SHARED_SCRIPT, (_, path) => `<script>${loaderFor(path)}</script>`),
  );
}

/** Stands before the function with which the build fetches pages; that one loads no file twice. */
function loaderFor(path: string): string {
  return `(() => {
  let fetchCode;
  const fetchPage = (page) => fetchCode(${JSON.stringify(path)}).then(() => fetchCode(page));
  Object.defineProperty(globalThis, '__loadBundleAsync', {
    get: () => fetchCode && fetchPage,
    set: (value) => { fetchCode = value; },
  });
})();`;
}
