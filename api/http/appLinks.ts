/** What the clients need from layers above them. */
export interface AppLinks {
  /** The text of a message key in the user's language. */
  translate(key: string): string;
  /** The token that activity pages stored for the selected account; "" without one. */
  getActivityToken(): string;
}

let links: AppLinks = { translate: (key) => key, getActivityToken: () => '' };

/** Called once, at the start of the app. */
export function connectAppLinks(next: AppLinks): void {
  links = next;
}

export function appLinks(): AppLinks {
  return links;
}
