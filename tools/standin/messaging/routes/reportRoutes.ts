import type { Routes } from './route';

/** Messages that people complain about. */
export function createReportRoutes(): Routes {
  let cases = 0;
  return {
    'POST /report': () => {
      cases += 1;
      return { caseId: `case-${cases}` };
    },
  };
}
