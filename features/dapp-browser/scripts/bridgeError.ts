/** A refusal that a page gets with this code. */
export function createBridgeError(message: string, code: number): Error & { code: number } {
  return Object.assign(new Error(message), { code });
}
