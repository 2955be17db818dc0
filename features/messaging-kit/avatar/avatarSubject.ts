/** Whom an avatar shows. */
export interface AvatarSubject {
  readonly uri?: string;
  readonly name: string;
  /** Of a group without a picture: its ends are shown. */
  readonly fallbackAddress?: string;
  readonly kind?: 'user' | 'group';
  readonly tone?: 'neutral' | 'brand';
}
