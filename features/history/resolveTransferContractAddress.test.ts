import { Network } from '@/config/network';
import {
  API_NATIVE_CONTRACT_ADDRESS,
  resolveTransferContractAddress,
} from './resolveTransferContractAddress';

const TRC20 = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t';

test.each([
  [Network.BSC, ' 0xAbCd ', 0, '0xabcd'],
  [Network.BSC, 'ABCD', 0, '0xabcd'],
  [Network.TRON, TRC20, 0, TRC20],
  [Network.BSC, 'NATIVE', 0, API_NATIVE_CONTRACT_ADDRESS],
  [Network.TRON, TRC20, 1, API_NATIVE_CONTRACT_ADDRESS],
])(
  'on %s the history of "%s" (native: %i) is found under %s',
  (network, address, is_native, result) => {
    expect(resolveTransferContractAddress({ network, address, is_native })).toBe(result);
  },
);
