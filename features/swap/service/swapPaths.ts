/**
 * Path prefix that swap requests put before their endpoint's name.
 */
export const SWAP_SERVICE_PATH = '/wallet-app/v1/swap';
