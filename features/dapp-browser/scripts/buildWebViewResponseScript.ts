/*
 * Builds the script that brings the app's answer to the page's waiting request.
 */
import type { DappRpcError } from './dappRpcError';
import { literal, pageScript } from './pageScript';

export type DappResponse = { result: unknown } | { error: DappRpcError };

/** Settles the page's request of that id; `origin` is the site that asked. */
export function buildWebViewResponseScript(
  id: string,
  response: DappResponse,
  origin?: string,
): string {
  // The key decides, not its value: `{ result: undefined }` still resolves.
  const settle =
    'error' in response
      ? `request.reject(${literal(response.error)});`
      : `request.resolve(${literal(response.result)});`;
  // The entry is deleted before it is settled, so a second answer finds nothing and only warns.
  return pageScript(
    `const id = ${literal(id)};
    const requests = window._rn_callbacks;
    const request = requests && requests[id];
    if (!request) return console.warn('No request waits for this answer', id);
    delete requests[id];
    ${settle}`,
    { origin },
  );
}
