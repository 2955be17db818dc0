import { localSiteAddress, publicSiteAddress } from './siteAddress';

const server = process.env.EXPO_PUBLIC_LOCAL_SITES_ORIGIN;

/** Where the browser finds a site's page or file: ".example" sites are the local stand-in's. */
export function toLocalAddress(url: string): string {
  return server ? localSiteAddress(url, new URL(server).port) : url;
}

/** The address that the app knows the site by. */
export const toPublicAddress = publicSiteAddress;
