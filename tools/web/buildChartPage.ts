import { join } from 'node:path';
import { build } from 'esbuild';
import { projectRoot } from '../paths';

export const CHART_PAGE = join(projectRoot, 'assets/ticket-chart.html');

/** It needs no network and gets none. "unsafe-eval" lets a browser run what the app injects. */
const POLICY =
  "default-src 'none'; script-src 'unsafe-inline' 'unsafe-eval'; style-src 'unsafe-inline'";

/** The charts' drawing library and our page around it, joined into one file. */
export async function buildChartPage(): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [join(projectRoot, 'ui/chart/page/chartPage.ts')],
    bundle: true,
    minify: true,
    write: false,
    // The web views of the oldest phones that the app runs on.
    target: 'chrome87',
    conditions: ['production'],
  });
  const script = outputFiles[0]?.text.trim().replaceAll('</script', '<\\/script');
  return `<!doctype html>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<meta name="viewport" content="width=device-width, initial-scale=1, user-scalable=no">
<style>
  html, body { height: 100%; margin: 0; overflow: hidden; overscroll-behavior: none; }
  body { -webkit-tap-highlight-color: transparent; -webkit-user-select: none; user-select: none; }
</style>
<body>
<script>${script}</script>
`;
}
