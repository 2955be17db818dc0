/*
 * Turns the flags of the yield page into notices: missing language, loading, failed reads and an
 * unavailable video. The flags are judged independently, so several notices can stand together,
 * but the two read failures share one.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ReadFailure } from '../shared/ReadFailure';

interface YieldNoticesProps {
  /** The yield comes in the interface's language. */
  hasLanguage: boolean;
  isLoading: boolean;
  hasNoStatus: boolean;
  hasNoHistory: boolean;
  /**
   * Set only by a status that says so; an unknown status leaves it false.
   */
  hasNoVideo: boolean;
  /**
   * Serves both kinds of failure, as `refresh` repeats each enabled read.
   */
  onRetry: () => Promise<void>;
}

/** What the yield page lacks, and why. */
export function YieldNotices(props: YieldNoticesProps) {
  const { hasLanguage, isLoading, hasNoStatus, hasNoHistory, hasNoVideo, onRetry } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // A fragment rather than a box, so that absent notices leave no empty gap in the parent's
  // column. If both reads fail, the text on the status wins and one retry covers both.
  return (
    <>
      {hasLanguage ? null : (
        <Text role="alert" size="sm" style={{ color: errorAccent }}>
          {t('ticketVideo.languageUnavailable')}
        </Text>
      )}
      {isLoading ? (
        <Box className="flex-row items-center justify-center gap-[8px]">
          <Spinner />
          <Text size="sm" className="text-fg-secondary">
            {t('ticketYield.loading')}
          </Text>
        </Box>
      ) : null}
      {hasNoStatus || hasNoHistory ? (
        <ReadFailure
          text={t(hasNoStatus ? 'ticketYield.unavailable' : 'ticketYield.historyError')}
          onRetry={onRetry}
        />
      ) : null}
      {hasNoVideo ? (
        <Text size="sm" className="text-fg-secondary">
          {t('ticketYield.videoUnavailable')}
        </Text>
      ) : null}
    </>
  );
}
