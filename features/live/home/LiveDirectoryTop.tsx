/*
 * Draws the search field, a connection notice, a retry line for categories and the category
 * picker. It keeps no state: the query and the chosen category belong to the parent, which filters
 * the directory and passes both back in. The notice, the retry line and the picker each appear on
 * their own condition, so several can show at once.
 */
import '@/ui/i18n/messages/liveCategories';
import '@/ui/i18n/messages/liveDirectory';
import Search from 'lucide-react-native/icons/search';
import { View } from 'react-native';
import type { NativeImLiveMetadata } from '@/im/session/live/useNativeImLiveMetadata';
import type { NativeImConnection } from '@/im/session/nativeImState';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { NativeImLiveCategoryPicker } from './NativeImLiveCategoryPicker';

/**
 * Names just the four fields used here, so a caller can pass the full metadata or a smaller object
 * with the same fields.
 */
export type LiveCategories = Pick<
  NativeImLiveMetadata,
  'enabled' | 'categories' | 'error' | 'refresh'
>;

interface LiveDirectoryTopProps {
  connection: NativeImConnection;
  categoryMetadata: LiveCategories;
  /**
   * The parent must pass the filter it really applies, or the picker would mark a category other
   * than the one listed.
   */
  categoryFilter: string;
  onCategoryFilterChange: (categoryId: string) => void;
  query: string;
  /**
   * Called on each change of the text; there is no delay here, so any waiting is up to the parent.
   */
  onQueryChange: (query: string) => void;
}

/** What narrows the directory, and scrolls with it. */
export function LiveDirectoryTop(props: LiveDirectoryTopProps) {
  const { connection, categoryMetadata } = props;
  // An error does not hide the picker: if a refresh fails while categories are still held, they
  // stay usable below the retry line. An empty list shows no picker, even when enabled.
  const { enabled, categories, error, refresh } = categoryMetadata;
  const t = useT();
  // Both count as on the way and give the connecting text. Any other state except connected gives
  // the disconnected text, and connected shows no notice.
  const isConnecting = connection === 'connecting' || connection === 'reconnecting';
  return (
    <View className="gap-[10px] px-[16px] pt-[4px] pb-[6px]">
      <Input>
        <View className="pl-[12px]">
          <Icon as={Search} size={18} className="text-fg-muted" />
        </View>
        <InputField
          accessibilityLabel={t('social.liveSearch')}
          placeholder={t('social.liveSearch')}
          autoCapitalize="none"
          autoCorrect={false}
          style={{ fontSize: 14 }}
          value={props.query}
          onChangeText={props.onQueryChange}
        />
      </Input>
      {connection === 'connected' ? null : (
        <Text size="sm" role="status" className="text-fg-muted">
          {t(isConnecting ? 'social.liveConnecting' : 'social.messageDisconnected')}
        </Text>
      )}
      {error ? (
        <Pressable
          className="min-h-[44px] justify-center active:opacity-70"
          onPress={() => void refresh()}
        >
          <Text size="sm" className="text-fg-secondary">
            {t('social.liveCategoryLoadFailed')}
          </Text>
        </Pressable>
      ) : null}
      {enabled && categories.length > 0 ? (
        <View className="gap-[8px]">
          <Text size="sm" className="text-fg-muted">
            {`${t('social.liveUpgradePublic')} · ${t('social.liveCategoryTitle')}`}
          </Text>
          <NativeImLiveCategoryPicker
            categories={categories}
            includeAll
            value={props.categoryFilter}
            onChange={props.onCategoryFilterChange}
          />
        </View>
      ) : null}
    </View>
  );
}
