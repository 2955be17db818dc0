interface SwapToken {
  decimals: number;
  logoURI?: string;
}

/** The swap service is not there yet: it knows no token. */
export async function getSwapTokenByContract(
  _chainId: number,
  _contractAddress: string,
  _options: { signal?: AbortSignal },
): Promise<SwapToken> {
  throw new Error('SWAP_UNAVAILABLE');
}
