/*
 * Saves a token in two layers. The inner one stores the row and answers with null or with the key
 * of a message; the outer one turns a thrown error into such a key too, so refusals and failures
 * end in the same toast. Both run inside runAlone, whose running flag is handed out as isSaving.
 */
import { useNavigation } from 'expo-router';
import { captureError } from '@/api/log/captureError';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { useSimpleToast } from '@/ui/toast/useAppToast';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { createWalletToken } from '@/wallet/db/createWalletToken';
import type { TokenFields } from '@/wallet/db/tokenCatalogue';
import { useReloadTokenCache } from '@/wallet/session/useReloadTokenCache';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';

/** Adds a token to the selected account and leaves the screen; says why where it can't. */
export function useSaveToken() {
  const t = useT();
  const navigation = useNavigation();
  const { showToast } = useSimpleToast();
  const { selectedWallet, selectedAccount } = useSelectedAccount();
  const { reloadTokenAndWalletToken } = useReloadTokenCache();
  const { isRunning: isSaving, runAlone } = useRunAlone();

  const store = async (token: TokenFields): Promise<MessageKey | null> => {
    // Without a wallet or an account there are no ids to store under, so nothing is written.
    if (!selectedWallet || !selectedAccount) return 'token.pleaseChooseAccountFirst';
    const result = await createWalletToken(token, selectedWallet.id, selectedAccount.id);
    if (!result.success) return result.errorKey;
    // Awaited before success is reported, so the screen is left only after the reload has
    // finished.
    await reloadTokenAndWalletToken();
    return null;
  };

  const save = async (token: TokenFields) => {
    const refusal = await store(token).catch((error): MessageKey => {
      captureError(error, { context: 'add_wallet_token' });
      return 'token.addTokenFailed';
    });
    if (refusal) showToast({ message: t(refusal), action: 'error', duration: 2000 });
    // Who left in the meantime stays where they are.
    else if (navigation.isFocused()) goBackOrHome();
  };

  return { isSaving, save: (token: TokenFields) => runAlone(() => save(token)) };
}
