import { captureError } from '@/api/log/captureError';
import { parseUrl } from '@/config/parseUrl';
import type { AppStatus } from '@/platform/app-state/types';
import { openAddress } from '@/platform/open-address/openAddress';
import { resolveDappOrigin } from '../rules/dappOrigin';
import { createBridgeError } from '../scripts/bridgeError';
import { buildFocusEventScript } from '../scripts/buildFocusEventScript';
import { resolveTessamundXAuthorization } from './tessamundXAuthorization';
import {
  parseTessamundXCallbackURL,
  type TessamundNativeApp,
  type TessamundXCallback,
} from './tessamundXCallback';
import { openTessamundXLink } from './tessamundXLink';

/** Ends before the page's own limit of 300 seconds, so that the page hears why. */
const SIGN_IN_LIMIT_MS = 290_000;
/** The answer can come a little later than the user. */
const RETURN_GRACE_MS = 1500;

export type XAuthorization = Pick<TessamundXCallback, 'state' | 'ticket'>;

/** A visit to X that the user has not come back from. */
interface Visit {
  /** The page that was left, and that hears of the return only while it is still shown. */
  source: string;
  hasLeft: boolean;
  /** Absent while X was only opened. */
  signIn?: SignIn;
}

interface SignIn {
  state: string;
  /** Answers the page's request; null when the user came back without an answer. */
  finish: (answer: XAuthorization | null, error?: Error) => void;
  returnTimer?: ReturnType<typeof setTimeout>;
}

/** Takes users of the sibling service's pages to X and back, one visit at a time. */
export class XHandoff {
  private shownUrl = '';
  private visit: Visit | null = null;

  constructor(
    private readonly nativeApp: TessamundNativeApp | undefined,
    private readonly runInPage: (script: string) => void,
  ) {}

  show(url: string): void {
    this.shownUrl = url;
  }

  async openX(url: unknown, source = this.shownUrl): Promise<'opened'> {
    if (typeof url !== 'string' || !this.isShown(source)) {
      throw createBridgeError('Invalid X link source', -32602);
    }
    this.refuseDuringSignIn();
    const visit: Visit = { source: this.shownUrl, hasLeft: false };
    this.visit = visit;
    try {
      return await openTessamundXLink(source, url, openAddress);
    } catch (error) {
      if (this.visit === visit) this.visit = null;
      captureError(error, { operation: 'open_tessamund_x' });
      throw error;
    }
  }

  async openXAuthorization(url: unknown, source = this.shownUrl): Promise<XAuthorization | null> {
    const { nativeApp } = this;
    if (!nativeApp || typeof url !== 'string' || !this.isShown(source)) {
      throw createBridgeError('Invalid X authorization source', -32602);
    }
    if (!resolveTessamundXAuthorization(source, url, nativeApp)) {
      throw createBridgeError('Invalid X authorization URL', -32602);
    }
    this.refuseDuringSignIn();
    return new Promise((resolve, reject) => {
      const signIn: SignIn = {
        state: parseUrl(url)?.searchParams.get('state') ?? '',
        finish: (answer, error) => {
          if (this.visit?.signIn !== signIn) return;
          this.visit = null;
          clearTimeout(limit);
          clearTimeout(signIn.returnTimer);
          if (error) reject(error);
          else resolve(answer);
        },
      };
      const limit = setTimeout(
        () => signIn.finish(null, createBridgeError('X authorization expired', -32000)),
        SIGN_IN_LIMIT_MS,
      );
      this.visit = { source: this.shownUrl, hasLeft: false, signIn };
      openAddress(url).catch((cause) => {
        const message = 'X sign-in link could not open';
        captureError(new Error(message, { cause }), {
          operation: 'open_tessamund_x_authorization',
        });
        signIn.finish(null, createBridgeError(message, -32603));
      });
    });
  }

  /** Takes the answer to the sign-in that waits; any other link is none of its business. */
  receiveLink(url: string): void {
    const callback = parseTessamundXCallbackURL(url);
    const signIn = this.visit?.signIn;
    if (!callback || callback.nativeApp !== this.nativeApp || callback.state !== signIn?.state) {
      return;
    }
    const isSourceShown = this.isSourceShown();
    if (isSourceShown) this.focusPage();
    signIn.finish(isSourceShown ? { state: callback.state, ticket: callback.ticket } : null);
  }

  followApp(status: AppStatus): void {
    const { visit } = this;
    if (!visit) return;
    clearTimeout(visit.signIn?.returnTimer);
    if (status !== 'active') {
      visit.hasLeft = true;
    } else if (visit.hasLeft && !this.isSourceShown()) {
      this.end();
    } else if (visit.hasLeft && visit.signIn) {
      visit.signIn.returnTimer = setTimeout(() => this.returnToPage(), RETURN_GRACE_MS);
    } else if (visit.hasLeft) this.returnToPage();
  }

  /** Nobody waits for the user any longer. */
  end(): void {
    this.visit?.signIn?.finish(null);
    this.visit = null;
  }

  private returnToPage(): void {
    this.focusPage();
    this.end();
  }

  private focusPage(): void {
    this.runInPage(buildFocusEventScript({ scene: 'discover' }));
  }

  private isSourceShown(): boolean {
    return this.visit?.source === this.shownUrl;
  }

  /** On the phone a page is known by its origin alone. */
  private isShown(source: string): boolean {
    const origin = resolveDappOrigin(source);
    return origin !== null && origin === resolveDappOrigin(this.shownUrl);
  }

  private refuseDuringSignIn(): void {
    if (this.visit?.signIn) throw createBridgeError('X authorization is pending', -32002);
  }
}
