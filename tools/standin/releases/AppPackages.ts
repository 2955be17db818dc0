/*
 * Describes the app's newest package and hands out its bytes, with the offer, version and digest
 * read from the conditions at each request. The hash and size in the description come from the
 * same buffer that the download sends, so a client can check one against the other. That holds
 * only while both halves keep using this one buffer.
 */
import { createHash } from 'node:crypto';
import { PRODUCT_DOMAIN } from '@/config/deployment';
import { publicSiteAddress } from '@/platform/local-sites/siteAddress';
import type { Conditions } from '../conditions';
import type { Service } from '../http';

const OPTIONAL = 1;
const FORCED = 3;
const DOWNLOADS = `https://downloads.${PRODUCT_DOMAIN}`;

/** The newest version of the app and its package, which no phone could install. */
export class AppPackages {
  private readonly content = Buffer.from('A package of the app. '.repeat(20_000));

  constructor(private readonly conditions: Conditions) {}

  newest(language: string): unknown {
    const { offer, version, digest } = this.conditions.package;
    // Without an offer the reply has no update type, address or download list, only an empty
    // version name.
    if (offer === 'none') return { versionName: '' };
    const downloadUrl = `${DOWNLOADS}/zanthorel-${version}.apk`;
    const sha256 = createHash('sha256').update(this.content).digest('hex');
    // The size is 22 bytes times 20,000, so 440,000. A digest of 'missing' still builds this
    // entry, but the list below then stays empty.
    const download = {
      downloadUrl,
      sha256: digest === 'right' ? sha256 : '0'.repeat(64),
      sizeBytes: this.content.length,
    };
    return {
      versionName: version,
      updateType: offer === 'force' ? FORCED : OPTIONAL,
      downloadUrl,
      downloads: digest === 'missing' ? [] : [download],
      updateContent: /^zh/i.test(language)
        ? '<p>更快的启动</p><p>更清晰的资产页</p>'
        : '<p>Starts faster</p><p>A clearer asset page</p>',
    };
  }

  /** Hands out the package on its own site. */
  readonly serve: Service = async ({ headers, path }) => {
    if (!path.endsWith('.apk')) return null;
    if (!publicSiteAddress(`http://${headers.host}/`).startsWith(DOWNLOADS)) return null;
    return {
      status: 200,
      bytes: this.content,
      headers: { 'Content-Type': 'application/vnd.android.package-archive' },
    };
  };
}
