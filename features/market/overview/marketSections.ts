/*
 * Holds the table of tokens that the market page shows, grouped in sections, and the types that
 * describe it. The controller hands out the whole table for one tab, filters it for the other and
 * takes the first stars from it. The order of the entries is therefore the order on screen in both
 * tabs.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';

export interface MarketToken {
  /**
   * Has to be unique across all sections: stars are stored by this id alone, and it is also the
   * React key and part of the card's test id.
   */
  id: string;
  symbol: string;
  categoryKey: MessageKey;
  descriptionKey: MessageKey;
  /**
   * Shown as it is, with currency sign and separators; there is no number behind it to sort or
   * convert.
   */
  price: string;
  changePercent: string;
  /**
   * Has to agree with the sign in changePercent, since the card picks its colour from here and
   * doesn't parse that text.
   */
  changeDirection: 'up' | 'down';
  /** Starred when the screen opens. */
  defaultFavorite?: boolean;
}

export interface MarketSectionData {
  /**
   * The React key of the section on the page; a star doesn't refer to it.
   */
  id: string;
  titleKey: MessageKey;
  /**
   * Readonly, as the table is shared by all renders; the controller filters into new arrays and
   * leaves this one as it is.
   */
  tokens: readonly MarketToken[];
}

/** A fixed selection with fixed display values: this page is an overview, not a price list. */
export const MARKET_SECTIONS: readonly MarketSectionData[] = [
  {
    id: 'real-world-assets',
    titleKey: 'market.realWorldAssets',
    tokens: [
      {
        id: 'paxg',
        symbol: 'PAXG',
        categoryKey: 'market.categoryGold',
        descriptionKey: 'market.paxgDescription',
        price: '¥16,848.00',
        changePercent: '+0.25%',
        changeDirection: 'up',
      },
      {
        id: 'usdy',
        symbol: 'USDY',
        categoryKey: 'market.categoryUsTreasury',
        descriptionKey: 'market.usdyDescription',
        price: '¥7.56',
        changePercent: '+0.01%',
        changeDirection: 'up',
      },
    ],
  },
  {
    id: 'blue-chip-crypto',
    titleKey: 'market.blueChipCrypto',
    tokens: [
      {
        id: 'eth',
        symbol: 'ETH',
        categoryKey: 'market.categoryGas',
        descriptionKey: 'market.ethDescription',
        price: '¥15,010.34',
        changePercent: '+0.13%',
        changeDirection: 'up',
        defaultFavorite: true,
      },
      {
        id: 'cbbtc',
        symbol: 'cbBTC',
        categoryKey: 'market.categoryBitcoin',
        descriptionKey: 'market.cbbtcDescription',
        price: '¥512,121.60',
        changePercent: '-1.80%',
        changeDirection: 'down',
      },
    ],
  },
  {
    id: 'defi-blue-chips',
    titleKey: 'market.defiBlueChips',
    tokens: [
      {
        id: 'aave',
        symbol: 'AAVE',
        categoryKey: 'market.categoryDefi',
        descriptionKey: 'market.aaveDescription',
        price: '¥1,241.28',
        changePercent: '-0.88%',
        changeDirection: 'down',
      },
      {
        id: 'link',
        symbol: 'LINK',
        categoryKey: 'market.categoryOracle',
        descriptionKey: 'market.linkDescription',
        price: '¥66.60',
        changePercent: '+0.05%',
        changeDirection: 'up',
      },
      {
        id: 'uni',
        symbol: 'UNI',
        categoryKey: 'market.categoryDex',
        descriptionKey: 'market.uniDescription',
        price: '¥48.74',
        changePercent: '-1.32%',
        changeDirection: 'down',
      },
    ],
  },
];
