/** Carries out what the swap service quoted: contracts/SwapRouter.sol. */
export const SWAP_ROUTER_ADDRESS = '0x6c1ea8f3d2b7495ce0a86f1d3b5c7e9042a6b8d1';

export const SWAP_ROUTER_FUNCTION =
  'function swap(address source, address destination, uint256 amount, uint256 minimum, address recipient, uint256 quoted) payable';
