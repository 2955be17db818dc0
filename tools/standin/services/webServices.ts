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
