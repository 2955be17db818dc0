import '@/ui/i18n/messages/messageConnection';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { ImInlineNotice } from './ImInlineNotice';

const OPEN_ELSEWHERE = 'social.messageSignedInElsewhere';

interface ElsewhereNoticeProps {
  /** What else the user has to get back here. */
  onRetry?: () => void;
}

/** Messages are open on one phone at a time: here is the way to have them on this one. */
export function ElsewhereNotice({ onRetry }: ElsewhereNoticeProps) {
  const t = useT();
  const { connection, error, refresh } = useNativeImFields('connection', 'error', 'refresh');
  if (connection !== 'error' || error !== OPEN_ELSEWHERE) return null;
  const retry = () => {
    void refresh();
    onRetry?.();
  };
  return <ImInlineNotice message={t(OPEN_ELSEWHERE)} onRetry={retry} />;
}
