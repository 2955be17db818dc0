import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useTxListByAccountQuery } from './useTxListByAccountQuery';

/** The history of the account and network that the whole app works with. */
export function useTxRecordList() {
  const { selectedAccount, selectedNetwork } = useSelectedAccount();
  const query = useTxListByAccountQuery(selectedAccount, selectedNetwork);
  return { ...query, selectedAccountId: selectedAccount?.id, selectedNetwork };
}
