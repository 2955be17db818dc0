/*
 * Lists recommended communities with a way to join each, for a signed-in messaging user. The outer
 * component checks for the identity, and the inner one loads the rows and draws them.
 */
import '@/ui/i18n/messages/groupJoining';
import '@/ui/i18n/messages/recommendedCommunities';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { ImInlineNotice } from '../messaging-kit/ImInlineNotice';
import { RecommendedCommunity } from './joining/RecommendedCommunity';
import { useRecommendations } from './joining/useRecommendations';

/** Communities that the user may want to join. */
export function NativeImCommunityRecommendations() {
  // Checked in a component of its own, so the recommendations hook doesn't run at all without an
  // identity.
  const isSignedIn = useNativeImSelector(({ payload }) => payload !== null);
  return isSignedIn ? <Recommended /> : null;
}

function Recommended() {
  const t = useT();
  const { rows, isJoining, error, join, reload } = useRecommendations();
  // Takes no space when there is nothing to show. An error with no rows still draws its notice,
  // without the hint above it.
  if (rows.length === 0 && !error) return null;
  return (
    <Box className="py-[8px]">
      {rows.length > 0 ? (
        <Text size="sm" className="px-[16px] py-[6px] text-fg-muted">
          {t('social.communityJoinHint')}
        </Text>
      ) : null}
      {rows.map((row) => (
        <RecommendedCommunity
          key={row.groupId}
          community={row}
          disabled={isJoining}
          onJoin={() => void join(row)}
        />
      ))}
      {error ? (
        <ImInlineNotice
          message={t(
            error === 'load' ? 'social.communityLoadFailed' : 'social.communityJoinFailed',
          )}
          onRetry={reload}
        />
      ) : null}
    </Box>
  );
}
