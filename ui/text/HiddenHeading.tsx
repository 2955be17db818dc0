import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeadingContext } from './headingContext';

/** Tells screen readers what has opened, where no title is seen. */
export function HiddenHeading({ title }: { title: string }) {
  return (
    <View
      ref={use(HeadingContext)}
      accessible
      accessibilityRole="header"
      accessibilityLabel={title}
      style={styles.unseen}
    />
  );
}

// Readers pass by what has no size or is transparent.
const styles = StyleSheet.create({ unseen: { position: 'absolute', width: 1, height: 1 } });
