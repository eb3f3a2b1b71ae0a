/*
 * Shows the shared maintenance view with the customer's own picture, and hands it the
 * SplashController as its holder.
 */
import { Images } from '#/customer/images';
import { MaintenanceView } from '#/shared/start/maintenance-view';
import { find } from '#/ui/registry';

import { SplashController } from './splash-controller';

export default function MaintenanceScreen() {
  return <MaintenanceView holder={find(SplashController)} picture={Images.maintenance} />;
}
