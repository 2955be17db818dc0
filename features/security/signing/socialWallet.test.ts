/*
 * Runs the social wallet against a local messaging service: a refused opening must leave it
 * without a spend address, and an allowed one must bind it to the signing account's address.
 */
import '@/tools/standin/startStandinForApp';
import { redPacketApi } from '@/im/requests/money/redPackets';
import { connectWallet } from '@/tools/standin/messaging/testing/connectWallet';
import { PIN, startIdentityWorld } from '@/tools/standin/messaging/testing/startIdentityWorld';
import { createSocialWallet } from './socialWallet';

// Overrides one switch and keeps the others as they are.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

test('the wallet is opened for the account that signs, if that is still allowed then', async () => {
  const { standin, first } = await startIdentityWorld();
  const userId = await connectWallet(first);
  const { account, wallet } = first;
  const scope = {
    baseUrl: '',
    userId,
    walletId: wallet.id,
    accountId: account.id,
    address: account.address.toLowerCase(),
    // Never throws, so the refusal below can only come from the callback given to `open`.
    requireCurrent: () => undefined,
  };
  const socialWallet = createSocialWallet({
    authenticate: (run) => run({ kind: 'pin', credential: PIN }),
  });
  const refuse = () => {
    throw new Error('frozen');
  };
  await expect(socialWallet.open(scope, refuse)).rejects.toThrow('frozen');
  // The authority can be read before opening; the missing spend address shows that the refusal
  // came in time.
  expect(await socialWallet.authority(scope)).toMatchObject({ spendAddress: undefined });

  await socialWallet.open(scope, () => undefined);
  const { custodyAddress } = await redPacketApi(scope).getDepositConfig();
  // After opening, the custody address has to agree with the deposit configuration.
  expect(await socialWallet.authority(scope)).toMatchObject({
    custodyAddress,
    spendAddress: scope.address,
  });
  await standin.close();
});
