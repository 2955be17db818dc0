/*
 * Keeps the selected tab and the starred ids, and derives from them the sections to show.
 */
import { useState } from 'react';
import { MARKET_SECTIONS } from './marketSections';

export type MarketTab = 'hot' | 'favorites';

const DEFAULT_FAVORITES = MARKET_SECTIONS.flatMap(({ tokens }) => tokens)
  .filter(({ defaultFavorite }) => defaultFavorite)
  .map(({ id }) => id);

/** The stars last as long as the screen is open. */
export function useMarketController() {
  const [selectedTab, setSelectedTab] = useState<MarketTab>('hot');
  const [favorites, setFavorites] = useState<readonly string[]>(DEFAULT_FAVORITES);
  const favoriteIdSet = new Set(favorites);
  // Filters the table instead of looking up the starred ids, so the order of starring doesn't
  // matter. Sections without a starred token drop out, which leaves an empty list when nothing is
  // starred.
  const followedSections = MARKET_SECTIONS.map((section) => ({
    ...section,
    tokens: section.tokens.filter(({ id }) => favoriteIdSet.has(id)),
  })).filter(({ tokens }) => tokens.length > 0);
  return {
    selectedTab,
    setSelectedTab,
    favoriteIdSet,
    visibleSections: selectedTab === 'hot' ? MARKET_SECTIONS : followedSections,
    // The updater gets the latest ids, so two quick presses don't undo each other.
    toggleFavorite: (id: string) =>
      setFavorites((ids) =>
        ids.includes(id) ? ids.filter((known) => known !== id) : [...ids, id],
      ),
  };
}
