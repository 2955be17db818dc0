/** To be imported before anything that reads the app's settings. */
export const ROUTER = '0x00000000000000000000000000000000000b17e7';

process.env.EXPO_PUBLIC_SWAP_ROUTER_ADDRESS = ROUTER;
process.env.EXPO_PUBLIC_SWAP_ROUTER_FUNCTION =
  'function swap(address source, address destination, uint256 amount, uint256 minimum, address recipient) payable';
