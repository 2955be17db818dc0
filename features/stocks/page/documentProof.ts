import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { clock } from '@/platform/clock/clock';
import { callScript } from './scripts/callScript';

const LIFETIME_MS = 1000;
const MOST_WAITING = 4;
const LONGEST_PROOF = 192;

const PROOF_SCRIPT = `(({ origin, pageUrl, doc, id, text, nonce }) => {
  if (window.top !== window || window.location.origin !== origin) return;
  if (pageUrl && window.location.href !== pageUrl) return;
  if (window.__pelvBridgeDocument === doc) window.__pelvBridgeProve?.(id, text, nonce);
})`;

export interface ProofRequest {
  id: string;
  doc: string;
  /** The request as it came. */
  text: string;
  origin: string;
  /** Where the page must be; undefined where that is no matter. */
  pageUrl?: string;
  onProved: () => void;
}

/**
 * Makes the page prove that a request came from its own bridge, in the document that is open now:
 * frames, other sites and documents that have gone can post messages too.
 */
export function createPelvastraWebViewDocumentProof(
  createId: () => string,
  now: () => number = clock.now,
) {
  const waiting = new Map<string, ProofRequest & { expires: number }>();

  const dropExpired = () => {
    for (const [nonce, { expires }] of waiting) if (expires <= now()) waiting.delete(nonce);
  };

  return {
    /** The script that asks the page; null while it has too much or the same to prove. */
    issue: (request: ProofRequest): string | null => {
      dropExpired();
      const { id, doc, text, origin, pageUrl } = request;
      const isAsked = [...waiting.values()].some((other) => other.id === id && other.doc === doc);
      if (isAsked || waiting.size >= MOST_WAITING) return null;
      const nonce = createId();
      waiting.set(nonce, { ...request, expires: now() + LIFETIME_MS });
      return callScript(PROOF_SCRIPT, { origin, pageUrl, doc, id, text, nonce });
    },
    /** Whether the message is a proof, of whatever worth; a good one lets its request go on. */
    accept: (text: string): boolean => {
      const proof = text.length <= LONGEST_PROOF ? parseJson(text) : undefined;
      if (!isRecord(proof) || proof.kind !== 'pelv-document-proof') return false;
      dropExpired();
      const nonce = String(proof.nonce);
      const request = waiting.get(nonce);
      if (request && request.id === proof.id && request.doc === proof.doc) {
        waiting.delete(nonce);
        request.onProved();
      }
      return true;
    },
    clear: () => waiting.clear(),
  };
}
