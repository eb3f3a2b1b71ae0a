/*
 * Draws a list of any banner type as a carousel inside `HomeSection`, which gets the list, a
 * placeholder and a function that draws the loaded items. `pictureOf` and `onOpen` supply a
 * banner's picture and action, so the component itself reads only the optional `id`, for the key.
 * The cast at the end gives the export a generic signature, so the callbacks' parameter type
 * follows from `list`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Carousel } from '#/ui/lists/carousel';
import { Picture } from '#/ui/pictures/picture';
import { Skeleton } from '#/ui/status/skeleton';

import type { List } from './home-lists';
import { HomeSection } from './home-section';

interface WebBannersProps<Banner> {
  /** Name of the banners for screen readers. */
  label: string;
  list: List<Banner>;
  /**
   * Tailwind height class, written out in full by the caller, such as `h-55`. Skeletons and
   * pictures both get it, so the height stays the same when the list arrives.
   */
  height: string;
  pictureOf: (banner: Banner) => { src: string | undefined; alt: string | undefined };
  onOpen: (banner: Banner) => void;
  atOnce?: boolean;
}

/** Carousel of banners, two at a time. */
export const WebBanners = observer(function WebBanners<Banner extends { readonly id?: string | undefined }>({
  label,
  list,
  height,
  pictureOf,
  onOpen,
  atOnce = false,
}: WebBannersProps<Banner>) {
  // A lone banner takes the full width. From two on, each takes half.
  return (
    <HomeSection
      atOnce={atOnce}
      list={list}
      className="mt-7 w-full px-4"
      placeholder={
        <div className={`flex gap-3 ${height}`}>
          <Skeleton className="flex-1 rounded-xl" />
          <Skeleton className="flex-1 rounded-xl" />
        </div>
      }
    >
      {(banners) => (
        <Carousel label={label} slide={banners.length > 1 ? 'basis-1/2' : 'basis-full'} step={2} marks="none">
          {banners.map((banner) => {
            const { src, alt = '' } = pictureOf(banner);
            return (
              <button
                key={banner.id}
                type="button"
                onClick={() => onOpen(banner)}
                className="block w-full rounded-xl"
              >
                <Picture src={src} alt={alt} className={`w-full rounded-xl ${height}`} />
              </button>
            );
          })}
        </Carousel>
      )}
    </HomeSection>
  );
}) as <Banner extends { readonly id?: string | undefined }>(props: WebBannersProps<Banner>) => ReactNode;
