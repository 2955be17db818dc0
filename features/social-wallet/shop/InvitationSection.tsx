import { useSyncExternalStore } from 'react';
import { invitationShopApi } from '@/im/requests/money/invitationShop';
import type { SocialWalletAuthorization } from '@/im/session/money/useSocialWalletAuthorization';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useScopedObject } from '@/im/session/useScopedObject';
import { clock } from '@/platform/clock/clock';
import { InvitationShop } from './InvitationShop';
import { PendingPanel } from './PendingPanel';
import { SocialInvitationShop } from './SocialInvitationShop';
import type { SocialShop } from './SocialShop';
import type { SocialShopState } from './socialShopState';

interface InvitationSectionProps {
  shop: SocialShop;
  state: SocialShopState;
  authorization: Pick<SocialWalletAuthorization, 'scopeForCurrent'>;
  onIdentityChanged: () => Promise<void> | void;
}

/** The invitation shop, which alone settles what is pending there. */
export function InvitationSection(props: InvitationSectionProps) {
  const { shop, state, authorization, onIdentityChanged } = props;
  const { scopeForCurrent } = authorization;
  const readState = useNativeImStateReader();
  const invitations = useScopedObject(
    shop,
    () =>
      new InvitationShop({
        shop,
        openInvitations: () => invitationShopApi(scopeForCurrent()),
        onIdentityChanged: async () => {
          await onIdentityChanged();
          const { payload, hydrateProfiles } = readState();
          const anew = { force: true, bypassCooldown: true };
          if (payload) await hydrateProfiles([payload.userId], undefined, anew);
        },
        now: () => clock.now(),
        newRequestId: () => crypto.randomUUID(),
      }),
  );
  const offer = useSyncExternalStore(invitations.subscribe, invitations.getState);
  const { queryOrder: query, retry, discard } = invitations;
  return (
    <>
      {state.pending?.kind === 'invitation' ? (
        <PendingPanel state={state} actions={{ query, retry, discard }} />
      ) : null}
      <SocialInvitationShop invitations={invitations} offer={offer} state={state} />
    </>
  );
}
