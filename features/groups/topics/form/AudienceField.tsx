/*
 * Lets the user pick one audience: first its mode, then, in the titles mode, the single titles. It
 * keeps no state; each press builds a new audience with the helpers from channelAudiences and
 * hands it to onChange. The caller decides which modes and titles are on offer, so the same field
 * serves reading and posting.
 */
import {
  type ChannelAudience,
  MAX_CHANNEL_TITLE_CONDITIONS,
} from '@/im/model/groups/channelPermissions';
import type { GroupTitle } from '@/im/model/groups/groupTitles';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { CommunityChoice } from '../../CommunityChoice';
import { CommunityLoading } from '../../CommunityLoading';
import { CommunityNotice } from '../../CommunityNotice';
import { withMode, withTitle } from './channelAudiences';

/** How it stands with the titles that the group gives its members. */
export interface TitleCatalogState {
  loading: boolean;
  failed: boolean;
  reload: () => void;
}

interface AudienceFieldProps extends TitleCatalogState {
  label: 'channelAccess.readLabel' | 'channelAccess.postLabel';
  audience: ChannelAudience;
  /**
   * The modes on offer; for posting they depend on who may read.
   */
  modes: readonly ChannelAudience['mode'][];
  /**
   * The titles on offer, which the caller may have narrowed to those that can read.
   */
  titles: readonly GroupTitle[];
  disabled: boolean;
  onChange: (audience: ChannelAudience) => void;
}

/**
 * Changing to another mode than titles also empties the chosen titles, so going back to titles
 * begins with none.
 */
export function AudienceField(props: AudienceFieldProps) {
  const { label, audience, modes, disabled, onChange } = props;
  const t = useT();
  return (
    <Box className="gap-[8px]">
      <CommunityChoice
        compact
        label={t(label)}
        value={audience.mode}
        choices={modes.map((value) => ({ value, label: t(`channelAccess.mode.${value}`) }))}
        disabled={disabled}
        onChange={(mode) => onChange(withMode(audience, mode))}
      />
      {audience.mode === 'titles' ? (
        <>
          <Text size="sm" className="text-fg-muted">
            {t('channelAccess.anyTitle', { max: MAX_CHANNEL_TITLE_CONDITIONS })}
          </Text>
          <Titles {...props} />
        </>
      ) : null}
    </Box>
  );
}

function Titles(props: AudienceFieldProps) {
  const { audience, titles, loading, failed, reload, disabled, onChange } = props;
  const t = useT();
  // Loading and failure are asked about before the count, since the list may be empty in both
  // cases and would then wrongly read as a group without titles.
  if (loading) return <CommunityLoading />;
  if (failed)
    return <CommunityNotice message={t('channelAccess.catalogUnavailable')} retry={reload} />;
  if (titles.length === 0) return <CommunityNotice message={t('channelAccess.noTitles')} />;
  // At the limit the titles not chosen are locked, while the chosen ones stay open; otherwise a
  // full choice could never be changed.
  const isFull = audience.titleIds.length >= MAX_CHANNEL_TITLE_CONDITIONS;
  return titles.map(({ titleId, name }) => {
    const isChosen = audience.titleIds.includes(titleId);
    const isDisabled = disabled || (isFull && !isChosen);
    return (
      <Pressable
        key={titleId}
        accessibilityRole="checkbox"
        accessibilityLabel={name}
        aria-checked={isChosen}
        disabled={isDisabled}
        className="min-h-[44px] flex-row items-center justify-between gap-[8px] active:opacity-70 disabled:opacity-50"
        onPress={() => onChange(withTitle(audience, titleId))}
      >
        <Text className="flex-1">{name}</Text>
        <Text>{isChosen ? '✓' : '○'}</Text>
      </Pressable>
    );
  });
}
