import { isRecord, parseJson, type Service } from '../http';

const LEGAL_PAGES: Readonly<Record<string, string>> = {
  '/zant-docs/terms-of-service.html': 'Terms of service',
  '/zant-docs/privacy-policy.html': 'Privacy policy',
};

/** The two pages of the product's web site that the app opens. */
export const serveLegalPages: Service = async ({ path }) => {
  const title = LEGAL_PAGES[path];
  return title
    ? { status: 200, html: `<!doctype html><title>${title}</title><h1>${title}</h1>` }
    : null;
};

const FAVICON =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"><circle cx="1" cy="1" r="1" fill="#38bdf8"/></svg>';

/** The service that has an icon for every site. */
export const serveFavicons: Service = async ({ path }) =>
  path === '/s2/favicons'
    ? { status: 200, bytes: Buffer.from(FAVICON), headers: { 'Content-Type': 'image/svg+xml' } }
    : null;

/** The outside analytics service; puts what it gets into the list. */
export function createAnalytics(events: Record<string, unknown>[]): Service {
  return async ({ path, body }) => {
    if (path !== '/analytics/2/httpapi') return null;
    const batch = parseJson(body);
    if (!isRecord(batch) || !batch.api_key || !Array.isArray(batch.events)) return { status: 400 };
    events.push(...batch.events);
    return { status: 200, body: { code: 200, events_ingested: batch.events.length } };
  };
}
