import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { CustomerScreen } from '#/customer/common/customer-screen';
import { layout } from '#/ui/width';
import { ZoomBox } from '#/ui/zoom-box';

interface ZoomImageProps {
  /** The page's title. */
  image: string;
  imagePath: string;
  createdAt?: string;
}

/** One picture to look at closely. While it is larger than the screen, it has the screen to itself. */
export default observer(function ZoomImage({ image, imagePath, createdAt }: ZoomImageProps) {
  const [isZoomed, setZoomed] = useState(false);
  const alone = isZoomed && !layout.isDesktop;
  return (
    <CustomerScreen
      bare
      width={1200}
      title={image}
      subtitle={createdAt}
      bar={alone ? <h1 className="sr-only">{image}</h1> : undefined}
    >
      <ZoomBox
        src={imagePath}
        alt={image}
        onZoom={setZoomed}
        className="desktop:static desktop:my-6 desktop:h-[max(400px,calc(100dvh-220px))] desktop:rounded-2xl absolute inset-0"
      />
    </CustomerScreen>
  );
});
