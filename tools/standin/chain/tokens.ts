/**
 * Says which tokens a chain's node has, by chain id. `EvmNode` reads the tables twice: when it
 * starts, it places the contract of every token from `listChainTokens`, and when it enriches an
 * address, it gives only those in `CHAIN_TOKENS`. The table a token stands in therefore decides
 * whether addresses receive it. A new entry reaches only nodes started after it was added.
 * Addresses are written in mixed case, so compare them through `findChainToken` or in lower case.
 */
export type ChainToken = { address: string; symbol: string; decimals: number };

/**
 * The decimals are written into the token's storage and also scale the gifts: '1000' becomes
 * 1,000,000,000 units with 6 decimals. A token with 18 has to say so, or both its description and
 * its gifts follow the default.
 */
function token(symbol: string, address: string, decimals = 6): ChainToken {
  return { symbol, address, decimals };
}

/** The tokens that stand on each chain from its first block, by chain id. */
export const CHAIN_TOKENS: Readonly<Record<number, readonly ChainToken[]>> = {
  1: [
    token('USDT', '0xdAC17F958D2ee523a2206206994597C13D831ec7'),
    token('USDC', '0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48'),
    token('PAXG', '0x45804880De22913dAFE09f4980848ECE6EcbAf78', 18),
  ],
  10: [
    token('USDC', '0x0b2C639c533813f4Aa9D7837CAf62653d097Ff85'),
    token('USDT0', '0x01bFF41798a0BcF287b996046Ca68b395DbC1071'),
    token('USDT', '0x94b008aA00579c1307B0EF2c499aD98a8ce58e58'),
  ],
  56: [
    token('USDT', '0x55d398326f99059fF775485246999027B3197955', 18),
    token('USDC', '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d', 18),
    token('MARUDO', '0x0000000000000000000000000000000000007777', 18),
    token('QORLX', '0xbe9d156892e55e7154bcd3cb0fea677f9d3103e1', 18),
  ],
  97: [token('MARUDO-T', '0x02dbb9CB3676F005f62d24E5E7DE0512877A0a98', 18)],
  137: [
    token('USDC', '0x3c499c542cEF5E3811e1192ce70d8cC03d5c3359'),
    token('USDT0', '0xc2132D05D31c914a87C6611C10748AEb04B58e8F'),
  ],
  143: [
    token('USDC', '0x754704Bc059F8C67012fEd69BC8A327a5aafb603'),
    token('USDT0', '0xe7cd86e13AC4309349F30B3435a9d337750fC82D'),
  ],
  999: [
    token('USDC', '0xb88339CB7199b77E23DB6E890353E22632Ba630f'),
    token('USDT0', '0xB8CE59FC3717ada4C02eaDF9682A9e934F625ebb'),
  ],
  1329: [token('USDC', '0xe15fC38F6D8c56aF07bbCBe3BAf5708A2Bf42392')],
  4663: [
    token('USDG', '0x5fc5360D0400a0Fd4f2af552ADD042D716F1d168'),
    token('USDT', '0xE246BC49b0598d7Cd9f0eAD48B885034f1254380'),
    token('USDC', '0x80e0e24718dbFcad49ECAA6F1e6C89A190586cA8'),
  ],
  5000: [token('USDT0', '0x779Ded0c9e1022225f8E0630b35a9b54bE713736')],
  8453: [
    token('USDC', '0x833589fCD6eDb6E08f4c7C32D4f71b54bdA02913'),
    token('USDT', '0xfde4C96c8593536E31F229EA8f37b2ADa2699bb2'),
  ],
  9745: [token('USDT0', '0xB8CE59FC3717ada4C02eaDF9682A9e934F625ebb')],
  42161: [
    token('USDC', '0xaf88d065e77c8cC2239327C5EDb3A432268e5831'),
    token('USDT0', '0xFd086bC7CD5C481DCC9C85ebE478A1C0b69FCbb9'),
  ],
  43114: [token('USDC', '0xB97EF9Ef8734C71904D8002F8b6Bc66Dd9c48a6E')],
  59144: [token('USDC', '0x176211869cA2b568f2A7D4EE941E073a821EE1ff')],
  // Test networks
  998: [token('USDC', '0x2B3370eE501B4a559b57D449569354196457D8Ab')],
  1328: [token('USDC', '0x4fCF1784B31630811181f670Aea7A7bEF803eaED')],
  10143: [token('USDC', '0x534b2f3A21130d7a60830c2Df862319e593943A3')],
  43113: [token('USDC', '0x5425890298aed601595a70AB815c96711a31Bc65')],
  46630: [token('USDG', '0x7E955252E15c84f5768B83c41a71F9eba181802F')],
  59141: [token('USDC', '0xFEce4462D57bD51A6A552365A011b95f0E16d9B7')],
  80002: [token('USDC', '0x41E94Eb019C0762f9Bfcf9Fb1E58725BfB0e7582')],
  84532: [token('USDC', '0x036CbD53842c5426634e7929541eC2318f3dCF7e')],
  421614: [token('USDC', '0x75faf114eafb1BDbe2F0316DF893fd58CE46AA4d')],
  11155111: [token('USDC', '0x1c7D4B196Cb0C7B01d743Fbc6116a902379C7238')],
  11155420: [token('USDC', '0x5fd84259d66Cd46123540766Be93DFE6D43130D7')],
};

/** They stand on the chain for its swaps and markets; unlike the others, nobody is given any. */
export const MARKET_TOKENS: Readonly<Record<number, readonly ChainToken[]>> = {
  56: [
    token('WBNB', '0xbb4CdB9CBd36B01bD1cBaEBF2De08d9173bc095c', 18),
    token('PUFFIN', '0x1d4e8a3b5c7f90216e4b8d2c6a0f3e5b7c9d1a11', 18),
    token('MOCHI', '0x2a6c0e4f8b1d3957a2c4e6f80b1d3f5a7c9e0b22', 9),
    token('WOMBAT', '0x3b7d1f5a9c2e4068b3d5f7a91c2e406b8dafc133', 18),
    token('COMET', '0x4c8e206bad3f5179c4e608ba2d3f517c9eb0d244', 18),
    token('NOODLE', '0x5d9f317cbe40628ad5f719cb3e40628daf1ce355', 18),
  ],
};

/** All tokens of a chain. */
export function listChainTokens(chainId: number): ChainToken[] {
  // A chain without entries gives an empty list, so its node starts without tokens instead of
  // failing. Chain 56 is in both tables and gets 4 + 6 = 10. The array is new on each call, so
  // sorting it leaves the tables as they are.
  return [...(CHAIN_TOKENS[chainId] ?? []), ...(MARKET_TOKENS[chainId] ?? [])];
}

/**
 * The chain id is part of the search because an address alone is not unique: chains 999 and 9745
 * list USDT0 at the same one. Gives undefined for a token that stands in neither table of the
 * chain.
 */
export function findChainToken(chainId: number, address: string): ChainToken | undefined {
  const wanted = address.toLowerCase();
  return listChainTokens(chainId).find((item) => item.address.toLowerCase() === wanted);
}
