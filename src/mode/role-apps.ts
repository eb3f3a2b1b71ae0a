/** The role apps. Each one is loaded when the user enters it, so no other file may import them. */
export const roleApps = {
  customer: () => import('#/customer/customer-app'),
  provider: () => import('#/provider/provider-app'),
  serviceman: () => import('#/serviceman/serviceman-app'),
};
