/*
 * Holds the centred look that notices and hidden attachments share.
 */
import { StyleSheet } from 'react-native';

export const noticeStyles = StyleSheet.create({
  row: { alignSelf: 'center', maxWidth: '90%', alignItems: 'center', gap: 4, paddingVertical: 6 },
  text: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
