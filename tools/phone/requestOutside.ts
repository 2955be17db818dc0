import { type IncomingMessage, request } from 'node:http';
import { localSiteAddress } from '@/platform/local-sites/siteAddress';

export type Outgoing = {
  method: string;
  headers: Iterable<readonly [string, string]>;
  body?: Uint8Array;
  signal?: AbortSignal;
};
export type Answer = { incoming: IncomingMessage; url: string };

const MOST_REDIRECTS = 20;

/** Where the stand-in answers for this address: everything out there is its, ".example" sites included. */
export function addressOutside(standin: URL, url: string): URL {
  const address = new URL(localSiteAddress(url, standin.port));
  if (address.host !== standin.host && !address.hostname.endsWith('.localhost')) {
    throw new Error(`Unable to resolve host "${address.hostname}"`);
  }
  return address;
}

/** The phone's way to the net; it follows redirects as the phone does. */
export async function requestOutside(
  standin: URL,
  url: string,
  outgoing: Outgoing,
  redirects = MOST_REDIRECTS,
): Promise<Answer> {
  const incoming = await send(standin, addressOutside(standin, url), outgoing);
  const { statusCode = 0, headers } = incoming;
  // A 3xx without a location, such as 304, is a final answer. When the allowance is used up, the
  // last redirect itself is returned and no error is thrown.
  if (statusCode < 300 || statusCode > 399 || !headers.location || !redirects) {
    return { incoming, url };
  }
  // Drains the body that nobody will read. Left unread, it would keep the connection occupied.
  incoming.resume();
  const isRepeated = statusCode === 307 || statusCode === 308;
  // 307 and 308 repeat the method and body. After a 302, for instance, a POST goes on as a GET
  // without a body.
  const next = isRepeated ? outgoing : { ...outgoing, method: 'GET', body: undefined };
  // A relative location such as "/next" is resolved against the address that sent it.
  return requestOutside(standin, new URL(headers.location, url).href, next, redirects - 1);
}

function send(standin: URL, address: URL, outgoing: Outgoing): Promise<IncomingMessage> {
  const { method, headers, body, signal } = outgoing;
  const options = {
    host: standin.hostname,
    port: standin.port,
    path: address.pathname + address.search,
    method,
    headers: { ...Object.fromEntries(Array.from(headers)), host: address.host },
    signal,
  };
  return new Promise((resolve, reject) => {
    request(options, resolve).on('error', reject).end(body);
  });
}
