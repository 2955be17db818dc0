import { create } from 'zustand';
import type { Network } from '@/config/network';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';

export interface TransferDraft {
  fromAccount: WalletAccountRow | null;
  toAddress: string;
  /** In whole tokens; "" for none yet. */
  amount: string;
  token: TokenRow | null;
  network: Network | null;
}

/** The one transfer that is being prepared. It ends with the app. */
export const useTransferTokenStore = create<TransferDraft>(() => ({
  fromAccount: null,
  toAddress: '',
  amount: '',
  token: null,
  network: null,
}));

export const setTokenSendFromAccount = (fromAccount: WalletAccountRow | null) =>
  useTransferTokenStore.setState({ fromAccount });
export const setTokenSendToAddress = (toAddress: string) =>
  useTransferTokenStore.setState({ toAddress });
export const setTokenSendAmount = (amount: string) => useTransferTokenStore.setState({ amount });
export const setTokenSendTransferToken = (token: TokenRow | null) =>
  useTransferTokenStore.setState({ token });
export const setTokenSendNetwork = (network: Network | null) =>
  useTransferTokenStore.setState({ network });

/** The draft at this moment; later changes leave it as it is. */
export const getTokenSendTransferDraftSnapshot = (): TransferDraft =>
  useTransferTokenStore.getState();

export const clearTokenSendTransferDraft = () =>
  useTransferTokenStore.setState(useTransferTokenStore.getInitialState());
