import { StyleSheet } from 'react-native';

/** What is paid and what is received look the same. */
export const { amount: AMOUNT_TEXT_STYLE } = StyleSheet.create({
  amount: { fontSize: 34, lineHeight: 43, fontVariant: ['tabular-nums'] },
});
