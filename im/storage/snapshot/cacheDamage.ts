/** What is stored of a scope doesn't fit together; reading it again won't help. */
export class ImCacheDamage extends Error {
  override readonly name = 'ImCacheDamage';
}

/** Unlike a store that can't be read, which may work again later. */
export function isImCacheDamage(error: unknown): boolean {
  return error instanceof ImCacheDamage || error instanceof SyntaxError;
}
