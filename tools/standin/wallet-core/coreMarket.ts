/** The contracts of the BSC market that prices the mining-service token and QORLX. */
const MARUDO = '0x0000000000000000000000000000000000007777';
const QORLX = '0xbe9d156892e55e7154bcd3cb0fea677f9d3103e1';
const WBNB = '0xbb4cdb9cbd36b01bd1cbaebf2de08d9173bc095c';
const USDT = '0x55d398326f99059ff775485246999027b3197955';
const FACTORY = '0xca143ce32fe78f1f7019d7d551a6402fc5350c73';
const MARUDO_QORLX_PAIR = '0x5887e9d301e4b8db5a715dfd20a1690625fa5c93';
const QORLX_WBNB_PAIR = '0x7b07ef0c9fc2198de1d20b2828845862179ccf6f';
const POOL_FACTORY = '0x0bfbcf9fa4f9c56b0f40a671ad40e0805a091865';
const POOL = '0xe600512d7aee591f60bde367889347f09debdd29';

const tokens = (amount: number) => BigInt(amount) * 10n ** 18n;

/** What 25 calls answer at one block: BNB at 600 USD, QORLX at 60, the mining token at 1. */
export function coreMarketSnapshot(now: number): unknown {
  const time = Math.floor(now / 1000);
  const round = (answer: number) => words(1, answer, time, time, 1);
  return {
    chainId: '0x38',
    block: { number: `0x${time.toString(16)}`, timestamp: `0x${time.toString(16)}` },
    values: [
      words(MARUDO),
      words(QORLX),
      words(tokens(15_000), tokens(250), time),
      words(FACTORY),
      words(MARUDO_QORLX_PAIR),
      words(QORLX),
      words(WBNB),
      words(tokens(1000), tokens(100), time),
      words(FACTORY),
      words(QORLX_WBNB_PAIR),
      words(18),
      words(18),
      words(18),
      words(8),
      round(600e8),
      words(18),
      words(8),
      round(1e8),
      words(USDT),
      words(MARUDO),
      words(POOL_FACTORY),
      words(POOL),
      words(10_000),
      words(tokens(1_000_000)),
      words(2n ** 96n, 0, 0, 0, 0, 0, 1),
    ],
  };
}

function words(...values: (string | number | bigint)[]): string {
  return `0x${values.map((value) => BigInt(value).toString(16).padStart(64, '0')).join('')}`;
}
