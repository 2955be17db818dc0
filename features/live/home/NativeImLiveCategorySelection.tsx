/*
 * Shows the category field of a live form according to how far its metadata has come. It offers a
 * message to press for another try after an error, the category picker once loaded, and a loading
 * text until then. The chosen id stays with the caller and passes through to the picker.
 */
import '@/ui/i18n/messages/common';
import '@/ui/i18n/messages/liveCategories';
import { View } from 'react-native';
import type { ImLiveMetadataConfig } from '@/im/model/live/liveCategories';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { styles } from '../details/liveSheetStyles';
import { NativeImLiveCategoryPicker } from './NativeImLiveCategoryPicker';

interface NativeImLiveCategorySelectionProps extends ImLiveMetadataConfig {
  loaded: boolean;
  error: boolean;
  value: string;
  onChange: (categoryId: string) => void;
  onRetry: () => void;
}

/** Nothing where the service has no categories. */
export function NativeImLiveCategorySelection(props: NativeImLiveCategorySelectionProps) {
  const { loaded, error, enabled, categories, value, onChange, onRetry } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { muted } = useTextTokens();
  // The value of enabled counts only once loading is done, so the field shows its loading text
  // first and may then vanish. Further down, error is looked at before loaded: with both set, the
  // message replaces the picker.
  if (loaded && !enabled) return null;
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{t('social.liveCategoryTitle')}</Text>
      {error ? (
        <Pressable className="min-h-[44px] justify-center active:opacity-70" onPress={onRetry}>
          <Text role="alert" style={[styles.hint, { color: errorAccent }]}>
            {t('social.liveCategoryLoadFailed')}
          </Text>
        </Pressable>
      ) : loaded ? (
        <NativeImLiveCategoryPicker categories={categories} value={value} onChange={onChange} />
      ) : (
        <Text style={[styles.hint, { color: muted }]}>{t('common.loading')}</Text>
      )}
    </View>
  );
}
