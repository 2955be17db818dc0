/*
 * Lists the tokens for the asset home with a search field, a button for adding a custom one and a
 * dialog before deletion. `useTokenManagement` owns the rows, the search text and the pending
 * deletion. A row's delete button calls `askToDelete`; the dialog then opens and ends in
 * `deleteToken` or `keepToken`. The rows themselves receive no callback but the one for deletion.
 */
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/tokens';
import { FlashList } from '@shopify/flash-list';
import Trash from 'lucide-react-native/icons/trash';
import { HeaderNetworkSelector } from '@/features/send/HeaderNetworkSelector';
import { AppButton } from '@/ui/buttons/AppButton';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';
import { EmptyAssets } from '@/ui/placeholder/EmptyAssets';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Box } from '@/ui/toolkit/Box';
import { ManageableTokenRow } from './list/ManageableTokenRow';
import { TokenSearchField } from './list/TokenSearchField';
import { useTokenManagement } from './list/useTokenManagement';

/** Decides which tokens the asset home lists. */
export function TokenManagementScreen() {
  const t = useT();
  const management = useTokenManagement();
  // `pendingSymbol` doubles as the dialog's open state: null means that no deletion is being asked
  // about.
  const { askToDelete, pendingSymbol } = management;
  // The dialog stays mounted while closed, so its message needs the empty text in place of a null
  // symbol. Openness is compared with null, not by truthiness, so a token whose symbol is empty
  // can still be asked about.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <HeaderNetworkSelector title={t('token.tokenManagement')} />
      <TokenSearchField value={management.searchText} onChange={management.setSearchText} />
      <FlashList
        data={management.rows}
        keyExtractor={({ asset }) => asset.id}
        renderItem={({ item }) => (
          <ManageableTokenRow
            asset={item.asset}
            token={item.token}
            balance={item.balance}
            onDelete={askToDelete}
          />
        )}
        ListEmptyComponent={<EmptyAssets text={t('home.noAssetsFound')} className="pt-[48px]" />}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingHorizontal: 16 }}
      />
      <KeyboardStickyFooter>
        <AppButton
          size="lg"
          text={t('token.addCustomToken')}
          disabled={!management.canAddToken}
          onPress={management.addToken}
        />
      </KeyboardStickyFooter>
      <AlertModal
        isOpen={pendingSymbol !== null}
        onClose={management.keepToken}
        icon={Trash}
        iconColor="text-error-500"
        title={t('token.deleteToken')}
        message={t('token.deleteTokenMessage', { symbol: pendingSymbol ?? '' })}
        cancelText={t('common.cancel')}
        confirmText={t('common.delete')}
        confirmVariant="destructive"
        onConfirm={management.deleteToken}
      />
    </Box>
  );
}
