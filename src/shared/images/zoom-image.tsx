import { observer } from 'mobx-react-lite';
import { type CSSProperties, useState } from 'react';

import { useDarkHead } from '#/ui/dark-head';
import { ZoomBox } from '#/ui/pictures/zoom-box';
import { Screen } from '#/ui/screen';
import { NotFoundView } from '#/ui/status/not-found-view';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { isOwnPicture } from './own-picture';

interface ZoomImageProps {
  title?: string;
  image: string;
  createdAt?: string;
  /**
   * Whether the app itself has opened the page. If a link has opened it, only a picture from Morvane's
   * servers is shown.
   */
  fromApp?: boolean;
}

/**
 * Page with a single picture that can be zoomed. On phones, the title bar is hidden while the picture is
 * zoomed in.
 */
export default observer(function ZoomImage({
  title = t('pictures'),
  image,
  createdAt,
  fromApp,
}: ZoomImageProps) {
  const [isZoomed, setZoomed] = useState(false);
  const isShown = fromApp || isOwnPicture(image);
  useDarkHead(isShown && !layout.isDesktop);
  if (!isShown) return <NotFoundView />;
  const alone = isZoomed && !layout.isDesktop;
  return (
    // On phones the title bar is as dark as the area around the picture.
    <div
      className="text-ink contents"
      {...(!layout.isDesktop && { 'data-theme': 'dark', style: { '--card': '#000' } as CSSProperties })}
    >
      <Screen
        bare
        width={1200}
        title={title}
        subtitle={createdAt}
        bar={alone ? <h1 className="sr-only">{title}</h1> : undefined}
      >
        <ZoomBox
          src={image}
          alt={title}
          onZoom={setZoomed}
          className="desktop:static desktop:my-6 desktop:h-[max(400px,calc(100dvh-220px))] desktop:rounded-2xl absolute inset-0"
        />
      </Screen>
    </div>
  );
});
