/** Makes the page that draws the charts anew, for a commit: node --import tsx tools/chartPage.ts */
import { writeFileSync } from 'node:fs';
import { buildChartPage, CHART_PAGE } from './web/buildChartPage';

buildChartPage().then((page) => writeFileSync(CHART_PAGE, page));
