interface Entry {
  url: string;
  /** Routes of one document share its number. */
  document: number;
}

/** The pages and routes that a web view in a browser can go back to. */
export class PageHistory {
  private entries: Entry[] = [];
  private index = -1;
  private awaited: number | null = null;
  private documents = 0;

  get state() {
    return {
      url: this.entries[this.index]?.url ?? '',
      canGoBack: this.index > 0,
      canGoForward: this.index < this.entries.length - 1,
    };
  }

  /** The next document takes the place of the current one. */
  awaitReload(): void {
    this.awaited = this.index;
  }

  openDocument(url: string): void {
    this.documents += 1;
    const entry = { url, document: this.documents };
    if (this.awaited === null) this.push(entry);
    else {
      this.index = this.awaited;
      this.entries[this.index] = entry;
    }
    this.awaited = null;
  }

  openRoute(url: string, isNew: boolean): void {
    const entry = { url, document: this.documents };
    if (isNew) this.push(entry);
    else this.entries[this.index] = entry;
  }

  /** Gives where to go, null at the first entry. */
  goBack(): { url: string; isSameDocument: boolean } | null {
    const current = this.entries[this.index];
    const previous = this.entries[this.index - 1];
    if (!current || !previous) return null;
    const isSameDocument = previous.document === current.document;
    if (isSameDocument) this.index -= 1;
    else this.awaited = this.index - 1;
    return { url: previous.url, isSameDocument };
  }

  private push(entry: Entry): void {
    this.entries = [...this.entries.slice(0, this.index + 1), entry];
    this.index = this.entries.length - 1;
  }
}
