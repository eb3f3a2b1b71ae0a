import { network } from '#/platform/network';
import { configuration } from '#/shared/side/side';

/**
 * Returns whether a picture comes from one of Morvane's servers. A link to the app could name any other
 * picture, and users would think that it is Morvane's.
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
