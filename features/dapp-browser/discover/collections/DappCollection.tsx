import { FlashList } from '@shopify/flash-list';
import { Stack } from 'expo-router';
import Compass from 'lucide-react-native/icons/compass';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { EmptyState } from '@/ui/placeholder/EmptyState';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { Box } from '@/ui/toolkit/Box';
import { DappCollectionRow } from './DappCollectionRow';
import { type DappCollectionMode, useDappCollectionScreen } from './useDappCollectionScreen';

/** One of the user's lists of dapps, as a screen. */
export function DappCollection({ mode }: { mode: DappCollectionMode }) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { titleKey, dapps, deleteDapp } = useDappCollectionScreen(mode);
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <Stack.Screen options={{ title: t(titleKey) }} />
      <FlashList
        data={dapps}
        keyExtractor={({ url }) => url}
        renderItem={({ item }) => (
          <DappCollectionRow
            dapp={item}
            trailingIcon={mode === 'favorite' ? 'favorite' : 'delete'}
            onDelete={deleteDapp}
          />
        )}
        ListEmptyComponent={
          <EmptyState icon={Compass} text={t('common.emptyRecord')} className="pt-[48px]" />
        }
        contentContainerStyle={{
          paddingHorizontal: 16,
          paddingBottom: getScreenBottomActionPaddingBottom(bottom),
        }}
      />
    </Box>
  );
}
