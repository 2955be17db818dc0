/*
 * Shows the user's own join requests as settings rows, each with its outcome and a hint of what a
 * press leads to. The press itself is left to the parent through onOpen.
 */
import type { ImOwnGroupJoinRequest } from '@/im/requests/groups/joining';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';

interface NativeImGroupRequestHistoryProps {
  requests: readonly ImOwnGroupJoinRequest[];
  onOpen: (request: ImOwnGroupJoinRequest) => void;
}

/** What became of the user's own requests. */
export function NativeImGroupRequestHistory(props: NativeImGroupRequestHistoryProps) {
  const { requests, onOpen } = props;
  const t = useT();
  // Without requests the heading goes as well, not just the rows.
  if (requests.length === 0) return null;
  return (
    <Box className="gap-[8px]">
      <Text size="sm" className="text-fg-muted">
        {t('social.groupMyJoinRequests')}
      </Text>
      <ImSettingsSection>
        {requests.map((request, index) => (
          <ImSettingsRow
            key={request.requestId}
            label={request.groupName}
            description={t(`social.groupJoinResult_${request.status}`)}
            value={t(nextStepKey(request))}
            last={index === requests.length - 1}
            onPress={() => onOpen(request)}
          />
        ))}
      </ImSettingsSection>
    </Box>
  );
}

/**
 * Membership outranks the status: a request with joined true offers the chat even if its status
 * still reads 'pending'. Otherwise 'pending' leads to the progress, and any other status to the
 * group.
 */
function nextStepKey({ joined, status }: ImOwnGroupJoinRequest) {
  if (joined) return 'social.groupJoinOpenChat';
  return status === 'pending' ? 'social.groupJoinViewProgress' : 'social.groupJoinViewGroup';
}
