import { isOneOf } from '../fieldChecks';
import type { SocialWalletAsset } from './socialWalletPolicy';

export const RED_PACKET_KINDS = ['private', 'group', 'channel', 'thread'] as const;
export const RED_PACKET_MODES = ['equal', 'random'] as const;
export const RED_PACKET_POLICIES = ['open', 'password'] as const;
export const RED_PACKET_STATUSES = ['active', 'claimed', 'cancelled', 'expired'] as const;

/** The conversations that take packets. */
export type RedPacketKind = (typeof RED_PACKET_KINDS)[number];
/** How the amount is split into shares. */
export type RedPacketMode = (typeof RED_PACKET_MODES)[number];
export type RedPacketPolicy = (typeof RED_PACKET_POLICIES)[number];
export type RedPacketStatus = (typeof RED_PACKET_STATUSES)[number];

export function isRedPacketConversationType(value: unknown): value is RedPacketKind {
  return isOneOf(value, RED_PACKET_KINDS);
}

export interface RedPacketConfig {
  readonly chainId: number;
  /** New packets may be made. */
  readonly enabled: boolean;
  readonly assets: readonly {
    readonly asset: SocialWalletAsset;
    readonly unit: string;
    /** Of one packet. */
    readonly maxAmount: string;
  }[];
  /** The most shares of one packet. */
  readonly maxCount: number;
  /** Stands in every signed text. */
  readonly environment: string;
  readonly expiresInSeconds: number;
  readonly randomMinMultiplier: number;
  readonly randomMaxMultiplier: number;
}

export interface SocialWalletBalance {
  readonly asset: SocialWalletAsset;
  readonly unit: string;
  readonly available: string;
  readonly locked: string;
}

export interface SocialWalletState {
  readonly chainId: number;
  readonly balances: readonly SocialWalletBalance[];
  /** Who may spend; null until the wallet is opened. */
  readonly spendAddress: string | null;
  readonly spendWalletAddressId: number | null;
  readonly withdrawalEnabled: false;
}

export interface SocialWalletActivity {
  readonly id: string;
  readonly asset: SocialWalletAsset;
  /** The service's own label. */
  readonly kind: string;
  readonly amount: string;
  readonly createdAt: string;
  /** With "-" where it shrank. */
  readonly availableChange: string;
  readonly lockedChange: string;
  /** Points that were bought; only then the fields below are there. */
  readonly businessType?: 'shop_topup';
  readonly orderId?: string;
  readonly requestId?: string;
  readonly points?: string;
}

export interface SocialWalletActivityPage {
  readonly activities: readonly SocialWalletActivity[];
  readonly hasMore: boolean;
}

export interface SocialWalletDepositConfig {
  readonly chainId: number;
  readonly network: string;
  readonly depositsEnabled: boolean;
  readonly withdrawalEnabled: false;
  /** Stands in every signed text. */
  readonly custodyAddress: string;
  /** Which USDC the service keeps. */
  readonly usdcKind: string;
  readonly assets: readonly { readonly symbol: SocialWalletAsset; readonly unit: string }[];
}

export interface RedPacketClaim {
  readonly socialAccountId: number;
  readonly amount: string;
  readonly createdAt: string;
}

export interface FullRedPacketDetail {
  readonly scopeRestricted?: false;
  readonly id: string;
  readonly requestId: string;
  readonly conversationType: RedPacketKind;
  readonly targetId: string;
  readonly mode: RedPacketMode;
  readonly claimPolicy: RedPacketPolicy;
  readonly status: RedPacketStatus;
  readonly asset: SocialWalletAsset;
  readonly unit: string;
  readonly amount: string;
  readonly remainingAmount: string;
  readonly refundedAmount: string;
  readonly count: number;
  readonly remainingCount: number;
  readonly blessing: string;
  readonly senderSocialAccountId: number;
  readonly isSender: boolean;
  readonly canClaim: boolean;
  readonly canCancel: boolean;
  readonly createdAt: string;
  readonly expiresAt: string;
  readonly claims: readonly RedPacketClaim[];
  readonly myClaim?: RedPacketClaim | null;
}

/** All that is told of a packet whose conversation the user may not read now. */
export interface RestrictedRedPacketDetail {
  readonly scopeRestricted: true;
  readonly id: string;
  readonly asset: SocialWalletAsset;
  readonly unit: string;
  readonly status: RedPacketStatus;
  readonly createdAt: string;
  readonly expiresAt: string;
  readonly canClaim: false;
  readonly claims: readonly [];
  readonly isSender: boolean;
  readonly canCancel: boolean;
  /** These four for the sender alone. */
  readonly amount?: string;
  readonly remainingAmount?: string;
  readonly refundedAmount?: string;
  readonly count?: number;
  readonly myClaim?: RedPacketClaim;
}

export type RedPacketDetail = FullRedPacketDetail | RestrictedRedPacketDetail;

export interface RedPacketPage {
  readonly packets: readonly RedPacketDetail[];
  readonly hasMore: boolean;
}

/** Packets that the user gave, or took from. */
export type RedPacketHistoryView = 'sent' | 'received';

/** What the user asks for. */
export interface RedPacketDraftInput {
  readonly requestId: string;
  readonly asset: SocialWalletAsset;
  readonly conversationType: RedPacketKind;
  readonly targetId: string;
  readonly mode: RedPacketMode;
  readonly claimPolicy: RedPacketPolicy;
  readonly amount: string;
  readonly count: number;
  readonly blessing: string;
  /** Only where the packet has one; it is never stored. */
  readonly password?: string;
}

/** A request as the phone keeps it until its outcome is known. */
export interface RedPacketDraft {
  readonly input: Omit<RedPacketDraftInput, 'password'>;
}

/** What the owner's key signs for the social wallet. */
export interface SocialWalletOpeningProof {
  readonly walletAddressId: number;
  readonly challengeId: string;
  readonly signature: string;
}

export interface RedPacketSendingProof extends RedPacketDraftInput, SocialWalletOpeningProof {
  readonly passwordSalt: string;
}
