import { findChainToken } from '../chain/tokens';
import { isRecord, parseJson } from '../http';
import { ApiCode, invalidRequest } from './envelope';

export type CoinPrice = { usdPrice: string; usdChange24h: string };

const PRICES: Readonly<Record<string, CoinPrice>> = {
  AVAX: { usdPrice: '24.18', usdChange24h: '-1.42' },
  BEANIE: { usdPrice: '0.0314', usdChange24h: '42.7' },
  BNB: { usdPrice: '642.7', usdChange24h: '0.86' },
  BTC: { usdPrice: '97412.5', usdChange24h: '1.07' },
  ETH: { usdPrice: '3284.16', usdChange24h: '2.31' },
  HYPE: { usdPrice: '31.4', usdChange24h: '4.9' },
  MNT: { usdPrice: '1.08', usdChange24h: '0.37' },
  MOCHI: { usdPrice: '0.00000871', usdChange24h: '-7.35' },
  MON: { usdPrice: '0.042', usdChange24h: '-3.2' },
  NOODLE: { usdPrice: '0.000412', usdChange24h: '0' },
  PAXG: { usdPrice: '2718.4', usdChange24h: '0.22' },
  PI: { usdPrice: '0.4127', usdChange24h: '-0.95' },
  POL: { usdPrice: '0.3841', usdChange24h: '1.6' },
  PUFFIN: { usdPrice: '0.0123', usdChange24h: '18.4' },
  SEI: { usdPrice: '0.2913', usdChange24h: '-2.08' },
  SOL: { usdPrice: '188.32', usdChange24h: '3.12' },
  TOAST: { usdPrice: '0.00000027', usdChange24h: '-11.8' },
  TRX: { usdPrice: '0.2476', usdChange24h: '0.41' },
  USDC: { usdPrice: '1', usdChange24h: '0' },
  USDG: { usdPrice: '1', usdChange24h: '0' },
  USDT: { usdPrice: '1', usdChange24h: '0.01' },
  USDT0: { usdPrice: '1', usdChange24h: '0.01' },
  WBNB: { usdPrice: '642.7', usdChange24h: '0.86' },
  WOMBAT: { usdPrice: '1.74', usdChange24h: '3.02' },
  XPL: { usdPrice: '0.21', usdChange24h: '-1.1' },
};

const SYMBOL_OF_COIN: Readonly<Record<string, string>> = {
  binancecoin: 'BNB',
  'pax-gold': 'PAXG',
  'pi-network': 'PI',
  'polygon-ecosystem-token': 'POL',
};

export function findPrice(symbol: string): CoinPrice | undefined {
  return PRICES[symbol];
}

export function answerQuotes(body: string): unknown {
  const request = parseJson(body);
  if (!isRecord(request) || !Array.isArray(request.assets)) {
    throw invalidRequest('assets is missing');
  }
  return { items: request.assets.map(quoteAsset) };
}

function quoteAsset(asset: unknown): unknown {
  const { coinId, symbol, chainId, tokenAddress } = isRecord(asset) ? asset : {};
  if (typeof tokenAddress === 'string') {
    const token = findChainToken(Number(chainId), tokenAddress);
    return quote(token?.symbol, { assetType: 'token', chainId: String(chainId), tokenAddress });
  }
  const wanted = typeof coinId === 'string' ? SYMBOL_OF_COIN[coinId] : String(symbol);
  return quote(wanted, { assetType: 'coin', symbol: wanted });
}

function quote(symbol: string | undefined, asset: object): unknown {
  const price = PRICES[symbol ?? ''];
  return price
    ? { success: true, data: { ...asset, ...price } }
    : { success: false, error: { code: ApiCode.missing, message: 'No quote for this asset' } };
}
