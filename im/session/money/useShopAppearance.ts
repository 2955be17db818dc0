/** The shop's items that somebody wears, by kind. */
export interface ShopAppearance {
  readonly frame?: string;
  readonly avatar?: string;
  readonly bubble?: string;
  readonly cover?: string;
}

export const PLAIN_APPEARANCE: ShopAppearance = {};

/** Nobody wears anything while there is no shop. */
export function useShopAppearance(_userId: string | undefined): ShopAppearance {
  return PLAIN_APPEARANCE;
}
