export type PermissionStatus = 'granted' | 'denied' | 'undetermined';

/** What the owner has allowed the app; nothing was asked at first. */
export class Permissions {
  private readonly decided = new Map<string, PermissionStatus>();
  private readonly refused = new Set<string>();

  /** The owner will say no to these. */
  refuse(...names: string[]): void {
    for (const name of names) this.refused.add(name);
  }

  read(name: string) {
    const status = this.decided.get(name) ?? 'undetermined';
    const canAskAgain = status !== 'denied';
    return { status, granted: status === 'granted', canAskAgain, expires: 'never' };
  }

  request(name: string) {
    if (!this.decided.has(name)) {
      this.decided.set(name, this.refused.has(name) ? 'denied' : 'granted');
    }
    return this.read(name);
  }
}
