/** Where a banner opens; null for one that doesn't. */
export function resolveDiscoverBannerOpenMode(openType: string): 'dapp' | 'external' | null {
  const type = openType.trim().toLowerCase();
  if (type === 'webview' || type === 'dapp') return 'dapp';
  return type === 'external' ? 'external' : null;
}

export function resolveDiscoverBannerPresentation(count: number, isLoading = false) {
  // Items already there stay visible while more are loading; only an empty list shows the loading
  // state.
  if (count <= 0) return isLoading ? 'loading' : 'hidden';
  return count === 1 ? 'static' : 'carousel';
}

export function resolveDiscoverRecommendationPresentation(count: number, isLoading = false) {
  // Unlike the banners, an empty list of recommendations has a state of its own instead of being
  // hidden.
  if (count > 0) return 'content';
  return isLoading ? 'loading' : 'empty';
}
