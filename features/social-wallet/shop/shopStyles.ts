/*
 * Gives the shop its boxes and text styles, with the colours all taken from socialShopTheme.
 */
import { StyleSheet } from 'react-native';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';

const { surface, primary, secondary, gold, ink, error } = socialShopTheme;

/**
 * The hidden overflow of links cuts its rows off at the rounded corners, which their backgrounds
 * could otherwise cover. In grid the gap holds between wrapped lines as well as between
 * neighbours.
 */
export const shopStyles = StyleSheet.create({
  panel: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: surface },
  links: { borderRadius: 16, overflow: 'hidden', backgroundColor: surface },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
});

/** Plain objects: in the browser the colours of a style sheet yield to the app's own. */
export const shopTexts = {
  title: { fontSize: 24, lineHeight: 32, fontWeight: '600', color: primary },
  subtitle: { fontSize: 15, lineHeight: 22, color: secondary },
  heading: { fontSize: 19, lineHeight: 26, fontWeight: '600', color: primary },
  text: { fontSize: 15, lineHeight: 22, color: primary },
  strong: { fontSize: 15, lineHeight: 22, fontWeight: '700', color: primary },
  small: { fontSize: 13, lineHeight: 19, color: secondary },
  price: { fontSize: 13, lineHeight: 19, color: gold },
  ink: { fontSize: 15, lineHeight: 22, color: ink },
  error: { fontSize: 15, lineHeight: 22, color: error },
} as const;
