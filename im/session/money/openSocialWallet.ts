import type { SocialWalletOpeningProof } from '@/im/model/money/redPacketRecords';
import type { RedPacketApi } from '@/im/requests/money/redPackets';

/** The answer can get lost: then the wallet itself tells whether the account may spend from it. */
export async function openSocialWallet(
  api: Pick<RedPacketApi, 'openWallet' | 'getWallet'>,
  proof: SocialWalletOpeningProof,
): Promise<void> {
  try {
    await api.openWallet(proof);
  } catch (failure) {
    const wallet = await api.getWallet().catch(() => null);
    if (wallet?.spendWalletAddressId !== proof.walletAddressId) throw failure;
  }
}
