import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import type {
  SocialWalletDepositConfig,
  SocialWalletState,
} from '@/im/model/money/redPacketRecords';
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import type { WalletAuthorization } from '@/wallet/signing/walletAuthorization';

/** The service's calls for deposits. */
export interface DepositService {
  getDepositConfig: () => Promise<SocialWalletDepositConfig>;
  createDeposit: (order: {
    walletAddressId: number;
    requestId: string;
    asset: SocialWalletAsset;
    amount: string;
  }) => Promise<SocialWalletDepositRecord>;
  getDeposit: (id: number) => Promise<SocialWalletDepositRecord>;
  listPendingDeposits: () => Promise<SocialWalletDepositRecord[]>;
  bindDeposit: (id: number, rawTransaction: string) => Promise<SocialWalletDepositRecord>;
}

/** What deposits need of the controller that shows them. All of it is asked anew at each step. */
export interface DepositPorts {
  /** One operation at a time, whose failure is shown. Does nothing while another one is at work. */
  run: (operation: () => Promise<void>) => Promise<void>;
  /** Off while a quote waits for its owner's word: the operation goes on, but buttons work. */
  setBusy: (busy: boolean) => void;
  /** Gives a check that throws "RED_PACKET_SCOPE_CHANGED" once anything is no more as it is now. */
  captureScope: () => () => void;
  /** With a check of its own, it outlives the controller: for as long as that one holds. */
  openService: (requireCurrent?: () => void) => DepositService;
  readWallet: () => SocialWalletState | null;
  reloadWallet: () => Promise<void>;
  readAsset: () => SocialWalletAsset;
  /** Throws the reason why the account may not do this now. */
  requireAction: (permission: 'deposit_create') => void;
  authorization: Pick<WalletAuthorization, 'scopeForCurrent' | 'authenticate'> & {
    resolveWalletAddressId: (address: string) => Promise<number>;
  };
  beforeSend: EvmSendRecovery['beforeSend'];
  enqueueTask: TaskManager['enqueueTask'];
}
