import type {
  SocialWalletChallenge,
  SocialWalletSigner,
} from '@/im/model/money/socialWalletChallenge';
import type { ShopTopupInput, ShopTopupRequest } from '@/im/requests/money/shop';
import { clock } from '@/platform/clock/clock';
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import { payTopup } from './payTopup';

const ADDRESS = `0x${'a1'.repeat(20)}`;
const mockSigner: SocialWalletSigner = {
  userId: 'u1',
  address: ADDRESS,
  walletAddressId: 7,
  accountId: '11',
  deviceId: '12',
  environment: 'test',
  custodyAddress: `0x${'C0'.repeat(20)}`,
};
const mockSign = jest.fn(async (_scope: unknown, { challengeId }: SocialWalletChallenge) => ({
  walletAddressId: 7,
  challengeId,
  signature: '0x01',
}));
const mockPay = jest.fn(async (request: ShopTopupRequest) => request);
let mockChange: object = {};

jest.mock('@/im/session/money/socialWalletSigning', () => ({
  prepareSocialWalletSigning: async () => ({ scope: {}, signer: mockSigner }),
  signSocialWalletChallenge: (scope: unknown, challenge: SocialWalletChallenge) =>
    mockSign(scope, challenge),
}));
jest.mock('@/im/requests/money/shop', () => ({
  socialShopApi: () => ({
    challenge: async (input: ShopTopupInput) => mockWrite(input),
    topup: (request: ShopTopupRequest) => mockPay(request),
  }),
}));

/** What the service would have the owner sign. */
function mockWrite({ walletAddressId, ...input }: ShopTopupInput): SocialWalletChallenge {
  const { accountId, deviceId, environment, custodyAddress, userId } = mockSigner;
  const challengeId = 'c'.repeat(64);
  const expiresAt = new Date(clock.now() + 60_000).toISOString();
  const target = {
    domain: 'zanthorel.social.shop-topup',
    version: 1,
    environment,
    custodyAddress,
    chainId: 56,
    socialUserId: userId,
    socialAccountId: 3,
    accountId,
    deviceId,
    sessionId: 13,
    walletAddressId,
    walletAddress: ADDRESS,
    ...input,
    assetToken: '0x55d398326f99059ff775485246999027b3197955',
    assetScale: 2,
    tokenUnits: '1000',
    policyVersion: 'zanthorel-social-bsc56-v1',
    registryHash: '',
    ...mockChange,
  };
  const owner = { accountId, deviceId, sessionId: '13', addressId: '7', address: ADDRESS };
  const claim = {
    operation: 'social-shop-topup',
    target: JSON.stringify(target),
    expiresAt,
    challengeId,
  };
  const message = ownershipMessage(OWNERSHIP_TITLES.social, owner, claim);
  return { message, challengeId, expiresAt, address: ADDRESS, walletAddressId };
}

function pay(beforeSubmit: () => Promise<void> = async () => {}) {
  const order = { requestId: 'request-0000000000000001', asset: 'USDT', points: '1000' } as const;
  const config = { ratioVersion: '4', ratios: { USDT: '100', USDC: '100', BNB: '50000' } };
  return payTopup(
    { scopeForCurrent: jest.fn(), authenticate: (run) => run({ kind: 'biometrics' }) },
    order,
    config,
    beforeSubmit,
  );
}

beforeEach(() => {
  mockChange = {};
  jest.clearAllMocks();
});

test('the owner signs for the very amount, which is written down before it is paid', async () => {
  const beforeSubmit = jest.fn(async () => {
    expect(mockSign).toHaveBeenCalledTimes(1);
    expect(mockPay).not.toHaveBeenCalled();
  });
  await pay(beforeSubmit);
  expect(beforeSubmit).toHaveBeenCalledTimes(1);
  expect(mockPay.mock.calls[0]?.[0]).toEqual({
    requestId: 'request-0000000000000001',
    asset: 'USDT',
    points: '1000',
    ratioVersion: '4',
    walletAddressId: 7,
    challengeId: 'c'.repeat(64),
    signature: '0x01',
  });
});

test.each([
  ['another amount', { tokenUnits: '1001' }],
  ['another coin', { asset: 'USDC' }],
  ['another request', { requestId: 'request-0000000000000002' }],
  ['something more', { note: 'x' }],
])('nobody signs for %s', async (_, change) => {
  mockChange = change;
  const beforeSubmit = jest.fn();
  await expect(pay(beforeSubmit)).rejects.toThrow('SOCIAL_WALLET_CHALLENGE_MISMATCH');
  expect([mockSign.mock.calls, beforeSubmit.mock.calls, mockPay.mock.calls]).toEqual([[], [], []]);
});
