import { useBrandTokens } from '../theme/themeContext';

/** All rows to choose from mark the choice alike. */
export function useOptionLook(isSelected: boolean) {
  const brand = useBrandTokens();
  return isSelected
    ? { backgroundColor: brand.optionRecommendedSurface, borderColor: brand.primaryBorder }
    : { backgroundColor: brand.cancelSurface, borderColor: brand.safetyCardBorder };
}
