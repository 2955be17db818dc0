/*
 * Runs the screen where a recipient is typed, pasted, scanned or picked from a list. Typed,
 * scanned and picked addresses go through confirm, which checks the network, the format, the
 * sender's own address and, on Pi, the activation. Only then is the address written to the
 * transfer draft and the send screen opened. The draft also supplies the network and the sender by
 * which the lists are filtered.
 */
import { router, useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';
import { Network } from '@/config/network';
import { isPi } from '@/config/networkFamilies';
import { filterAddressBookItems } from '@/features/address-book/addressBookItems';
import { useAddressBookItems } from '@/features/address-book/addressBookStore';
import { isSameRecipientAddress } from '@/features/address-book/isSameRecipientAddress';
import { readCopiedAddress } from '@/features/address-book/readCopiedAddress';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { type MessageValues, useT } from '@/ui/i18n/t';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { useSimpleToast } from '@/ui/toast/useAppToast';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { isPiAccountActivated } from '@/wallet/pi/balance';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { buildAccountItems } from '@/wallet/sheets/accountItems';
import { useRecentAddressStore } from '../flow/recentAddressStore';
import { setTokenSendToAddress, useTransferTokenStore } from '../transferDraft';
import {
  isRecipientAddressFormatValid,
  normalizeScannedRecipientAddress,
} from './recipientAddress';
import { filterRecentRecipientAddresses, filterWalletAccountsForRecipient } from './recipientLists';
import { resolveRecipientAddressTag } from './recipientTag';

/** Finds the recipient of the transfer that is being prepared, and hands it on to the send screen. */
export function useRecipientPickerController() {
  const t = useT();
  const navigation = useNavigation();
  const { showToast } = useSimpleToast();
  const { network, fromAccount } = useTransferTokenStore();
  const { items: recentItems, deleteAddress } = useRecentAddressStore();
  const accounts = useWalletSessionWalletAccounts();
  const wallets = useWalletSessionWallets();
  const savedItems = useAddressBookItems();
  // Both flags tell of a running Pi lookup: isChecking goes into canConfirm for the screen, while
  // isBusy() turns away a confirm that comes from a list or a scan.
  const { isRunning: isChecking, isBusy, runAlone } = useRunAlone();

  const sender = fromAccount?.address;
  const scannedText = useRouteText('scannedAddress');
  // Ethereum stands in just for tidying the scanned text when no network is chosen. The address
  // still can't pass confirm, which asks for a network first.
  const [input, setInput] = useState(() =>
    normalizeScannedRecipientAddress(scannedText, network ?? Network.ETHEREUM),
  );

  const refuse = (message: MessageKey, duration: number, values?: MessageValues) =>
    showToast({ message: t(message, values), action: 'error', duration });

  /** Nobody can be paid at a Pi address that the chain doesn't know yet. */
  const isActiveOnPi = async (address: string, piNetwork: Network): Promise<boolean> => {
    // A lookup that fails becomes null, which keeps "couldn't ask" apart from "not activated";
    // each has its own message.
    const isActive = await isPiAccountActivated({ address, network: piNetwork }).catch(() => null);
    // Who left in the meantime stays where they are.
    if (!navigation.isFocused()) return false;
    if (isActive === null) refuse('token.send.piActivationCheckFailed', 4000);
    else if (!isActive) {
      const name = piNetwork === Network.PI_TESTNET ? 'Pi Testnet' : 'Pi Mainnet';
      refuse('token.send.piAddressNotActivated', 4000, { network: name });
    }
    // An unknown state blocks the transfer just as an inactive address does.
    return isActive === true;
  };

  const confirm = async (text: string) => {
    const address = text.trim();
    // A confirm during a running lookup is dropped, not queued. Blank input is ignored without a
    // message.
    if (isBusy() || !address) return;
    if (!network) {
      showSystemAlert(t('token.send.pleaseSelectNetwork'));
    } else if (!isRecipientAddressFormatValid(address, network)) {
      refuse('token.send.invalidAddress', 3000);
    } else if (isSameRecipientAddress(address, sender, network)) {
      // The sender is undefined while no account is chosen, and is passed on as such.
      refuse('token.send.cannotSendToSelf', 3000);
    } else if (!isPi(network) || (await runAlone(() => isActiveOnPi(address, network)))) {
      // A picked address also lands in the field, because the lists use confirm as their select.
      // The draft must be written before the push, as the next screen continues from it.
      setInput(address);
      setTokenSendToAddress(address);
      // It would lie over the keypad of the next screen.
      Keyboard.dismiss();
      router.push('/token/send');
    }
  };

  // As an effect event it reads the current input and confirm without making them dependencies of
  // the effect. Otherwise each typed character could set off another confirm.
  const takeScannedAddress = useEffectEvent(() => {
    // The field holds the normalized scan. If normalizing left nothing of the scanned text, the
    // user is told so.
    if (input) void confirm(input);
    else refuse('token.send.invalidAddress', 3000);
  });
  useEffect(() => {
    if (scannedText) takeScannedAddress();
  }, [scannedText]);

  // The sender's own address is left out of the saved items. This filtered list also serves to
  // name the recent addresses below.
  const addressBookItems = network
    ? filterAddressBookItems(savedItems, { network, excludeAddress: sender })
    : [];
  return {
    input,
    setInput,
    isChecking,
    canConfirm: input.trim() !== '' && !isChecking,
    confirm,
    // Pasting just fills the field and shows a warning; the user still has to confirm, unlike
    // after a scan.
    paste: async () => {
      const copied = await readCopiedAddress();
      // With nothing usable copied, what was typed before stays.
      if (!copied) return;
      setInput(copied);
      showToast({ message: t('wallet.clipboardTrustWarning'), action: 'info', duration: 2600 });
    },
    scan: () =>
      router.push({ pathname: '/scan', params: { redirect: '/token/send-input-address' } }),
    lists: {
      sender,
      accounts: buildAccountItems({
        shown: filterWalletAccountsForRecipient(accounts, network),
        accounts,
        wallets,
      }),
      addressBookItems,
      recent: filterRecentRecipientAddresses(recentItems, network, sender).map((address) => ({
        address,
        name: resolveRecipientAddressTag({
          address,
          network,
          accounts,
          wallets,
          addressBookItems,
          t,
        })?.label,
      })),
      deleteRecent: (address: string) => {
        // A recent address is removed for the current network, so there is nothing to delete
        // without one.
        if (network) deleteAddress(network, address);
      },
      select: confirm,
    },
  };
}

/**
 * Derived from the hook's result, so a change to the lists above reaches the components that take
 * them.
 */
export type RecipientLists = ReturnType<typeof useRecipientPickerController>['lists'];
