/*
 * Shows a small centred line about the limits of writing in a private chat. The model reduces the
 * relationship to one state, the state picks the text, and no text means that nothing is drawn.
 */
import '@/ui/i18n/messages/messagingChat';
import { type ImPrivateRelationship, nativeImPrivateQuotaState } from '@/im/model/privateQuota';
import { type Translate, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';

/** Whether the user may write to the other person of a private chat, and how much; nothing without a limit. */
export function ImPrivateQuotaNotice({ relationship }: { relationship: ImPrivateRelationship }) {
  const t = useT();
  const { safetyCardSurface, optionRecommendedSurface, warningText } = useBrandTokens();
  const { secondary } = useTextTokens();
  const text = describeQuota(relationship, t);
  if (!text) return null;
  // The colours follow this flag and not the state, so every text but that of a blocked
  // relationship is expected in the quiet colours.
  const { blocked } = relationship;
  return (
    <Box
      className="px-[16px] py-[6px]"
      style={{ backgroundColor: blocked ? safetyCardSurface : optionRecommendedSurface }}
    >
      <Text
        style={{
          fontSize: 12,
          lineHeight: 18,
          textAlign: 'center',
          color: blocked ? warningText : secondary,
        }}
      >
        {text}
      </Text>
    </Box>
  );
}

/**
 * Undefined means no notice. A state added to the model without a case here would also end as
 * undefined and stay silent.
 */
function describeQuota(relationship: ImPrivateRelationship, t: Translate): string | undefined {
  switch (nativeImPrivateQuotaState(relationship)) {
    case 'friend':
      return undefined;
    case 'blocked':
      return t('social.privateBlocked');
    case 'unfollowed':
      return t('social.privateFollowToStart');
    case 'available':
      // The only text with a number: with 2 remaining messages the translation gets a count of 2
      // and can pick its plural form.
      return t('social.privateRemaining', { count: relationship.remainingMessages });
    case 'exhausted':
      return t('social.privateLimitReached');
  }
}
