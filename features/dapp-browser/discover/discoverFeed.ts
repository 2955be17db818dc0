/** A promotion. The app shows only its own; the server's serve as a source of entries. */
export interface DiscoverBanner {
  code: string;
  title?: string;
  subtitle?: string;
  imageUrl: string;
  targetUrl: string;
  openType: string;
  sortOrder: number;
  actionLabel?: string;
  /** The app draws this one itself. */
  bundledArtwork?: 'marudo-mining';
}

export interface DiscoverCategory {
  code: string;
  /** In the language that was asked for. */
  name: string;
}

export interface DiscoverItem {
  code: string;
  name: string;
  description: string;
  iconUrl: string;
  launchUrl: string;
  categoryCode: string;
}

/** The catalogue as the server sends it. */
export interface DiscoverFeed {
  banners: DiscoverBanner[];
  categories: DiscoverCategory[];
  items: DiscoverItem[];
}

/** One row of the recommended dapps. */
export interface DiscoverRecommendation {
  code: string;
  name: string;
  description?: string;
  iconUrl: string;
  launchUrl: string;
  /** The name of its category. */
  category?: string;
}
