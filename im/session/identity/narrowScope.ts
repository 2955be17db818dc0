import type { ImIdentityScope } from '@/im/requests/identity';

/** A scope that ends as soon as one of the conditions no longer holds, too. */
export function narrowScope(
  scope: ImIdentityScope,
  ...conditions: readonly (() => boolean)[]
): ImIdentityScope {
  return {
    session: scope.session,
    requireCurrent: () => {
      scope.requireCurrent();
      if (!conditions.every((holds) => holds())) throw staleIdentity();
    },
  };
}

export function staleIdentity(): Error {
  return new Error('NATIVE_IM_IDENTITY_STALE');
}

export function identityMismatch(): Error {
  return new Error('NATIVE_IM_IDENTITY_RESULT_MISMATCH');
}
