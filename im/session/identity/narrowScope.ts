import type { ImIdentityScope } from '@/im/requests/identity';
import { staleIdentity } from './identityErrors';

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
