import { StyleSheet } from 'react-native';

/** What posts look like, in the list and on their own page. */
export const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 16 },
  page: { gap: 12, padding: 14 },
  name: { fontSize: 12, lineHeight: 18, fontWeight: '700' },
  uid: { fontSize: 10, lineHeight: 15 },
  date: { fontSize: 10, lineHeight: 15 },
  content: { fontSize: 14, lineHeight: 21 },
  medium: { width: '100%', height: 220 },
  smallButton: { minWidth: 32, minHeight: 32, alignItems: 'center', justifyContent: 'center' },
  action: {
    minWidth: 72,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  comment: { fontSize: 13, lineHeight: 19 },
  error: { fontSize: 12, lineHeight: 18 },
});
