/*
 * Stacks a heading above a rounded surface that holds whatever rows it is given. Children are
 * drawn as they are, so callers place the dividers themselves.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SectionTitle } from './SectionTitle';
import { socialHomeStyles } from './socialHomeStyles';

interface SectionProps {
  title: string;
  children: ReactNode;
}

/** A titled card of rows. */
export function Section({ title, children }: SectionProps) {
  return (
    <>
      <SectionTitle title={title} />
      <View className="bg-brand-action-surface" style={socialHomeStyles.group}>
        {children}
      </View>
    </>
  );
}
