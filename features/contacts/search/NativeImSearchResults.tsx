/*
 * Lays out the search page: the input, any notices, and below them the results or the history.
 * useSearchController holds the text, target, rows and actions; this component hands them down and
 * reports typing, scrolling and visible rows back to it. Results appear once there is a query, and
 * in mode 'groups' even without one. An entry chosen from the history goes through changeText,
 * just as typing does.
 */
import '@/ui/i18n/messages/messageSearch';
import '@/ui/i18n/messages/messagingEntry';
import { FlashList } from '@shopify/flash-list';
import { useEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { MessageSearchMode } from '@/im/session/contacts/directorySearch';
import { announce } from '@/platform/screen-reader/announce';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { useNativeImLiveStatus } from '../../chat-kit/useNativeImLiveStatus';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import { NativeImSearchInput } from './NativeImSearchInput';
import { NativeImSearchResultRow } from './NativeImSearchResultRow';
import { SearchHistory } from './SearchHistory';
import { useSearchController } from './useSearchController';

/** In `MessagingGate`. */
export function NativeImSearchResults({ mode }: { mode: MessageSearchMode }) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { warningText } = useBrandTokens();
  const search = useSearchController(mode);
  // text is what the field holds, while the rows are marked with found.query. The list redraws its
  // rows when data or extraData changes, so whatever renderItem reads besides the item must also
  // be named in extraData.
  const { text, target, found, rows, relations, actions } = search;
  // Blanks alone count as no query, which keeps the history in view outside mode 'groups'.
  const hasQuery = text.trim() !== '';
  const live = useNativeImLiveStatus(hasQuery);
  // The two share one line, where a notice from an action hides the search's error. contactsError
  // has its own place, as it offers a retry.
  const notice = actions.notice ?? found.error;
  // Being empty has a meaning: the footer then falls back to scope, and a list without rows may
  // say that nothing was found. While something loads, that message is held back.
  const footer = found.loading || found.loadingMore ? t('social.searchLoading') : '';
  // Set just for the widest search; in mode 'all' with the chip 'groups' selected it is empty.
  const scope = mode === 'all' && target === 'all' ? t('social.messageUpgradeHistoryScope') : '';
  return (
    <>
      <NativeImSearchInput
        mode={mode}
        query={text}
        directoryTarget={target}
        loading={found.remoteLoading}
        onChangeText={search.changeText}
        onChangeTarget={search.changeTarget}
        onSearch={found.search}
      />
      {notice ? (
        <Text
          size="sm"
          accessibilityRole="alert"
          className="px-[16px] pb-[8px]"
          style={{ color: warningText }}
        >
          {notice}
        </Text>
      ) : null}
      {found.contactsError ? (
        <ImInlineNotice message={found.contactsError} onRetry={found.retryContacts} />
      ) : null}
      {hasQuery || mode === 'groups' ? (
        <FlashList
          data={rows}
          extraData={[found.query, relations, actions, live]}
          keyExtractor={({ key }) => key}
          getItemType={({ kind }) => kind}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{
            paddingHorizontal: 16,
            paddingBottom: getFloatingTabBarContentInset(bottom),
          }}
          // Results of the next letter take the place of these.
          maintainVisibleContentPosition={{ disabled: true }}
          onViewableItemsChanged={({ viewableItems }) =>
            search.showRows(viewableItems.map(({ index }) => index ?? 0))
          }
          onEndReached={found.loadMore}
          ListEmptyComponent={footer ? null : <NothingFound />}
          ListFooterComponent={
            <Text size="xs" className="py-[16px] text-center text-fg-muted">
              {footer || scope}
            </Text>
          }
          renderItem={({ item }) => (
            <NativeImSearchResultRow
              row={item}
              query={found.query}
              live={live}
              relations={relations}
              actions={actions}
            />
          )}
        />
      ) : (
        <SearchHistory
          entries={found.history}
          onChoose={search.changeText}
          onClear={() => found.saveHistory()}
        />
      )}
      {actions.confirmationDialog}
    </>
  );
}

/**
 * Mounted when the list is empty and nothing loads, so each time that state begins the text is
 * announced anew.
 */
function NothingFound() {
  const text = useT()('social.messageUpgradeNoResults');
  // Announcing in an effect keeps it from repeating on every render; it runs on mounting and when
  // the text changes, as with another language.
  useEffect(() => announce(text), [text]);
  return <Text className="py-[48px] text-center text-fg-muted">{text}</Text>;
}
