/*
 * Announces an alert's words when it first appears and again when they change; a redraw with the
 * same words stays silent.
 */
import { isValidElement, type ReactNode, useEffect } from 'react';
import { AccessibilityInfo, type TextProps } from 'react-native';

/** Phones' screen readers say nothing of an "alert" that appears or changes: it is announced. */
export function useAnnouncedAlert(props: TextProps): void {
  const isAlert = props.role === 'alert' || props.accessibilityRole === 'alert';
  const message = isAlert ? (props.accessibilityLabel ?? readText(props.children)) : '';
  useEffect(() => {
    if (message) AccessibilityInfo.announceForAccessibility(message);
  }, [message]);
}

/**
 * Joins strings and numbers in order. An element counts through its children only, so words that a
 * component makes itself are not found.
 */
function readText(node: ReactNode): string {
  if (typeof node === 'string' || typeof node === 'number') return String(node);
  if (Array.isArray(node)) return node.map(readText).join('');
  return isValidElement<{ children?: ReactNode }>(node) ? readText(node.props.children) : '';
}
