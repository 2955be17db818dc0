import type { NodeHandler } from './nodeFaults';

/** Lets a node answer a fetch without a socket between them. */
export function answerFetch(handle: NodeHandler) {
  return async (url: string, init: RequestInit): Promise<Response> => {
    const { pathname, searchParams } = new URL(url);
    const { status, headers, body } = await handle({
      method: init.method ?? 'GET',
      path: pathname,
      query: searchParams,
      body: String(init.body ?? ''),
    });
    if (status === 0) throw new TypeError('Network request failed');
    return Response.json(body, { status, headers });
  };
}
