/*
 * Lists the submissions that are still kept on the device and links them to the pages where they
 * can be taken up again. The screen first asks whether writing is available at all, and the stored
 * entries are read only after that. Everything a row shows comes from the entry's scope and its
 * time of creation: the scope's first part picks the title, and the whole scope gives the route.
 */
import '@/ui/i18n/messages/communityHome';
import '@/ui/i18n/messages/communityErrors';
import { router } from 'expo-router';
import { isOneOf } from '@/im/model/fieldChecks';
import {
  areCommunityWritesAvailable,
  useCommunityPendingOwner,
} from '@/im/session/topics/communityOwner';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import {
  type CommunityPendingIntent,
  listCommunityPendingIntents,
} from '@/im/storage/communityPendingIntents';
import { useLanguage, useT } from '@/ui/i18n/t';
import { CommunityError } from '../groups/CommunityError';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityLoading } from '../groups/CommunityLoading';
import { CommunityNotice } from '../groups/CommunityNotice';
import { CommunityRow } from '../groups/CommunityRow';
import { CommunityShell } from '../groups/CommunityShell';
import { recoveryRoute } from './recovery/recoveryRoute';

/**
 * Kinds with a title of their own. One added here also needs a message under
 * community.recoveryKind, as the key is built from the name.
 */
const KINDS = ['channel', 'thread', 'article', 'event', 'message'] as const;

/** What was left unsent, or has no outcome yet. Each entry leads to the page that can send it again. */
export function CommunityRecoveryScreen() {
  const t = useT();
  return (
    <CommunityIdentity>
      <CommunityShell title={t('community.pendingSubmissions')}>
        {areCommunityWritesAvailable() ? (
          <PendingIntents />
        ) : (
          <CommunityNotice message={t('community.unavailable')} />
        )}
      </CommunityShell>
    </CommunityIdentity>
  );
}

function PendingIntents() {
  const t = useT();
  const owner = useCommunityPendingOwner();
  // Without an owner nothing is read from storage and the answer is an empty list, so the page
  // says that nothing is pending instead of showing an error.
  const { value, busy, error, refresh } = useCommunityResource('pending-recovery', async () =>
    owner ? listCommunityPendingIntents(owner) : [],
  );
  // An undefined or null value means not read yet and shows neither notice nor rows; the notice
  // needs a list of length 0.
  return (
    <>
      <CommunityError error={error} retry={refresh} />
      {busy ? <CommunityLoading /> : null}
      {value?.length === 0 ? <CommunityNotice message={t('community.noPending')} /> : null}
      {value?.map((intent) => (
        <IntentRow key={intent.scope} intent={intent} />
      ))}
    </>
  );
}

function IntentRow({ intent: { scope, createdAt } }: { intent: CommunityPendingIntent }) {
  const t = useT();
  const language = useLanguage();
  // Takes what stands before the first colon: 'thread:c1' gives 'thread', which is in KINDS and
  // gets its own title. Any other prefix falls back to the general one, so an entry of an unknown
  // kind is still listed.
  const [kind = ''] = scope.split(':', 1);
  // A scope without a route still makes a row, but one without a press handler.
  const route = recoveryRoute(scope);
  return (
    <CommunityRow
      title={t(
        isOneOf(kind, KINDS) ? `community.recoveryKind.${kind}` : 'community.pendingSubmissions',
      )}
      description={new Date(createdAt).toLocaleString(language)}
      onPress={route ? () => router.push(route) : undefined}
    />
  );
}
