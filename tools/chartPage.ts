/** Makes the page that draws the charts anew, for a commit: npm run chart-page */
import { writeFileSync } from 'node:fs';
import { buildChartPage, CHART_PAGE } from './web/buildChartPage';

buildChartPage().then((page) => writeFileSync(CHART_PAGE, page));
