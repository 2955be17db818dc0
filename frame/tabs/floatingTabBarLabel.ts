/** The text under the icons of the tab bar, before the user's font preferences. */
export const FLOATING_TAB_BAR_LABEL = {
  fontSize: 11,
  lineHeight: 14,
  fontWeight: '500',
} as const;

export interface TabLabelMetrics {
  fontSize: number;
  lineHeight: number;
  fontWeight: string;
}

/** The same in points, for pages that draw a tab bar of their own. */
export function getFloatingTabBarLabelMetrics(fontScale: number): TabLabelMetrics {
  const { fontSize, lineHeight, fontWeight } = FLOATING_TAB_BAR_LABEL;
  return {
    fontSize: Math.round(fontSize * fontScale),
    lineHeight: Math.round(lineHeight * fontScale),
    fontWeight,
  };
}
