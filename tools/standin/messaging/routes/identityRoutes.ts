/*
 * Serves the identity of a device's account: who it is, proving and selecting a wallet address,
 * and recovery by email. Handlers get an account id instead of a person, since an account may
 * still be on its way to one. They keep no state; a challenge id returned by one call is sent back
 * in the next, and IdentityProofs or EmailRecovery connects the two.
 */
import type { StandinRequest } from '../../http';
import { choiceIn, fieldsOf, textIn } from '../fields';
import type { EmailRecovery } from '../identity/EmailRecovery';
import type { Identities } from '../identity/Identities';
import { IDENTITY_OPERATIONS, type IdentityProofs } from '../identity/IdentityProofs';

/** These are for a device's account: who that is, they tell and change. */
type IdentityRoute = (accountId: string, request: StandinRequest) => unknown;

export function createIdentityRoutes(
  identities: Identities,
  proofs: IdentityProofs,
  recovery: EmailRecovery,
): Record<string, IdentityRoute> {
  return {
    'GET /identity': (accountId) => identities.describe(identities.find(accountId)),
    'POST /identity/session': (accountId) => {
      const person = identities.personOf(accountId);
      // The person is entered for this account before being described, so the reply shows the
      // identity after the session has begun.
      identities.enter(accountId, person);
      return identities.describe(person);
    },
    'POST /identity/challenge': (accountId, request) => {
      const fields = fieldsOf(request);
      const operation = choiceIn(fields, 'operation', IDENTITY_OPERATIONS);
      return proofs.challenge(accountId, textIn(fields, 'walletAddressId'), operation);
    },
    'POST /identity/complete': (accountId, request) => {
      const fields = fieldsOf(request);
      const signature = textIn(fields, 'signature');
      return proofs.complete(accountId, textIn(fields, 'challengeId'), signature);
    },
    'POST /identity/select': (accountId, request) => {
      const fields = fieldsOf(request);
      // The caller also states which identity it expects behind the address, and proofs.select
      // gets both to compare.
      const expectedSocialUid = textIn(fields, 'expectedSocialUid');
      return proofs.select(accountId, textIn(fields, 'walletAddressId'), expectedSocialUid);
    },
    'GET /identity/email': (accountId) => recovery.describe(accountId),
    'POST /identity/email/code': (accountId, request) => {
      const fields = fieldsOf(request);
      // Both calls are there for their refusal of other values. The results are dropped, because
      // recovery.send takes neither an operation nor a locale.
      choiceIn(fields, 'operation', ['recover']);
      choiceIn(fields, 'locale', ['zh-CN', 'en-US']);
      return recovery.send(accountId, textIn(fields, 'email'));
    },
    'POST /identity/email/verify': (accountId, request) => {
      const fields = fieldsOf(request);
      return recovery.verify(accountId, textIn(fields, 'challengeId'), textIn(fields, 'code'));
    },
  };
}
