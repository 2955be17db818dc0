/** Who listens to the comments of which live room. */
export class Chatrooms {
  private readonly listeners = new Map<string, Set<string>>();

  join(roomId: string, userId: string): void {
    this.listeners.set(roomId, this.listenersOf(roomId).add(userId));
  }

  leave(roomId: string, userId: string): void {
    this.listeners.get(roomId)?.delete(userId);
  }

  listenersOf(roomId: string): Set<string> {
    return this.listeners.get(roomId) ?? new Set();
  }
}
