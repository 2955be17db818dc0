/*
 * Feeds `validateImIdentity` valid answers and variants that each break a rule about ids, wallets
 * or flags. Valid ones must keep their `connected`, the others must throw the one code for
 * unreadable answers.
 */
import { validateImIdentity } from './identityRecord';

/**
 * In mixed case, so that a row can repeat it in lower case: both spellings give one key, and two
 * entries with one key are refused.
 */
const EVM = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
const wallet = { namespace: 'evm', address: EVM, verifiedAt: '2026-01-01T00:00:00Z' };
const connected = { connected: true, socialUid: 'ZP1', wallets: [wallet] };
/**
 * The one connected form that may lack a wallet, because the device itself is the identity.
 */
const device = { ...connected, wallets: [], deviceIdentity: true };

test.each([
  ['one with a wallet', connected, true],
  ['a prepared one', { ...connected, prepared: true }, true],
  ['a device that may recover', { ...device, recoveryAllowed: true }, true],
  ['nobody', { connected: false, socialUid: '', wallets: [] }, true],
  ['nobody with an id', { connected: false, socialUid: 'ZP1', wallets: [] }, false],
  ['one without an id', { ...connected, socialUid: ' ' }, false],
  ['one without a wallet', { ...connected, wallets: [] }, false],
  ['a device with a wallet', { ...device, wallets: [wallet] }, false],
  ['a recovery without a device', { ...connected, recoveryAllowed: true }, false],
  ['a prepared device', { ...device, prepared: true }, false],
  [
    'a wallet of another chain',
    { ...connected, wallets: [{ ...wallet, namespace: 'tron' }] },
    false,
  ],
  [
    'one wallet written in two ways',
    { ...connected, wallets: [wallet, { ...wallet, address: EVM.toLowerCase() }] },
    false,
  ],
])('an identity that is %s', (_name, answer, isValid) => {
  // Wrapped in a function, since `toThrow` has to make the call itself to catch the error.
  const validate = () => validateImIdentity(answer);
  if (isValid) expect(validate()).toMatchObject({ connected: answer.connected });
  else expect(validate).toThrow('NATIVE_IM_IDENTITY_INVALID_RESPONSE');
});
