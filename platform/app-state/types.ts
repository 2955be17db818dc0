export type AppStatus = 'active' | 'inactive' | 'background';

export interface AppState {
  current(): AppStatus;
  /** Gives a function that ends the subscription. */
  subscribe(listener: (status: AppStatus) => void): () => void;
}
