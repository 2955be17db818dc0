/*
 * Gathers what is known of the recipient into a label and at most one notice. The label comes from
 * the user's accounts, wallets and address book; the notice also weighs a risk lookup, the kind of
 * address on the chain and the recent addresses. Both lookups run through useAnswer, so the notice
 * can change as their answers arrive.
 */
import { isEvm } from '@/config/networkFamilies';
import { useAddressBookItems } from '@/features/address-book/addressBookStore';
import { isSameRecipientAddress } from '@/features/address-book/isSameRecipientAddress';
import { useT } from '@/ui/i18n/t';
import { createEvmClient } from '@/wallet/evm/client';
import { type EvmAddressKind, inspectEvmAddress } from '@/wallet/evm/inspectAddress';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { useAppStore } from '@/wallet/store/appStore';
import { useRecentAddressStore } from '../flow/recentAddressStore';
import { resolveRecipientAddressTag } from '../recipients/recipientTag';
import { loadAddressRiskWarning } from '../rules/addressRisk';
import type { TransferDraft } from '../transferDraft';
import type { RecipientNotice } from './RecipientSecurityNotice';
import { useAnswer } from './useAnswer';

type Recipient = Pick<TransferDraft, 'network' | 'toAddress'>;

/** Who is to be paid, as far as the user's own lists tell, and what speaks for a second look. */
export function useSendRecipient({ network, toAddress }: Recipient) {
  const t = useT();
  const accounts = useWalletSessionWalletAccounts();
  const wallets = useWalletSessionWallets();
  const addressBookItems = useAddressBookItems();
  const recentAddresses = useRecentAddressStore(({ items }) => network && items[network]);
  const aiTradingBetaEnabled = useAppStore((state) => state.aiTradingBetaEnabled);

  const tag = resolveRecipientAddressTag({
    address: toAddress,
    network,
    accounts,
    wallets,
    addressBookItems,
    t,
  });
  // The text travels inside the request, because useAnswer asks again only when the request
  // changes.
  const defaultWarningMessage = t('token.addressRiskWarning');
  const risk = useAnswer(
    { aiTradingBetaEnabled, network, toAddress, defaultWarningMessage },
    (request, signal) => loadAddressRiskWarning({ ...request, signal }),
  );
  const addressKind = useAnswer({ network, toAddress }, inspectRecipient);

  // The order is the ranking, and the first match wins. A contract listed in the address book
  // still gets its caution, since the tag counts only for the last check. While the kind of
  // address is unknown, the new-recipient check decides.
  const findNotice = (): RecipientNotice | null => {
    if (risk) return { message: risk, tone: 'danger' };
    if (!toAddress || !network) return null;
    if (addressKind === 'proxy') return caution(t('token.send.proxyRecipientWarning'));
    if (addressKind === 'contract') return caution(t('token.send.contractRecipientWarning'));
    const isRecent = recentAddresses?.some((recent) =>
      isSameRecipientAddress(recent, toAddress, network),
    );
    return tag || isRecent ? null : caution(t('token.send.newRecipientWarning'));
  };
  return { recipientLabel: tag?.label, recipientNotice: findNotice() };
}

function caution(message: string): RecipientNotice {
  return { message, tone: 'caution' };
}

/**
 * Networks outside the EVM family return early, so they get neither the proxy nor the contract
 * notice. A rejected call is not caught here: useAnswer drops it and the kind stays undefined.
 */
async function inspectRecipient(recipient: Recipient): Promise<EvmAddressKind | undefined> {
  const { network, toAddress } = recipient;
  if (!toAddress || !network || !isEvm(network)) return undefined;
  return inspectEvmAddress(await createEvmClient(network), toAddress);
}
