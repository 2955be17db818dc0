/**
 * How journeys speak with the app, in a browser and on a phone: what both drivers know. The words
 * are the browser driver's own.
 */
export type Screen = {
  getByTestId(id: string | RegExp): Found;
  getByLabel(label: string | RegExp, options?: { exact?: boolean }): Found;
  getByText(text: string | RegExp, options?: { exact?: boolean }): Found;
  getByRole(role: Role, options?: { name?: string | RegExp; exact?: boolean }): Found;
};

/** A page whose time the journey can let pass. */
export type TimedScreen = Screen & { clock: { runFor(milliseconds: number): Promise<void> } };

export type DrivenApp = {
  page: TimedScreen;
  /** Starts the app anew, at this path. */
  open(path?: string): Promise<void>;
};

export type Role = 'button' | 'checkbox' | 'dialog' | 'link' | 'radio' | 'switch' | 'tab';

/** What the words describe, found anew at each use; it is waited for. */
export type Found = Screen & {
  first(): Found;
  last(): Found;
  nth(index: number): Found;
  all(): Promise<Found[]>;
  click(): Promise<void>;
  fill(text: string): Promise<void>;
  innerText(): Promise<string>;
  allInnerTexts(): Promise<string[]>;
  waitFor(options?: { state?: 'visible' | 'detached' }): Promise<void>;
};
