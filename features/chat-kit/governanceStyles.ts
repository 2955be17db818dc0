import { StyleSheet } from 'react-native';

/** The measures that all pages about a group's life share. */
export const styles = StyleSheet.create({
  page: { paddingHorizontal: 16, paddingTop: 16, gap: 20 },
  groupName: { fontSize: 18, lineHeight: 26, fontWeight: '600' },
  body: { fontSize: 13, lineHeight: 21 },
  caption: { fontSize: 12, lineHeight: 18 },
  section: { gap: 8 },
  notice: { padding: 14, borderRadius: 12 },
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 12,
  },
  buttonLabel: { fontSize: 14, lineHeight: 22, fontWeight: '600', textAlign: 'center' },
  input: {
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 12,
    fontSize: 14,
    lineHeight: 22,
  },
  multiline: { minHeight: 96, textAlignVertical: 'top' },
  pending: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
