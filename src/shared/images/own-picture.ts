import { network } from '#/platform/network';
import { configuration } from '#/shared/side/side';

/**
 * Whether a picture is the service's own: from its server, or from where the business keeps its files. A link may name
 * any other, and whoever sees it in the app would take it for the service's word.
 */
export function isOwnPicture(address: string) {
  const { baseUrl, logoFullPath, additionalDataImageBaseUrl } = configuration();
  const own = [network.origin, baseUrl, logoFullPath, additionalDataImageBaseUrl].map(originOf);
  return [location.origin, ...own].includes(originOf(address) ?? '');
}

function originOf(address = '') {
  try {
    return new URL(address, location.origin).origin;
  } catch {
    return undefined;
  }
}
