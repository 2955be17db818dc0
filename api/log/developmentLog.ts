/*
 * Decides whether this run may write to the console, and offers log functions that ask before they
 * print. Logging is on outside production, and on the preview channel even there. The log
 * functions ask anew at each call, whereas configureRuntimeConsole decides once and replaces the
 * console's methods.
 */
import type { RuntimeEnv } from '@/config/apiEnvOverride';
import { getRuntimeEnv, isPreviewChannel } from '@/config/environment';

type ConsoleOperation = 'debug' | 'error' | 'info' | 'log' | 'warn';
type ConsoleTarget = Record<ConsoleOperation, (...values: unknown[]) => void>;

const SILENCED: readonly ConsoleOperation[] = ['debug', 'error', 'info', 'log', 'warn'];

/**
 * The console object itself, not a copy: silencing it also silences code that calls console
 * directly.
 */
const output: ConsoleTarget = console;

export function isDevelopmentLoggingEnabled(env: RuntimeEnv): boolean {
  return env !== 'production' || isPreviewChannel();
}

export function areDevelopmentLogsEnabled(): boolean {
  return isDevelopmentLoggingEnabled(getRuntimeEnv());
}

/** Silences the console of an ordinary install for the rest of the run. */
export function configureRuntimeConsole(
  env: RuntimeEnv = getRuntimeEnv(),
  target: ConsoleTarget = output,
): void {
  if (isDevelopmentLoggingEnabled(env)) return;
  const silence = () => {};
  for (const operation of SILENCED) target[operation] = silence;
}

export function devLog(...values: unknown[]): void {
  if (areDevelopmentLogsEnabled()) output.log(...values);
}

export function devWarn(...values: unknown[]): void {
  if (areDevelopmentLogsEnabled()) output.warn(...values);
}

export function devError(...values: unknown[]): void {
  if (areDevelopmentLogsEnabled()) output.error(...values);
}

/** A failure in one line, without its stack. */
export function devErrorBrief(error: unknown): string {
  // Something thrown that is no Error, such as a string, is printed in its string form.
  return error instanceof Error ? error.message : String(error);
}
