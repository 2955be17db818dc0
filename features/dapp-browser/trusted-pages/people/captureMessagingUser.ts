import { createImIdentityScope, type ImIdentityScope } from '@/im/requests/identity';
import { captureImRequestIdentity } from '@/im/requests/requestIdentity';

interface MessagingUser extends ImIdentityScope {
  /** Undefined until messaging knows it. */
  readonly uid?: string;
}

/** Pins a page's question to the user of this moment; null when nobody messages. */
export async function captureMessagingUser(path: string): Promise<MessagingUser | null> {
  const { uid, requireCurrent } = captureImRequestIdentity(path);
  if (uid === null) return null;
  const scope = await createImIdentityScope();
  const requireBoth = () => {
    requireCurrent();
    scope.requireCurrent();
  };
  requireBoth();
  return { uid, session: scope.session, requireCurrent: requireBoth };
}
