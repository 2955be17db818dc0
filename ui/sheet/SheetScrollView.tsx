import { Children, isValidElement, type ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { SheetHeader } from './SheetHeader';

/**
 * The scroll area of a sheet: a tap on a control inside works while the keyboard is open. A header that
 * comes first stays above it.
 */
export function SheetScrollView({
  maxHeight,
  children,
}: {
  maxHeight: number;
  children: ReactNode;
}) {
  const [first, ...others] = Children.toArray(children);
  const hasHeader = isValidElement(first) && first.type === SheetHeader;
  return (
    <>
      {hasHeader ? first : null}
      <ScrollView
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        style={{ width: '100%', maxHeight }}
      >
        {hasHeader ? others : children}
      </ScrollView>
    </>
  );
}
