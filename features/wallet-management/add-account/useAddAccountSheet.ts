import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { useAddDerivedAccount } from './useAddDerivedAccount';

/** "checking" until it is known what the wallet asks for. */
type AddAccountMode = 'checking' | 'biometrics' | 'credential';

interface AddAccountRequest {
  walletId: string;
  derivationIndex: number;
  mode: AddAccountMode;
}

/** The way from "add account" to the new account. */
export function useAddAccountSheet() {
  const router = useRouter();
  const { isAdding, checkGate, addWithBiometrics, addWithCredential } = useAddDerivedAccount();
  const [isOpen, setIsOpen] = useState(false);
  /** Stays while the sheet closes: it is still in sight. */
  const [request, setRequest] = useState<AddAccountRequest>();
  /** Tells an answer that comes late from the one that is waited for. */
  const opening = useRef(0);

  const close = () => {
    opening.current += 1;
    setIsOpen(false);
  };
  const setUpPasscode = (walletId: string) => {
    close();
    router.push({ pathname: '/config/change-password', params: { walletId } });
  };

  const open = async (walletId: string, derivationIndex: number) => {
    opening.current += 1;
    const own = opening.current;
    setRequest({ walletId, derivationIndex, mode: 'checking' });
    setIsOpen(true);
    const gate = await checkGate(walletId);
    if (opening.current !== own) return;
    if (gate === 'failed') return close();
    if (gate === 'passcodeSetupRequired') return setUpPasscode(walletId);
    const mode = gate === 'biometrics' ? gate : 'credential';
    setRequest({ walletId, derivationIndex, mode });
  };

  const confirm = async (credential: string) => {
    if (!request || request.mode === 'checking') return;
    const { walletId, mode } = request;
    const own = opening.current;
    const outcome = await (mode === 'credential'
      ? addWithCredential(walletId, credential)
      : addWithBiometrics(walletId));
    if (opening.current !== own) return;
    if (outcome === 'added') close();
    if (outcome === 'credentialRequired') setRequest({ ...request, mode: 'credential' });
    if (outcome === 'passcodeSetupRequired') setUpPasscode(walletId);
  };

  return { isOpen, request, isAdding, open, confirm, close };
}

export type AddAccountSheet = ReturnType<typeof useAddAccountSheet>;
