/*
 * Draws the sheet in which one level of a region is searched and chosen. The open level, the typed
 * text, the rows and the paging all come from the `regions` object, so the sheet keeps no state of
 * its choice. Pressing a row passes on the region prepared for it and closes the sheet. The
 * catalog link in between stands apart, with its own failure and retry.
 */
import { useState } from 'react';
import { FlatList } from 'react-native';
import { captureError } from '@/api/log/captureError';
import type { GroupTopicRegion } from '@/im/model/groups/groupTopics';
import { getGroupTopicRegionCatalogUrl } from '@/im/requests/groups/topicRegions';
import { openAddress } from '@/platform/open-address/openAddress';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { CommunityError } from '../../CommunityError';
import { CommunityLoading } from '../../CommunityLoading';
import { useSheetRoom } from '../../settings/useSheetRoom';
import { PageButtons } from '../PageButtons';
import type { TopicRegions } from './useTopicRegions';

interface RegionSheetProps {
  /**
   * Must be the object that the opening buttons use. A second call of the hook in here would have
   * a level of its own, and the sheet would never open.
   */
  regions: TopicRegions;
  disabled: boolean;
  onChange: (region: GroupTopicRegion) => void;
}

const MAX_SEARCH = 80;
/**
 * An upper bound only: the list may shrink below it when the box, itself limited to the sheet's
 * room, has less space left.
 */
const MAX_LIST_HEIGHT = 380;
/**
 * The keys are the levels themselves, so a new level needs its title here too.
 */
const TITLES = {
  country: 'groupTopicProfile.chooseCountry',
  subdivision: 'groupTopicProfile.chooseSubdivision',
  city: 'groupTopicProfile.chooseCity',
} as const;

/** Where one part of a region is chosen. */
export function RegionSheet({ regions, disabled, onChange }: RegionSheetProps) {
  const t = useT();
  const room = useSheetRoom();
  const { level, text, setText, choices, resource, previous, next, close } = regions;
  const { busy, error, refresh } = resource;
  // Rows stay visible but can't be pressed while their list is being read or after it has failed.
  const rests = disabled || busy || error !== null;
  // With no level open the sheet stays mounted but closed, and its title falls back to that of the
  // countries.
  return (
    <SheetShell isOpen={level !== null} onClose={close} scrollable={false}>
      <SheetHeader title={t(TITLES[level ?? 'country'])} onClose={close} noBorder />
      <Box className="gap-[8px] px-[16px]" style={{ maxHeight: room }}>
        <Input>
          <InputField
            value={text}
            maxLength={MAX_SEARCH}
            accessibilityLabel={t('groupTopicProfile.searchRegion')}
            placeholder={t('groupTopicProfile.searchRegion')}
            onChangeText={setText}
          />
        </Input>
        <CommunityError error={error} retry={refresh} />
        <Catalog />
        {busy ? <CommunityLoading /> : null}
        <FlatList
          data={choices}
          keyExtractor={({ key }) => key}
          keyboardShouldPersistTaps="handled"
          style={{ maxHeight: MAX_LIST_HEIGHT, flexShrink: 1 }}
          renderItem={({ item }) => (
            <Pressable
              disabled={rests}
              className="min-h-[48px] justify-center active:opacity-70 disabled:opacity-50"
              onPress={() => {
                // The region comes complete from the choice: another country already leaves out
                // the old subdivision and city, so nothing has to be cleared here.
                onChange(item.region);
                close();
              }}
            >
              <Text>{item.label}</Text>
            </Pressable>
          )}
        />
        <PageButtons disabled={busy} previous={previous} next={next} />
      </Box>
    </SheetShell>
  );
}

/** Where the names of the places come from. */
function Catalog() {
  const t = useT();
  const [hasFailed, setHasFailed] = useState(false);
  // Also serves as the retry, so the earlier failure is taken away before the next attempt.
  const open = async () => {
    setHasFailed(false);
    try {
      // Getting the address happens inside the `try` as well, so a failure there is reported in
      // the same way.
      await openAddress(getGroupTopicRegionCatalogUrl());
    } catch (error) {
      // The cause goes to the log, while the user sees only a general message.
      captureError(error, { feature: 'group-topics', action: 'open-region-catalog' });
      setHasFailed(true);
    }
  };
  return (
    <>
      <Text size="xs" className="text-fg-muted">
        {t('groupTopicProfile.dataAttribution')}
      </Text>
      <AppButton
        variant="outline"
        size="sm"
        text={t('groupTopicProfile.downloadCatalog')}
        onPress={open}
      />
      <CommunityError error={hasFailed ? 'community.requestFailed' : null} retry={open} />
    </>
  );
}
