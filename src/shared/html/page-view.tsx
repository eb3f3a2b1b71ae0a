import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { Picture } from '#/ui/pictures/picture';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { Html } from './html';
import type { BusinessPages } from './page-details';

interface PageViewProps {
  source: BusinessPages;
  pageKey: string;
  /** Picture for a page that has none of its own. Without `placeholder`, no pictures are shown at all. */
  placeholder?: string;
}

/** The picture and text of a page that Morvane has published, such as the privacy policy. */
export const PageView = observer(function PageView({ source, pageKey, placeholder }: PageViewProps) {
  useEffect(() => void source.getPagesContent(pageKey), [source, pageKey]);
  return (
    <Loaded load={source.pageDetails(pageKey)} placeholder={<Waiting withPicture={Boolean(placeholder)} />}>
      {({ content, imageFullPath }) =>
        content?.trim() ? (
          <>
            {placeholder && (
              <Picture
                src={imageFullPath || placeholder}
                alt=""
                className={shape}
                placeholder={<img src={placeholder} alt="" className="size-full object-cover" />}
              />
            )}
            <Html>{content}</Html>
          </>
        ) : (
          <EmptyView title={t('no_data_found')} />
        )
      }
    </Loaded>
  );
});

// Wide windows crop the picture mostly at its bottom, since faces are in the upper part.
const shape = 'desktop:aspect-[4.5] mb-4 aspect-[3] w-full rounded-xl [&_img]:object-[50%_20%]';

const lines = ['w-2/5', 'w-full', 'w-11/12', 'w-full', 'w-3/4', 'w-1/3', 'w-full', 'w-10/12', 'w-1/2'];

function Waiting({ withPicture }: { withPicture: boolean }) {
  return (
    <div aria-busy="true">
      {withPicture && <Skeleton className={shape} />}
      {lines.map((width, position) => (
        // oxlint-disable-next-line react/no-array-index-key
        <TextSkeleton key={position} className={`leading-[1.9] ${width}`} />
      ))}
    </div>
  );
}
