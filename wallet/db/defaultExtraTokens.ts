import { MARUDO_TOKEN_ADDRESS } from '@/config/deployment';
import { Network } from '@/config/network';

export interface ExtraToken {
  /** Stored rows refer to it, so it never changes. */
  id: string;
  network: Network;
  address: string;
  name: string;
  symbol: string;
  /** What the contract itself calls its token. */
  chainSymbol?: string;
  decimals: number;
  sort: number;
  /** Shown on the asset home without being asked for. */
  defaultVisible: boolean;
  /** Was shown by default once and is no longer. */
  retireDefaultVisibility?: boolean;
  /** The name under which the quote service prices it; "" when it doesn't. */
  binanceSymbol: string;
  /** Priced by on-chain evidence alone. */
  priceSource?: 'bsc-core';
}

export const DEFAULT_EXTRA_TOKENS: readonly ExtraToken[] = [
  {
    id: '019a1060-5b00-7000-8000-marudo000001',
    network: Network.BSC,
    address: MARUDO_TOKEN_ADDRESS,
    name: 'MARUDO',
    symbol: 'MARUDO',
    chainSymbol: '马鲁多',
    decimals: 18,
    sort: 230,
    defaultVisible: true,
    binanceSymbol: '',
    priceSource: 'bsc-core',
  },
  {
    id: 'default-extra:BSC:QORLX',
    network: Network.BSC,
    address: '0xbe9d156892e55e7154bcd3cb0fea677f9d3103e1',
    name: 'Dravik',
    symbol: 'QORLX',
    decimals: 18,
    sort: 240,
    defaultVisible: true,
    binanceSymbol: '',
    priceSource: 'bsc-core',
  },
  {
    id: '019a1060-5b00-7000-8000-marudo000097',
    network: Network.BSC_TESTNET,
    address: '0x02dbb9CB3676F005f62d24E5E7DE0512877A0a98',
    name: 'MARUDO',
    symbol: 'MARUDO',
    chainSymbol: 'MARUDO-T',
    decimals: 18,
    sort: 230,
    defaultVisible: false,
    retireDefaultVisibility: true,
    binanceSymbol: '',
  },
  {
    id: '019a010a-2b16-708e-846e-paxg00000001',
    network: Network.ETHEREUM,
    address: '0x45804880De22913dAFE09f4980848ECE6EcbAf78',
    name: 'PAX Gold',
    symbol: 'PAXG',
    decimals: 18,
    sort: 220,
    defaultVisible: false,
    binanceSymbol: 'PAXG',
  },
];
