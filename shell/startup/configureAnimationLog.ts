/*
 * Lets Reanimated log warnings and errors, with its strict mode off.
 */
import { configureReanimatedLogger, ReanimatedLogLevel } from 'react-native-reanimated';

export function configureAnimationLog(): void {
  configureReanimatedLogger({ level: ReanimatedLogLevel.warn, strict: false });
}
