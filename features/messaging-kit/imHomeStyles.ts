import { StyleSheet } from 'react-native';
import { APP_HEADER_ACTION_SIZE } from './headerActionSize';

/** What messaging's home pages have in common. */
export const imHomeStyles = StyleSheet.create({
  header: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8 },
  headerTitle: { flexShrink: 1, fontSize: 22, lineHeight: 30 },
  headerActions: { marginLeft: 'auto', flexDirection: 'row', alignItems: 'center' },
  headerAction: {
    width: APP_HEADER_ACTION_SIZE,
    height: APP_HEADER_ACTION_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  section: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingTop: 14,
    paddingBottom: 4,
  },
  sectionTitle: { flexShrink: 1, fontSize: 13, lineHeight: 18 },
});
