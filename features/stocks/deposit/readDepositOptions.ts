/*
 * Checks the service's list of deposit networks and keeps the usable ones that the funding account
 * takes. Each entry goes through readDepositNetwork, which throws on a flaw; findNetwork turns
 * that into null, so one bad entry doesn't cost the others. An answer about a single deposit can
 * call readDepositNetwork directly and fail as a whole.
 */
import { isRecord } from '@/api/isRecord';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';
import { isGenuineStableToken } from '@/wallet/order-payments/isGenuineStableToken';
import { parsePayableAddress } from '@/wallet/order-payments/parsePayableAddress';
import { isShortCode } from '../launch/answerForms';
import type { DepositNetwork, DepositOptions } from './depositRecords';
import { depositUnits, invalidDeposit } from './depositUnits';

const CHAIN_ID = /^[1-9]\d{0,15}$/;

/** Networks that can't be used are left out; two of one name refuse the whole answer. */
export function readDepositOptions(answer: unknown): DepositOptions {
  if (!isRecord(answer) || !Array.isArray(answer.networks)) throw invalidDeposit();
  const networks = answer.networks.flatMap((entry) => findNetwork(entry) ?? []);
  // Names are compared among usable entries only: a dropped entry with the same name doesn't
  // refuse the answer.
  const names = new Set(networks.map(({ blockchain }) => blockchain));
  if (names.size !== networks.length) throw invalidDeposit();
  const { fundAccountAvailable, fundAccountBlockchains } = answer;
  // Without the flag or a proper list nothing is taken, which leaves networks empty while
  // hasNetworks can still be true.
  const taken: unknown[] =
    fundAccountAvailable === true && Array.isArray(fundAccountBlockchains)
      ? fundAccountBlockchains
      : [];
  return {
    networks: networks.filter(({ blockchain }) => taken.includes(blockchain)),
    hasNetworks: networks.length > 0,
  };
}

export function readDepositNetwork(entry: unknown): DepositNetwork {
  if (!isRecord(entry)) throw invalidDeposit();
  const { chainId, blockchain, decimals, minDepositAmount } = entry;
  // String() lets a numeric chainId pass this test, but isSound below accepts text only.
  const network = CHAIN_ID.test(String(chainId)) && networkIdToNetwork(Number(chainId));
  const tokenContract = parsePayableAddress(entry.tokenContract);
  const isOffered =
    entry.chainFamily === 'EVM' && entry.enabled === true && entry.assetId === 'USDT';
  const isSound =
    typeof chainId === 'string' &&
    isShortCode(blockchain) &&
    typeof decimals === 'number' &&
    Number.isInteger(decimals) &&
    decimals >= 0 &&
    decimals <= 36 &&
    typeof minDepositAmount === 'string';
  if (!isOffered || !network || !isEvm(network) || !tokenContract || !isSound) {
    throw invalidDeposit();
  }
  // Called for its check alone: it throws on a malformed minimum or one with more fraction digits
  // than the token has. It relies on decimals having been checked above.
  depositUnits(minDepositAmount, decimals, { allowsZero: true });
  const token = { symbol: 'USDT', address: tokenContract, decimals };
  if (!isGenuineStableToken({ chainId: Number(chainId), ...token })) throw invalidDeposit();
  return {
    chainId: Number(chainId),
    network,
    blockchain,
    tokenContract,
    decimals,
    minDepositAmount,
  };
}

function findNetwork(entry: unknown): DepositNetwork | null {
  try {
    return readDepositNetwork(entry);
  } catch {
    return null;
  }
}
