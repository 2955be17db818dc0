/*
 * Lays out facts as rows of label and value, with hairlines between them, below content the caller
 * may pass in. It also exports the divider, which the reason list uses too.
 */
import { Fragment, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import type { SecurityFact } from './securityFacts';
import type { SecurityLook } from './useSecurityLook';

interface SecurityFactListProps {
  facts: readonly SecurityFact[];
  look: SecurityLook;
  /** The caller's own content, above the facts. */
  children?: ReactNode;
}

/**
 * One divider opens the list and one stands before each later block. Two facts alone give two
 * dividers; with children above them there are three. Labels serve as React keys, so they must
 * differ within a list.
 */
export function SecurityFactList({ facts, look, children }: SecurityFactListProps) {
  return (
    <Box>
      <SecurityDivider look={look} />
      {children}
      {facts.map((fact, index) => (
        <Fragment key={fact.label}>
          {index > 0 || children ? <SecurityDivider look={look} /> : null}
          <Box className="min-h-[32px] flex-row items-center justify-between gap-[12px] py-[4px]">
            <Text className="shrink text-[11px] leading-[16px] text-fg-muted">{fact.label}</Text>
            <Text
              numberOfLines={2}
              className="max-w-[66%] text-right text-[12px] font-semibold leading-[17px]"
              style={fact.isDangerous ? { color: look.danger } : undefined}
            >
              {fact.value}
            </Text>
          </Box>
        </Fragment>
      ))}
    </Box>
  );
}

export function SecurityDivider({ look }: { look: SecurityLook }) {
  return <Box style={[styles.divider, { backgroundColor: look.divider }]} />;
}

const styles = StyleSheet.create({ divider: { width: '100%', height: StyleSheet.hairlineWidth } });
