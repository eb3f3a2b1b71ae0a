/*
 * Shows banners above the notice about missing services. The default export lets the home page
 * import it on demand.
 */
import { BannerView } from '#/customer/feature/banner/banner-view';
import { ServiceNotAvailableScreen } from '#/customer/feature/service/service-not-available-screen';

export default function HomeWithoutServices() {
  return (
    <>
      <BannerView />
      <div className="flex min-h-[50vh]">
        <ServiceNotAvailableScreen />
      </div>
    </>
  );
}
