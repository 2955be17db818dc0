/*
 * Builds the chart page anew and compares it with the saved file, character for character.
 */
import { readFileSync } from 'node:fs';
import { buildChartPage, CHART_PAGE } from './buildChartPage';

test('the page in the app is made of the present sources (else run tools/chartPage.ts)', async () => {
  // Compared outside of expect, so a failure doesn't print two minified pages.
  expect(readFileSync(CHART_PAGE, 'utf8') === (await buildChartPage())).toBe(true);
});
