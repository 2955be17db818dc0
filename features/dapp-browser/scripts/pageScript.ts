interface PageScriptOptions {
  /** On a page of any other origin the script does nothing. Empty: it does nothing anywhere. */
  origin?: string;
  /** Begins the line that the page's console gets when the script fails. */
  label?: string;
}

/**
 * A script for `injectJavaScript`, which runs in whatever document is open by then. In strict code a
 * page can't read the source of the function that calls one of its own; and `location` is among the
 * few things that it can't replace, so the origin is tested before anything else is touched.
 */
export function pageScript(body: string, { origin, label }: PageScriptOptions = {}): string {
  const guard = origin === undefined ? '' : `if (location.origin !== ${literal(origin)}) return;`;
  const steps = label
    ? `try { ${body} } catch (error) { console.error(${literal(label)}, error); }`
    : body;
  return `(function () { 'use strict'; ${guard} ${steps} })(); true;`;
}

/** The value as a page's script writes it. */
export function literal(value: unknown): string {
  return JSON.stringify(value) ?? 'undefined';
}

/** An expression that gives the value on a page of the origin, and "" everywhere else. */
export function originBoundValue(value: unknown, origin: string | null | undefined): string {
  return `(location.origin === ${literal(origin ?? '')} ? ${literal(value)} : "")`;
}
