/** The role apps, fetched when they are entered; nothing else names them. */
export const roleApps = {
  customer: () => import('#/customer/customer-app'),
  provider: () => import('#/provider/provider-app'),
  serviceman: () => import('#/serviceman/serviceman-app'),
};
