/** Modules of the pages that open next, after the role chooser. They are loaded on demand. */
export const opensNext = {
  signIn: ['mode/customer-entry-gate', 'mode/provider-entry-gate', 'mode/customer-login-screen'],
  customer: [
    'mode/customer-entry-gate',
    'customer/customer-app',
    'customer/feature/bottom-nav/bottom-nav-screen',
  ],
  provider: [
    'mode/provider-entry-gate',
    'provider/provider-app',
    'provider/feature/bottom-nav/bottom-nav-screen',
    'provider/feature/dashboard/dashboard-screen',
  ],
  serviceman: [
    'mode/provider-entry-gate',
    'serviceman/serviceman-app',
    'serviceman/feature/bottom-nav/bottom-nav-screen',
    'serviceman/feature/dashboard/dashboard-screen',
  ],
};

/**
 * Screens to which most links lead, by the beginning of their URLs, and the question for a customer's place.
 */
const linked = {
  '/access-location': 'customer/feature/location/access-location-screen',
  '/booking-details': 'customer/feature/booking/booking-details-screen',
  '/provider/': 'customer/feature/provider/provider-details-screen',
  '/service/': 'customer/feature/service/service-details-screen',
  '/sign-in': 'customer/feature/auth/sign-in-screen',
};

/**
 * Returns the files for all that may open next: those that contain its modules, and their static imports.
 * @param {import('vite').Rolldown.OutputBundle} bundle
 * @returns {Record<keyof typeof opensNext | keyof typeof linked | 'fonts', string[]>}
 */
export function filesAhead(bundle) {
  const files = Object.entries(opensNext).map(([name, ids]) => [name, filesWith(bundle, ids)]);
  const ofCustomer = filesWith(bundle, opensNext.customer);
  for (const [start, id] of Object.entries(linked))
    files.push([start, filesWith(bundle, [id]).filter((file) => !ofCustomer.includes(file))]);
  const fonts = Object.keys(bundle).filter((name) => name.endsWith('woff2'));
  return { ...Object.fromEntries(files), fonts: fonts.map((name) => `/${name}`) };
}

/** @param {import('vite').Rolldown.OutputBundle} bundle @param {readonly string[]} ids */
export function filesWith(bundle, ids) {
  /** @type {Set<string>} */
  const files = new Set();
  /** @param {string} name */
  const add = (name) => {
    const file = bundle[name];
    if (file?.type !== 'chunk' || files.has(name)) return;
    files.add(name);
    file.imports.forEach(add);
    for (const style of file.viteMetadata?.importedCss ?? []) files.add(style);
  };
  for (const id of ids) {
    const holder = Object.values(bundle).find(
      (file) => file.type === 'chunk' && file.moduleIds.some((module) => module.endsWith(`/src/${id}.tsx`)),
    );
    if (!holder) throw new Error(`No file holds ${id}`);
    add(holder.fileName);
  }
  return [...files].map((name) => `/${name}`);
}
