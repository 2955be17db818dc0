import { StyleSheet, View } from 'react-native';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';

interface PageNoticeProps {
  /** Nothing is drawn without one. */
  message: string;
  onRetry?: () => void;
}

/** As wide as the cards around it. */
export function PageNotice({ message, onRetry }: PageNoticeProps) {
  if (!message) return null;
  return (
    <View style={styles.page}>
      <ImInlineNotice message={message} onRetry={onRetry} />
    </View>
  );
}

// The notice brings the page's margins itself.
const styles = StyleSheet.create({ page: { marginHorizontal: -16 } });
