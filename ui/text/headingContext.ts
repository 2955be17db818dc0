import { createContext, type RefCallback } from 'react';
import type { HostInstance } from 'react-native';

/** Is given the headings that are drawn under it: a dialog is read out from its first one. */
export const HeadingContext = createContext<RefCallback<HostInstance> | undefined>(undefined);
