export interface PermissionState {
  status: 'granted' | 'denied' | 'undetermined';
  /** The system would still show its question. */
  canAskAgain: boolean;
}

export interface Permission {
  read(): Promise<PermissionState>;
  /** Asks the user where the system still allows it. */
  request(): Promise<PermissionState>;
}
