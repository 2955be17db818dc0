import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';

/** The scroll area of a sheet: a tap on a control inside works while the keyboard is open. */
export function SheetScrollView({
  maxHeight,
  children,
}: {
  maxHeight: number;
  children: ReactNode;
}) {
  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      style={{ width: '100%', maxHeight }}
    >
      {children}
    </ScrollView>
  );
}
