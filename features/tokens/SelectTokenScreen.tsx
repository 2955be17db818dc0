/*
 * Shows the tokens that can be sent, with a search field above them. `useSelectToken` supplies the
 * list and the search text, and its `select` handles the row that was pressed, so the screen
 * itself knows nothing of the transfer or the next route.
 */
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/tokens';
import { FlashList } from '@shopify/flash-list';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HeaderNetworkSelector } from '@/features/send/HeaderNetworkSelector';
import { useT } from '@/ui/i18n/t';
import { EmptyAssets } from '@/ui/placeholder/EmptyAssets';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { Box } from '@/ui/toolkit/Box';
import { SelectableTokenRow } from './list/SelectableTokenRow';
import { TokenSearchField } from './list/TokenSearchField';
import { useSelectToken } from './list/useSelectToken';

/** The first step of a transfer: what to send. */
export function SelectTokenScreen() {
  const t = useT();
  const insets = useSafeAreaInsets();
  const { tokens, searchText, setSearchText, select } = useSelectToken();
  // With `handled`, a tap on a row counts even while the search keyboard is open, instead of
  // merely closing it. The bottom padding grows with the safe area, so the last row can scroll
  // clear of it.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <HeaderNetworkSelector title={t('token.selectToken')} />
      <TokenSearchField value={searchText} onChange={setSearchText} />
      <FlashList
        data={tokens}
        keyExtractor={({ token }) => token.id}
        renderItem={({ item }) => (
          <SelectableTokenRow token={item.token} balance={item.balance} onSelect={select} />
        )}
        ListEmptyComponent={<EmptyAssets text={t('home.noAssetsFound')} className="pt-[48px]" />}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{
          paddingHorizontal: 16,
          paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom),
        }}
      />
    </Box>
  );
}
