import type { useAccountSecurityController } from '@/features/security/useAccountSecurityController';
import type {
  RedPacketConfig,
  RedPacketDetail,
  RedPacketDraft,
  RedPacketDraftInput,
  RedPacketHistoryView,
  RedPacketKind,
  RedPacketMode,
  RedPacketPolicy,
  SocialWalletActivityPage,
  SocialWalletState,
} from '@/im/model/money/redPacketRecords';
import type {
  SocialWalletAsset,
  SocialWalletNetworkPolicy,
} from '@/im/model/money/socialWalletPolicy';
import type { SocialWalletAuthorization } from '@/im/session/money/useSocialWalletAuthorization';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import type { DepositFlow } from '../deposit/createDepositFlow';
import type { DepositState } from '../deposit/depositState';

type AccountSecurity = ReturnType<typeof useAccountSecurityController>;

/** Where the controller stands. */
export interface ImRedPacketsOptions {
  /** Both are missing where no packet can be given. */
  kind?: RedPacketKind;
  targetId?: string;
  /** Only looks at what there is. */
  receiptsOnly?: boolean;
  /** The screen is the one in front; on unless told otherwise. */
  enabled?: boolean;
  /** The opposite of `receiptsOnly` unless told otherwise. */
  canSend?: boolean;
  /** On unless told otherwise. */
  canRead?: boolean;
}

/** As it was typed. */
export interface RedPacketForm {
  amount: string;
  count: string | number;
  mode: RedPacketMode;
  blessing: string;
  policy: RedPacketPolicy;
  password: string;
}

/** A text that says what went wrong. */
export type RedPacketError =
  | 'accountSecurity.permissionUnknown'
  | `social.redPacket${
      | 'AuthorizationChanged'
      | 'AuthorizationExpired'
      | 'AuthorizationMismatch'
      | 'CannotSign'
      | 'DepositBalanceLow'
      | 'DepositExisting'
      | 'DepositGasLow'
      | 'DepositOtherPayer'
      | 'DepositRefused'
      | 'DepositRpc'
      | 'DepositUnknown'
      | 'DepositUnreadable'
      | 'Error'
      | 'Invalid'
      | 'PasswordLocked'
      | 'PasswordWrong'
      | 'SendBusy'
      | 'Unequal'
      | 'WalletUnbound'
      | 'WrongWallet'}`;

/** What the packets' own part of the controller knows. */
export interface RedPacketView {
  /** The modal is shown. */
  open: boolean;
  packetId: string | null;
  /** Of `packetId`; null until it was read, and where the user may not see it. */
  detail: RedPacketDetail | null;
  config: RedPacketConfig | null;
  configError: 'social.redPacketConfigUnavailable' | null;
  wallet: SocialWalletState | null;
  /** The last reading of the wallet failed. */
  walletFailed: boolean;
  walletOpen: boolean;
  asset: SocialWalletAsset;
  activities: SocialWalletActivityPage | null;
  /** Of `activities`; 1 while there are none. */
  activityPage: number;
  /** An operation runs: no other one starts. */
  busy: boolean;
  error: RedPacketError | null;
  /** The stored draft was looked for. */
  draftReady: boolean;
  /** A packet was asked for, and nobody knows yet whether it was made. */
  pending: RedPacketDraft | null;
  /** The service has never seen the pending request: it can be sent again. */
  canRetry: boolean;
  /** … and it can't arrive any more either: `discard` gives it up. */
  canDiscard: boolean;
  /** What would be sent, for the user to check. */
  review: RedPacketDraftInput | null;
  /** For a quarter of an hour after too many wrong passwords. */
  passwordLocked: boolean;
  /** The list that is shown. */
  history: RedPacketHistoryView | null;
  records: readonly RedPacketDetail[];
  hasMore: boolean;
  /** Of `records`; 1 while there are none. */
  historyPage: number;
}

/** None but `lookAtPacket` rejects: what fails becomes `error`. They keep their identity. */
export interface RedPacketOperations {
  setOpen: (open: boolean) => void;
  setAsset: (asset: SocialWalletAsset) => void;
  setPacketId: (id: string | null) => void;
  setReview: (review: null) => void;
  /** Shows a packet. */
  openPacket: (id: string) => void;
  /** Reads the shown packet anew. */
  refresh: () => Promise<void>;
  /** The same unasked, beside whatever runs: a failure shows nowhere. */
  lookAtPacket: () => Promise<void>;
  refreshConfig: () => Promise<void>;
  /** Lets the selected account spend from the social wallet. */
  openWallet: () => Promise<void>;
  showWallet: () => Promise<void>;
  refreshBalance: () => Promise<void>;
  /** Page 1, or the one after `activityPage`. */
  loadActivities: (page?: number) => Promise<void>;
  loadHistory: (view: RedPacketHistoryView, page?: number) => Promise<void>;
  /** The next page of the shown list. */
  more: () => Promise<void>;
  showCreate: () => void;
  /** Gives `review` or `error`. */
  prepare: (form: RedPacketForm) => void;
  /** Sends what is in review. */
  submit: () => Promise<void>;
  /** Asks what became of the pending request. */
  recover: () => Promise<void>;
  /** The password was never stored, so it is typed anew. */
  retry: (password?: string) => Promise<void>;
  discard: () => Promise<void>;
  claim: (password?: string) => Promise<void>;
  /** Takes the rest of the shown packet back. */
  cancel: () => Promise<void>;
}

/** Deposits into the social wallet. */
export type DepositOperations = Omit<DepositFlow, 'store' | 'cancelConfirmation' | 'reset'>;

/** Everything that screens of red packets and of the social wallet show and do. */
export interface ImRedPacketsController
  extends RedPacketView,
    RedPacketOperations,
    DepositState,
    DepositOperations {
  security: Pick<AccountSecurity, 'overview' | 'error' | 'loading' | 'refresh'> & {
    /** Why the account may not send now. */
    blockedReason: string | undefined;
    openCenter: () => void;
  };
  /** For the sheet that asks for PIN or password. */
  authorization: SocialWalletAuthorization;
  /** For the dialogs of stuck payments. */
  recovery: EvmSendRecovery;
  networkPolicy: SocialWalletNetworkPolicy;
  /** Packets can be made at all. */
  enabled: boolean;
  walletEnabled: boolean;
  /** … and by this user, here and now. */
  canCreate: boolean;
  /** Available of the selected asset. */
  balance: string | null;
}
