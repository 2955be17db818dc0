/** What React has put on the screen, or holds ready for it. */
export type View = {
  tag: number;
  /** Its native kind, such as "RCTRawText". */
  kind: string;
  props: Record<string, unknown>;
  /** By which React knows whose events these are. */
  instance: unknown;
  children: View[];
};
