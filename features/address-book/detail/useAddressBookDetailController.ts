/*
 * Holds the state and actions of the form for one entry. Typed text goes into local state, and
 * from it validation, format and risk are worked out anew at each render. Saving takes the
 * normalized address, waits for a last check, writes the entry to the store and leaves the screen.
 * Saving and deleting share one guard, so they cannot cross.
 */
import { useNavigation } from 'expo-router';
import { useState } from 'react';
import { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { useSimpleToast } from '@/ui/toast/useAppToast';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { newId } from '@/wallet/db/newId';
import { findAddressBookItemById, useAddressBookStore } from '../addressBookStore';
import { readCopiedAddress } from '../readCopiedAddress';
import { followAddressFamily, resolveAddressBookFamilyNetwork } from '../rules/networkFamily';
import { normalizeAddressForStorage } from '../rules/storedAddress';
import { loadStoredRisk, useAddressRisk } from './addressRisk';
import { type AddressBookFormProblem, validateAddressBookForm } from './validateAddressBookForm';

const REFUSALS: Readonly<
  Record<AddressBookFormProblem, { message: MessageKey; action: 'warning' | 'error' }>
> = {
  'missing-name': { message: 'addressBook.inputNameToast', action: 'warning' },
  'missing-address': { message: 'addressBook.inputAddressToast', action: 'warning' },
  'invalid-address': { message: 'addressBook.invalidAddressToast', action: 'error' },
  'duplicate-address': { message: 'addressBook.duplicateAddress', action: 'error' },
};

/** The form of one entry: a new one, or the one whose id the route names. */
export function useAddressBookDetailController() {
  const t = useT();
  const navigation = useNavigation();
  const { showToast } = useSimpleToast();
  const id = useRouteText('id');
  const { items, addItem, deleteItem } = useAddressBookStore();
  const { isRunning: isSaving, isBusy, runAlone } = useRunAlone();
  // The entry is read once, when the form opens. Later changes in the store do not overwrite what
  // the user has typed.
  const [form, setForm] = useState(() => openForm(id));
  const { name, address, network } = form;

  const addressRisk = useAddressRisk(address, network);
  const result = validateAddressBookForm({ ...form, existingItems: items, editingItemId: id });
  // Worked out apart from the validation result, which stops at the first problem: with no name
  // yet, a malformed address would be reported there as a missing name. A blank address is not
  // called invalid.
  const isFormatValid = !address.trim() || normalizeAddressForStorage(network, address) !== null;

  // Text and network change in one update. A Pi address typed while Ethereum is selected moves the
  // form to Pi; text of no known family leaves the network alone.
  const setAddress = (text: string) =>
    setForm((shown) => ({
      ...shown,
      address: text,
      network: followAddressFamily(shown.network, text),
    }));

  const store = async (normalizedAddress: string) => {
    // The old verdict and the list of networks are taken out, and other extra fields are carried
    // over. Without that list a saved entry serves the whole family of its network again.
    const { risky, riskLevel, networks, ...kept } = findAddressBookItemById(id)?.ext ?? {};
    const ext = { ...kept, ...(await loadStoredRisk(normalizedAddress, network)) };
    // Reusing the id replaces the entry in the store; an empty one means a new entry. The extra
    // fields are left out altogether when none remain.
    addItem({
      id: id || newId(),
      network: resolveAddressBookFamilyNetwork(network),
      address: normalizedAddress,
      name: name.trim(),
      ...(Object.keys(ext).length > 0 && { ext }),
    });
    // Who left in the meantime stays where they are.
    if (navigation.isFocused()) goBackOrHome();
  };

  return {
    name,
    address,
    network,
    setName: (text: string) => setForm((shown) => ({ ...shown, name: text })),
    setAddress,
    setNetwork: (chosen: Network) => setForm((shown) => ({ ...shown, network: chosen })),
    addressRisk,
    isDuplicate: !result.valid && result.problem === 'duplicate-address',
    isInvalid: !isFormatValid,
    isEditMode: id !== '',
    isSaving,
    canSave: result.valid && isNetworkEnabled(network) && !isSaving,
    paste: async () => {
      const copied = await readCopiedAddress();
      if (copied) setAddress(copied);
    },
    save: () => {
      if (!isNetworkEnabled(network)) return;
      // The address passed on is the one validated for this render, so typing during the check
      // does not change what is stored.
      if (result.valid) void runAlone(() => store(result.normalizedAddress));
      else {
        const { message, action } = REFUSALS[result.problem];
        showToast({ message: t(message), action });
      }
    },
    remove: () => {
      // A save in progress would add the entry again after the deletion, so removal waits until
      // none is running.
      if (isBusy()) return;
      deleteItem(id);
      goBackOrHome();
    },
  };
}

/** An entry that is gone leaves the form empty. */
function openForm(id: string) {
  const stored = findAddressBookItemById(id);
  if (!stored) return { name: '', address: '', network: Network.ETHEREUM };
  const network = resolveAddressBookFamilyNetwork(stored.network);
  const { name, address } = stored;
  // The network is matched to the stored address as well, so the form opens on a family that fits
  // it where one is offered.
  return { name, address, network: followAddressFamily(network, address) };
}
