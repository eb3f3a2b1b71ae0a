/*
 * Shows the loaded banners as a carousel within a section of the home page. HomeSection receives
 * the controller's list and a skeleton as placeholder, and passes the loaded value to the function
 * that builds the slides. A tap hands the banner back to the controller.
 */
import { observer } from 'mobx-react-lite';

import { HomeSection } from '#/customer/feature/home/home-section';
import { Carousel } from '#/ui/lists/carousel';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { BannerController } from './banner-controller';

/**
 * Shared by skeleton and pictures, so that the page doesn't jump when the banners arrive. The
 * height follows the window up to 450 pixels, for example 168 at a width of 400, and is fixed
 * above that.
 */
const shape = 'h-[42vw] min-[451px]:h-87.5 rounded-xl';

/** Carousel of Morvane's banners on phones and tablets. */
export const BannerView = observer(function BannerView() {
  const banners = find(BannerController);
  // Among several banners a slide takes 94% of the width, which leaves the edge of the next one
  // visible; a single banner fills the row.
  return (
    <HomeSection
      list={banners.bannerList}
      className="mt-5 px-4"
      placeholder={<Skeleton className={`${shape} mb-4.5 w-[94%]`} />}
    >
      {(value) => (
        <Carousel label={t('offers')} every={7} slide={value.length > 1 ? 'basis-[94%]' : 'basis-full'}>
          {value.map((banner) => (
            <button
              key={banner.id}
              type="button"
              onClick={() => banners.navigateFromBanner(banner)}
              className="block w-full rounded-xl"
            >
              <Picture
                src={banner.bannerImageFullPath}
                alt={banner.bannerTitle ?? ''}
                className={`${shape} w-full`}
              />
            </button>
          ))}
        </Carousel>
      )}
    </HomeSection>
  );
});
