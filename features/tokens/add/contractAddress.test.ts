/*
 * Checks how a typed contract address is shown, read and validated, with one table for the first
 * two and one for the last.
 */
import { Network } from '@/config/network';
import {
  normalizeTokenContractAddress,
  normalizeTokenContractAddressInput,
  validateTokenContractAddress,
} from './contractAddress';

const DIGITS = '55d398326f99059ff775485246999027b3197955';
const CHECKSUMMED = '0x55d398326f99059fF775485246999027B3197955';
const MINT = 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v';
const TRON = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t';
const TRON_HEX = '41a614f803b6fd780986a42c78ec9c7f77e6ded13c';

// Columns: typed, shown, read. Bare digits gain "0x" in the field, while other texts keep even
// their blanks there and lose them on reading.
test.each([
  [DIGITS, `0x${DIGITS}`, CHECKSUMMED],
  [` ${CHECKSUMMED}\n`, ` ${CHECKSUMMED}\n`, CHECKSUMMED],
  [' nonsense ', ' nonsense ', 'nonsense'],
])('%j shows as %j and is read as %j', (typed, shown, read) => {
  expect(normalizeTokenContractAddressInput(typed)).toBe(shown);
  expect(normalizeTokenContractAddress(typed)).toBe(read);
});

// Changing the case of one letter breaks the checksum, and dropping four characters leaves the
// mint too short. A mint passes on BSC as `solana`, because outside Tron the kind follows from the
// text and not the network.
test.each([
  [`0x${DIGITS}`, Network.BSC, 'evm'],
  [CHECKSUMMED.replace('fF7', 'FF7'), Network.BSC, undefined],
  [`0X${DIGITS}`, Network.BSC, undefined],
  [MINT, Network.BSC, 'solana'],
  [MINT.slice(4), Network.SOLANA, undefined],
  [MINT, Network.TRON, undefined],
  [CHECKSUMMED, Network.TRON, undefined],
  [TRON, Network.TRON, 'tron'],
  [`0x${TRON_HEX}`, Network.TRON_NILE, 'tron'],
])('%s on %s is of the kind %s', (address, network, kind) => {
  expect(validateTokenContractAddress(address, network)).toEqual(
    kind ? { isValid: true, kind } : { isValid: false, hint: 'invalid_format' },
  );
});
