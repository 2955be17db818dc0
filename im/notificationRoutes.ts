/** What a notification's data calls a swap that this device has seen confirmed. */
export const LOCAL_WALLET_SWAP_CONFIRMED = 'zant.wallet.swap.confirmed';
