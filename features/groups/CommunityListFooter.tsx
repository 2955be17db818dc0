/*
 * Draws what follows the rows of a list, going by the list's own state: a spinner, a button for
 * more and a notice with a way to refresh. Each has its own condition, so they can show together.
 */
import '@/ui/i18n/messages/communityKit';
import type { CommunityList } from '@/im/session/topics/useCommunityList';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityLoading } from './CommunityLoading';
import { CommunityNotice } from './CommunityNotice';

interface CommunityListFooterProps
  extends Pick<CommunityList<unknown>, 'busy' | 'hasMore' | 'capped' | 'more' | 'refresh'> {
  /**
   * Only the number named in the notice. It doesn't bound the list, so it has to agree with the
   * bound the list really has.
   */
  limit?: number;
}

/** The end of a list: what is on its way, and what else there is. */
export function CommunityListFooter(props: CommunityListFooterProps) {
  const { busy, hasMore, capped, more, refresh, limit = 300 } = props;
  const t = useT();
  return (
    <>
      {busy ? <CommunityLoading /> : null}
      {hasMore ? (
        <AppButton
          variant="outline"
          text={t('community.loadMore')}
          loading={busy}
          onPress={() => void more()}
        />
      ) : null}
      {capped ? (
        <CommunityNotice
          message={t('community.listBound', { count: limit })}
          retry={() => void refresh()}
        />
      ) : null}
    </>
  );
}
