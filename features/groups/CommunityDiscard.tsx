import '@/ui/i18n/messages/communityDrafts';
import { captureError } from '@/api/log/captureError';
import type { CommunityIntent } from '@/im/session/topics/useCommunityIntent';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';

/** Gives up what a form had sent earlier. Draws nothing as long as that may still be settled. */
export function CommunityDiscard({
  intent,
}: {
  intent: Pick<CommunityIntent<never>, 'canDiscard' | 'discard'>;
}) {
  const t = useT();
  const discard = () =>
    intent
      .discard()
      .catch((error) => captureError(error, { feature: 'community', action: 'discard' }));
  return intent.canDiscard ? (
    <AppButton variant="outline" text={t('community.discard')} onPress={discard} />
  ) : null;
}
